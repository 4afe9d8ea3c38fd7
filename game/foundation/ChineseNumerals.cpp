/*
 * Writes the digits from the highest place down, each followed by the unit of its place.
 */
#include "game/foundation/ChineseNumerals.h"

namespace MiscUtilities {

std::string GetCountRefundInfoInChinese(int inputNum) {
    static const char* const numerals[] = {"", "壹", "貳", "參", "肆", "伍", "陸", "柒", "捌", "玖"};
    // Ten entries suffice for the ten digits of the largest 32-bit int.
    static const char* const units[] = {"", "拾", "佰", "仟", "萬", "拾萬", "百萬", "千萬", "億", "拾億"};
    const std::string digits = std::to_string(inputNum < 0 ? 0 : inputNum);
    std::string text;
    for (size_t i = 0; i < digits.size(); i++) {
        const size_t place = digits.size() - 1 - i;
        // The one before a ten is dropped: 12 becomes 拾貳, while 25 becomes 貳拾伍.
        const bool isLoneTen = place == 1 && digits[i] == '1';
        if (!isLoneTen) text += numerals[digits[i] - '0'];
        text += units[place];
    }
    return text;
}

}  // namespace MiscUtilities
