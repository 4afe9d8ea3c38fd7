/*
 * Turns numbers into text and text into numbers. With a pattern, a number becomes a Decimal, whose
 * digits are rounded and then laid out part by part; for integers a hexadecimal pattern is tried
 * before that. Without one, whole values of moderate size are written as integers, and other
 * finite ones go through Decimal to appendDecimal. The writing functions add to the end of the
 * caller's string. The parsing functions give nothing unless the whole text is one number within
 * range.
 */
#include "engine/base/Number.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <fmt/format.h>
#include <stdexcept>

namespace engine {

namespace {

// Also tells doubles from floats: the Decimal constructor and appendFloating compare their
// `mostDigits` with it.
constexpr int DOUBLE_DIGITS = 15;
constexpr int FLOAT_DIGITS = 7;

// A number as its decimal digits, without zeros at either end: 0.digits * 10^point.
struct Decimal {
    bool isNegative = false;
    int count = 0;
    // 1500 has the digits 15 and point 4; 0.05 has the digit 5 and point -1.
    int point = 0;
    // Set only up to `count`; digitAt gives "0" for positions outside.
    char digits[24];

    explicit Decimal(int64_t value) : isNegative(value < 0) {
        // Negated as unsigned, since the smallest int64_t has no positive counterpart.
        const uint64_t magnitude =
            isNegative ? 0 - static_cast<uint64_t>(value) : static_cast<uint64_t>(value);
        if (magnitude == 0) return;
        count = point =
            static_cast<int>(std::to_chars(digits, digits + sizeof digits, magnitude).ptr - digits);
        dropZeros();
    }

    Decimal(double value, int mostDigits) : isNegative(value < 0) {
        const double magnitude = std::fabs(value);
        char text[32];
        // The shortest text that reads back as the same double is quick to find, and right where it is short
        // enough. Floats have too few digits for that.
        const char* end = text;
        if (mostDigits == DOUBLE_DIGITS)
            end = std::to_chars(text, text + sizeof text, magnitude, std::chars_format::scientific).ptr;
        const char* exponent = std::find(static_cast<const char*>(text), end, 'e');
        // The length counts the digits and the point. 0.1 + 0.2 first gives
        // 3.0000000000000004e-01, which is 18 characters and more than 16, so it is written again
        // with 15 digits and ends as 0.3. Floats skip the first attempt and arrive here with an
        // empty text.
        if (end == text || exponent - text > mostDigits + 1) {
            end = std::to_chars(text, text + sizeof text, magnitude, std::chars_format::scientific,
                                mostDigits - 1)
                      .ptr;
            exponent = std::find(static_cast<const char*>(text), end, 'e');
        }
        for (const char* at = text; at < exponent; ++at)
            if (*at != '.') digits[count++] = *at;
        // from_chars reads a minus but refuses a plus.
        const char* number = exponent[1] == '+' ? exponent + 2 : exponent + 1;
        std::from_chars(number, end, point);
        // The scientific form has one digit before the point, a Decimal has none: 1.5e+20 gets
        // point 21.
        ++point;
        dropZeros();
    }

    // Keeps a number of digits behind the decimal point, halves away from zero.
    void round(int decimals) {
        // Index of the first digit to go. 0.05 to one place has point -1 and kept 0, so its 5
        // rounds up and gives 0.1. Below 0 the number is less than a tenth of the last place and
        // becomes zero.
        const int kept = point + decimals;
        if (kept >= count) return;
        const bool up = kept >= 0 && digits[kept] >= '5';
        count = std::max(kept, 0);
        if (up) increaseLast();
        dropZeros();
    }

    char digitAt(int position) const { return position >= 0 && position < count ? digits[position] : '0'; }

  private:
    void increaseLast() {
        while (count > 0 && digits[count - 1] == '9') --count;
        if (count > 0) {
            ++digits[count - 1];
            return;
        }
        // No digit is left but nines that carry, or none were kept: 9.99 to one place drops both
        // nines and becomes the digit 1 with point 2, which is 10.
        digits[count++] = '1';
        ++point;
    }

