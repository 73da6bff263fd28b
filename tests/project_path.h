#pragma once

#include <string>

/// Where a file of the checkout lies: `ProjectPath("data/config")`.
std::string ProjectPath(const std::string& name);
