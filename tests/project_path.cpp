#include "project_path.h"

// Only this file knows where the checkout lies, so all others compile alike in every checkout.
std::string ProjectPath(const std::string& name)
{
    return PROJECT_FOLDER "/" + name;
}