    void dropZeros() {
        while (count > 0 && digits[count - 1] == '0') --count;
        // Zero has a single form, without digits or sign, so a small negative number that rounds
        // to zero loses its minus too.
        if (count == 0) {
            point = 0;
            isNegative = false;
        }
    }
};

// Returns true if it has written the value. Callers must ask this before they make a Decimal,
// whose constructor looks for an exponent that infinity and NaN don't have.
bool appendSpecial(std::string& to, double value) {
    if (std::isfinite(value)) return false;
    to += std::isnan(value) ? "NaN" : value < 0 ? "-Infinity" : "Infinity";
    return true;
}

// The layout of "%G": plain digits for exponents from -4 up to the number of digits shown, else as
// in 1.5E+20.
void appendDecimal(std::string& to, const Decimal& number, int mostDigits) {
    if (number.isNegative) to += '-';
    if (number.count == 0) {
        to += '0';
        return;
    }
    const int exponent = number.point - 1;
    const bool isScientific = exponent < -4 || exponent >= mostDigits;
    // The scientific form sets the point behind the first digit, whatever the size of the number.
    const int point = isScientific ? 1 : number.point;
    // 0.00012 has point -3: "0.", three zeros, then 12.
    if (point <= 0) to.append("0.").append(static_cast<size_t>(-point), '0');
    to.append(number.digits, static_cast<size_t>(std::clamp(point, 0, number.count)));
    // Puts back zeros that dropZeros took: the float 1234569.875 rounds to 1234570, is kept as
    // 123457 with point 7 and needs one zero.
    if (point > number.count) to.append(static_cast<size_t>(point - number.count), '0');
    if (point > 0 && point < number.count) to += '.';
    if (point < number.count) to.append(number.digits + std::max(point, 0), number.digits + number.count);
    if (!isScientific) return;
    to += exponent < 0 ? "E-" : "E+";
    if (std::abs(exponent) < 10) to += '0';
    to += std::to_string(std::abs(exponent));
}

void appendFloating(std::string& to, double value, int mostDigits) {
    const double allDigitsShown = mostDigits == DOUBLE_DIGITS ? 1e15 : 1e7;
    // The range is tested first because converting a double beyond int64_t is undefined; NaN fails
    // the test as well. Larger whole values go to Decimal, which cuts them to the digits shown.
    // Negative zero comes out as "0".
    if (std::fabs(value) < allDigitsShown && value == static_cast<double>(static_cast<int64_t>(value)))
        appendNumber(to, static_cast<int64_t>(value));
    else if (!appendSpecial(to, value))
        appendDecimal(to, Decimal(value, mostDigits), mostDigits);
}

void writeFloating(std::string& to, double value, int mostDigits) {
    if (!std::isfinite(value)) {
        to += "null";
        return;
    }
    const size_t start = to.size();
    appendFloating(to, value, mostDigits);
    // Searches only the text just added, since `to` may already hold points from earlier numbers.
    // 3 becomes "3.0", while 1E+20 stays.
    if (to.find_first_of(".E", start) == std::string::npos) to += ".0";
}

bool isPlace(char letter) {
    return letter == '0' || letter == '#';
}
int countPlaces(std::string_view pattern) {
    return static_cast<int>(std::count_if(pattern.begin(), pattern.end(), isPlace));
}

// Digits of a fraction that a pattern shows at least: up to its last "0".
int leastDecimals(std::string_view fraction) {
    // "#0#" gives 2, as the "#" before the last "0" counts too.
    const size_t last = fraction.rfind('0');
    return last == std::string_view::npos ? 0 : countPlaces(fraction.substr(0, last + 1));
}

// Digits before the point, counted from the right; those beyond the pattern's places stand at the first
// place. A comma between two places sets off the thousands.
void appendWhole(std::string& to, const Decimal& number, std::string_view pattern) {
    const int places = countPlaces(pattern);
    // Looks for a comma only behind the first place, so one in the text before it stays an
    // ordinary character. Without a comma both searches end at npos and there are no groups.
    const size_t comma = pattern.find(',', std::min(pattern.find_first_of("0#"), pattern.size()));
    const bool hasGroups = pattern.find_first_of("0#", comma) != std::string_view::npos;
    // Counts the places from the first "0" on: 1 for "#,##0", 4 for "0:000".
    const int leastDigits = countPlaces(pattern.substr(std::min(pattern.find('0'), pattern.size())));
    const int shown = std::max(number.point, leastDigits);
    int place = places;
    for (const char letter : pattern) {
        if (!isPlace(letter)) {
            if (letter != ',' || !hasGroups) to += letter;
            continue;
        }
        // Digits are numbered from the right, the last being 1. The first place writes all surplus
        // digits: 12345 with "0:000" writes digits 5 and 4, then ":", then 345. A later place
        // writes one digit, or none if the number is shorter.
        for (int digit = place == places ? shown : std::min(place, shown); digit >= place; --digit) {
            to += number.digitAt(number.point - digit);
            // A comma follows digits 4, 7 and so on, so 1234567 with "#,##0" becomes 1,234,567;
            // the pattern's own comma is skipped above.
            if (hasGroups && digit > 1 && digit % 3 == 1) to += ',';
        }
        --place;
    }
}

void appendFraction(std::string& to, const Decimal& number, std::string_view pattern) {
    // The number's own decimals, already rounded to the places of the pattern, or more if "0"
    // places ask for them. The difference is negative for numbers such as 1500, and then the
    // pattern alone decides.
    const int shown = std::max(number.count - number.point, leastDecimals(pattern));
    if (shown > 0) to += '.';
    int digit = 0;
    for (const char letter : pattern) {
        if (!isPlace(letter))
            to += letter;
        else if (digit++ < shown)
            to += number.digitAt(number.point + digit - 1);
    }
}

// What stands before a separator; the text goes on behind it.
std::string_view takePart(std::string_view& text, char separator) {
    const std::string_view part = text.substr(0, text.find(separator));
    // If the separator is missing, the part is the whole text and the rest becomes empty.
    text.remove_prefix(std::min(part.size() + 1, text.size()));
    return part;
}

// The number as a pattern without ";" shows it.
Decimal roundedFor(std::string_view pattern, Decimal number) {
    // A percent sign moves the point by two: 0.256 with "0%" becomes 25.6 and rounds to 26. They
    // are counted before the pattern is cut, as they may stand on either side of the point. Zero
    // must keep point 0.
    if (number.count > 0)
        number.point += 2 * static_cast<int>(std::count(pattern.begin(), pattern.end(), '%'));
    takePart(pattern, '.');
    number.round(countPlaces(pattern));
    return number;
}

// The parts of "positive;negative;zero" behind the first are optional. The second writes its own sign.
void appendParted(std::string& to, const Decimal& number, std::string_view pattern) {
    const std::string_view positive = takePart(pattern, ';');
    const std::string_view negative = takePart(pattern, ';');
    const std::string_view zero = takePart(pattern, ';');

    const bool hasOwnSign = number.isNegative && !negative.empty();
    std::string_view part = hasOwnSign ? negative : positive;
    const Decimal shown = roundedFor(part, number);
    // Decided after rounding: -0.4 with "0;(0);none" starts with the second part, rounds to zero
    // and shows "none".
    if (shown.count == 0) part = zero.empty() ? positive : zero;
    // Asks the rounded number, so -0.4 with "0" is "0" and not "-0".
    if (shown.isNegative && !hasOwnSign) to += '-';
    const std::string_view whole = takePart(part, '.');
    appendWhole(to, shown, whole);
    // Without a place before the point only a zero is left out.
    if (countPlaces(whole) == 0 && countPlaces(part) > 0) appendWhole(to, shown, "#");
    appendFraction(to, shown, part);
}

// The number behind the letter of a pattern such as "X2".
std::optional<int> digitsBehindLetter(std::string_view pattern, int preset) {
    // Needs a pattern with at least its letter. Other text behind the letter gives nothing, and
    // the caller then takes the pattern literally; a number outside 0 to 99 throws.
    const std::optional<int> digits = pattern.size() == 1 ? preset : parseInt(pattern.substr(1));
    if (digits && (*digits < 0 || *digits > 99)) throw std::invalid_argument("no such number of digits");
    return digits;
}

// "D2" stands for "00", "F2" for "0.00", "N2" for "#,##0.00" and "P2" for "#,##0.00%".
std::optional<std::string> writtenOut(std::string_view pattern) {
    const int letter = pattern.empty() ? 0 : std::toupper(static_cast<unsigned char>(pattern[0]));
    if (letter != 'D' && letter != 'F' && letter != 'N' && letter != 'P') return {};
    const std::optional<int> digits = digitsBehindLetter(pattern, letter == 'D' ? 1 : 2);
    if (!digits) return {};
    const std::string zeros(static_cast<size_t>(*digits), '0');
    // "D0" still needs a place to write digits at.
    if (letter == 'D') return zeros.empty() ? "0" : zeros;
    return (letter == 'F' ? "0" : "#,##0") + (zeros.empty() ? "" : '.' + zeros) + (letter == 'P' ? "%" : "");
}

void appendPattern(std::string& to, const Decimal& number, std::string_view pattern) {
    // Must live until appendParted returns, which works on views into this string.
    const std::optional<std::string> longPattern = writtenOut(pattern);
    appendParted(to, number, longPattern ? *longPattern : pattern);
}

// "X2": at least two hexadecimal digits; negative numbers as their 32 bits, or 64 where they need them.
bool appendHexadecimal(std::string& to, int64_t value, std::string_view pattern) {
    if (!pattern.starts_with('X') && !pattern.starts_with('x')) return false;
    const std::optional<int> leastDigits = digitsBehindLetter(pattern, 1);
    if (!leastDigits) return false;
    // -1 fits into 32 bits and gives FFFFFFFF; -2147483649 doesn't and gives FFFFFFFF7FFFFFFF.
    const bool isInt = value == static_cast<int32_t>(value);
    const uint64_t bits = isInt ? static_cast<uint32_t>(value) : static_cast<uint64_t>(value);
    to += pattern[0] == 'X' ? fmt::format("{:0{}X}", bits, *leastDigits)
                            : fmt::format("{:0{}x}", bits, *leastDigits);
    return true;
}

template <class T>
std::optional<T> parseWith(std::string_view text) {
    // from_chars refuses a leading plus, so it is taken off, but not before a minus, or "+-5"
    // would pass as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value{};
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, value);
    if (error != std::errc() || stop != end) return {};
    return value;
}

template <class T>
std::optional<T> parseFloating(std::string_view text) {
    const std::optional<T> value = parseWith<T>(text);
    // from_chars also reads words such as "inf" and "nan", which are refused here.
    return value && std::isfinite(*value) ? value : std::nullopt;
}

}  // namespace

