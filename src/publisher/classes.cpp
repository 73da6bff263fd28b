#include "core/base/class_info.h"

// clang-format off
constexpr std::initializer_list<ClassGetter> publisherClasses{
};
// clang-format on

ClassList PublisherClasses()
{
    return publisherClasses;
}
