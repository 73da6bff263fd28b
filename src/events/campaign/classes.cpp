#include "core/class_info.h"

namespace Events {

ClassList CampaignEvents() { return {}; }

}