void appendNumber(std::string& to, int64_t value) {
    char text[24];
    to.append(text, std::to_chars(text, text + sizeof text, value).ptr);
}

void appendNumber(std::string& to, double value) {
    appendFloating(to, value, DOUBLE_DIGITS);
}
void appendNumber(std::string& to, float value) {
    appendFloating(to, value, FLOAT_DIGITS);
}

void writeDouble(std::string& to, double value) {
    writeFloating(to, value, DOUBLE_DIGITS);
}
void writeFloat(std::string& to, float value) {
    writeFloating(to, value, FLOAT_DIGITS);
}

void appendNumber(std::string& to, int64_t value, std::string_view pattern) {
    if (!appendHexadecimal(to, value, pattern)) appendPattern(to, Decimal(value), pattern);
}

void appendNumber(std::string& to, double value, std::string_view pattern) {
    if (!appendSpecial(to, value)) appendPattern(to, Decimal(value, DOUBLE_DIGITS), pattern);
}

void appendNumber(std::string& to, float value, std::string_view pattern) {
    if (!appendSpecial(to, value)) appendPattern(to, Decimal(value, FLOAT_DIGITS), pattern);
}

// By hand, since sorting by numeric names reads every name many times.
std::optional<int32_t> parseInt(std::string_view text) {
    const bool isNegative = text.starts_with('-');
    if (isNegative || text.starts_with('+')) text.remove_prefix(1);
    if (text.empty()) return {};
    int64_t value = 0;
    for (const char letter : text) {
        // Characters below "0" wrap to large unsigned values, so one comparison refuses those on
        // both sides of the digits.
        const unsigned digit = static_cast<unsigned char>(letter) - unsigned{'0'};
        // Checked before multiplying, so value stays far below the limit of int64_t however long
        // the text is.
        if (digit > 9 || value > INT32_MAX) return {};
        value = value * 10 + digit;
    }
    if (isNegative) value = -value;
    const auto result = static_cast<int32_t>(value);
    // The sign decides at the edge: "-2147483648" fits, "2147483648" gives nothing.
    return result == value ? std::optional(result) : std::nullopt;
}

std::optional<int64_t> parseLong(std::string_view text) {
    return parseWith<int64_t>(text);
}
std::optional<double> parseDouble(std::string_view text) {
    return parseFloating<double>(text);
}
std::optional<float> parseFloat(std::string_view text) {
    return parseFloating<float>(text);
}

}  // namespace engine
