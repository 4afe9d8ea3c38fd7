#pragma once

#include <string>

namespace MiscUtilities {

// A number in Chinese financial numerals, as birthdays are written.
std::string GetCountRefundInfoInChinese(int inputNum);

}  // namespace MiscUtilities
