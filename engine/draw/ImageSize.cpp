/*
 * Finds a picture's width and height in its first bytes or tag without decoding pixels.
 * measureImage picks the reader by how the bytes start; a reader leaves 0 for what it can't find,
 * and a side of 0 or less ends as none. As numberAt gives 0 behind the end, bytes that are cut
 * short need no checks of their own.
 */
#include "engine/draw/ImageSize.h"

#include <algorithm>
#include <charconv>
#include <string>

#include "engine/draw/ImageBytes.h"

namespace engine {

namespace {

constexpr auto NOWHERE = std::string_view::npos;

glm::ivec2 sizeOfPng(std::string_view bytes) {
    // Eight bytes of signature and four of length come before the chunk's name.
    if (bytes.find("IHDR") != 12) return {0, 0};
    return {numberAt(bytes, 16, 4), numberAt(bytes, 20, 4)};
}

// Skips segments up to the one that starts the frame.
glm::ivec2 sizeOfJpeg(std::string_view bytes) {
    for (size_t at = 2; numberAt(bytes, at, 1) == 0xFF;) {
        const int marker = numberAt(bytes, at + 1, 1);
        // These three lie among the frame markers but don't start a frame.
        const bool isTable = marker == 0xC4 || marker == 0xC8 || marker == 0xCC;
        const bool hasLength = marker >= 0xC0 && (marker < 0xD0 || marker > 0xD9);
        if (!hasLength) break;
        // Marker, length and precision take five bytes; then comes the height, before the width.
        if (marker <= 0xCF && !isTable) return {numberAt(bytes, at + 7, 2), numberAt(bytes, at + 5, 2)};
        // A repeated 0xFF is filling, passed byte by byte. Otherwise the length counts its own two
        // bytes but not the marker: 16 moves on by 18.
        at += marker == 0xFF ? 1 : 2 + numberAt(bytes, at + 2, 2);
    }
    return {0, 0};
}

// The leading space keeps "width" from matching "stroke-width". Reading stops at the first
// character that isn't a digit, so "24px" gives 24.
int attribute(std::string_view tag, const std::string& name) {
    int number = 0;
    if (const size_t at = tag.find(" " + name + "=\""); at != NOWHERE)
        std::from_chars(tag.data() + at + name.size() + 3, tag.data() + tag.size(), number);
    return number;
}

glm::ivec2 sizeInSvgTag(std::string_view text) {
    const size_t start = text.find("<svg");
    if (start == NOWHERE) return {0, 0};
    // Without a '>' the length is huge, and substr takes the rest of the text.
    std::string tag(text.substr(start, text.find('>', start) - start));
    std::ranges::replace_if(tag, [](char c) { return c == '\n' || c == '\t'; }, ' ');
    return {attribute(tag, "width"), attribute(tag, "height")};
}

}  // namespace

std::optional<glm::ivec2> measureImage(std::string_view bytes) {
    glm::ivec2 size{0, 0};
    if (bytes.starts_with("\x89PNG")) size = sizeOfPng(bytes);
    if (bytes.starts_with("\xFF\xD8")) size = sizeOfJpeg(bytes);
    if (bytes.starts_with('<')) size = sizeInSvgTag(bytes);
    return size.x > 0 && size.y > 0 ? std::optional(size) : std::nullopt;
}

}  // namespace engine
