#include "engine/draw/WholeImage.h"

#include "engine/draw/ImageBytes.h"

namespace engine {

namespace {

// Each chunk: its length, its name, so many bytes, a checksum.
bool isWholePng(std::string_view bytes) {
    constexpr size_t frame = 12;
    for (size_t at = 8; at + frame <= bytes.size();) {
        const size_t length = numberAt(bytes, at, 4);
        if (length > bytes.size() - at - frame) return false;
        if (bytes.substr(at + 4, 4) == "IEND") return true;
        at += frame + length;
    }
    return false;
}

// Segments, most of which tell their length, with packed pixels between some of them.
bool isWholeJpeg(std::string_view bytes) {
    for (size_t at = 0; at + 2 <= bytes.size();) {
        const int marker = numberAt(bytes, at, 2);
        if (marker == 0xFFD9) return true;
        const bool hasLength = marker >= 0xFFC0 && marker < 0xFFFF && !(marker >= 0xFFD0 && marker <= 0xFFD8);
        const bool isPixel = marker < 0xFF00 || marker == 0xFFFF;
        at += isPixel ? 1 : hasLength ? 2 + numberAt(bytes, at + 2, 2) : 2;
    }
    return false;
}

}  // namespace

bool isWholeImage(std::string_view bytes) {
    if (bytes.starts_with("\x89PNG")) return isWholePng(bytes);
    if (bytes.starts_with("\xFF\xD8")) return isWholeJpeg(bytes);
    return bytes.starts_with('<') && bytes.find("</svg>") != std::string_view::npos;
}

}  // namespace engine
