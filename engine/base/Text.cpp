/*
 * Composes, measures, cuts and splits UTF-8 text byte by byte, without checking that it is well
 * formed. Counting, converting and cutting by 16-bit units share the same tests for continuation
 * and lead bytes, so that their lengths agree. The views returned by utf16Prefix and trim point
 * into the caller's text, which must outlive them.
 */
#include "engine/base/Text.h"

#include <algorithm>
#include <stdexcept>

namespace engine {

namespace {

constexpr size_t NOT_FOUND = std::string_view::npos;

bool isContinuation(char unit) {
    return (static_cast<unsigned char>(unit) & 0xC0) == 0x80;
}
// Lead bytes from 0xF0 begin letters at U+10000 and above, which take a surrogate pair.
size_t utf16Units(char lead) {
    return static_cast<unsigned char>(lead) >= 0xF0 ? 2 : 1;
}

// The text between the braces of a placeholder: "n" or "n:pattern".
bool appendArgument(std::string& to, std::string_view placeholder, std::span<const Value> arguments,
                    std::span<const std::string> dayNames) {
    // Without a colon this is the placeholder's size, so all of it is the index; the second min
    // below then keeps substr within range and gives an empty pattern.
    const size_t colon = std::min(placeholder.find(':'), placeholder.size());
    const std::string_view digits = placeholder.substr(0, colon);
    // Digits alone also means no sign, so the casts to size_t below never meet a negative index.
    if (digits.find_first_not_of("0123456789") != NOT_FOUND) return false;
    const std::optional<int> index = parseInt(digits);
    if (!index) return false;
    if (static_cast<size_t>(*index) >= arguments.size()) return true;
    try {
        appendText(to, arguments[static_cast<size_t>(*index)],
                   placeholder.substr(std::min(colon + 1, placeholder.size())), dayNames);
        return true;
    } catch (const std::invalid_argument&) {  // a pattern that means nothing
        return false;
    }
}

}  // namespace

std::string composeFrom(std::string_view format, std::span<const Value> arguments,
                        std::span<const std::string> dayNames) {
    std::string text;
    text.reserve(format.size() + 16);
    while (true) {
        const size_t open = format.find('{');
        text += format.substr(0, open);
        if (open == NOT_FOUND) return text;
        format.remove_prefix(open + 1);
        const size_t close = format.find('}');
        // After a refusal only the brace is written and the search resumes right behind it, so an
        // inner placeholder still counts: "{{0}" with 5 gives "{5".
        if (close != NOT_FOUND && appendArgument(text, format.substr(0, close), arguments, dayNames))
            format.remove_prefix(close + 1);
        else
            text += '{';
    }
}

size_t utf16Length(std::string_view text) {
    size_t length = 0;
    for (const char unit : text)
        if (!isContinuation(unit)) length += utf16Units(unit);
    return length;
}

std::u16string toUtf16(std::string_view text) {
    std::u16string units;
    uint32_t letter = 0;
    for (size_t at = 0; at < text.size(); ++at) {
        const auto byte = static_cast<unsigned char>(text[at]);
        const int headBits = byte < 0x80 ? 7 : byte < 0xE0 ? 5 : byte < 0xF0 ? 4 : 3;
        // A lead byte starts the letter anew with its payload bits, each continuation byte adds
        // six: E2 82 AC gives 2, 0x82, then 0x20AC.
        letter = isContinuation(text[at]) ? letter << 6 | (byte & 0x3F) : byte & ((1 << headBits) - 1);
        if (at + 1 < text.size() && isContinuation(text[at + 1])) continue;
        // 0xD7C0 is 0xD800 less 0x10000 >> 10, which spares a subtraction: U+1F600 gives D83D and
        // DE00.
        if (letter >= 0x10000) units += static_cast<char16_t>(0xD7C0 + (letter >> 10));
        units += static_cast<char16_t>(letter < 0x10000 ? letter : 0xDC00 + (letter & 0x3FF));
    }
    return units;
}

// Cuts before the first letter that doesn't fit, so the result may be shorter than `most`: an "a"
// and an emoji cut to 2 leave "a".
std::string_view utf16Prefix(std::string_view text, size_t most) {
    size_t length = 0;
    for (size_t at = 0; at < text.size(); ++at) {
        if (isContinuation(text[at])) continue;
        length += utf16Units(text[at]);
        if (length > most) return text.substr(0, at);
    }
    return text;
}

std::string toLowerAscii(std::string_view text) {
    std::string changed(text);
    // Bytes of longer UTF-8 letters lie outside A to Z and stay as they are.
    for (char& letter : changed)
        if (letter >= 'A' && letter <= 'Z') letter ^= 0x20;
    return changed;
}

// Needs a separator of at least one byte, as the loop ends by using up the text.
std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    for (size_t end = text.find(separator); end != NOT_FOUND; end = text.find(separator)) {
        parts.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    parts.emplace_back(text);
    return parts;
}

std::string join(std::span<const std::string> parts, std::string_view separator) {
    std::string text;
    for (const std::string& part : parts) {
        // Compares addresses, not contents, so an empty or repeated part still gets its separator.
        if (&part != parts.data()) text += separator;
        text += part;
    }
    return text;
}

std::string replaceAll(std::string_view text, std::string_view what, std::string_view by) {
    // An empty `what` would be found at 0 again and again.
    if (what.empty()) return std::string(text);
    std::string replaced;
    for (size_t end = text.find(what); end != NOT_FOUND; end = text.find(what)) {
        // What was put in is not searched again: "aaa" with "aa" replaced by "a" gives "aa".
        replaced.append(text.substr(0, end)).append(by);
        text.remove_prefix(end + what.size());
    }
    return replaced.append(text);
}

std::string_view trim(std::string_view text) {
    constexpr std::string_view BLANKS = " \t\r\n";
    const size_t start = text.find_first_not_of(BLANKS);
    if (start == NOT_FOUND) return {};
    return text.substr(start, text.find_last_not_of(BLANKS) + 1 - start);
}

}  // namespace engine
