#pragma once

#include <string>

// The text of a resource that is built into the program, by its path without ending
// ("StaticData/LangMaintain"); "" if there is none.
std::string BuiltinText(const std::string& path);
