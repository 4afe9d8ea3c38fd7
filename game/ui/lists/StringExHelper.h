#pragma once

#include <string>

namespace StringExHelper {

// The decimal text of a number, made once and kept for the rest of the run.
const std::string& ToStringNoGC(int num);

}  // namespace StringExHelper
