/*
 * Checks that the size of a PNG, JPEG or SVG is read from its first bytes, and that readImageUpTo
 * refuses what exceeds its limit.
 */
#include "engine/draw/ImageSize.h"

#include <gtest/gtest.h>

#include "engine/draw/Image.h"

namespace engine {
namespace {

using namespace std::string_literals;

TEST(ImageSize, IsReadFromTheFirstBytes) {
    const std::string png = writePng(Image({300, 2}));
    // The suffix s keeps the zero bytes, at which a plain literal would end. All 18 bytes are
    // needed, hence the lengths up to 17 below.
    const std::string jpeg = "\xFF\xD8\xFF\xC4\0\4ab\xFF\xFF\xC2\0\x11\x08\0\2\x01\x2C"s;
    const std::string svg = "<?xml?><svg stroke-width=\"9\"\nwidth=\"300\" height=\"2px\">";
    for (const std::string& bytes : {png.substr(0, 24), jpeg, svg}) {
        EXPECT_EQ(measureImage(bytes), glm::ivec2(300, 2));
        for (size_t length = 0; length < 18; ++length) EXPECT_FALSE(measureImage(bytes.substr(0, length)));
    }
    EXPECT_FALSE(measureImage("GIF89a\1\0\1\0"s));
    // The limit itself is still allowed.
    EXPECT_TRUE(readImageUpTo(png, 300));
    EXPECT_FALSE(readImageUpTo(png, 299));
}

TEST(ImageSize, ADrawingIsHeldToTheSizeThatItNamesFirst) {
    const auto image = readImageUpTo(R"(<svg width="8" height="8"><svg width="800" height="800"/></svg>)", 8);
    ASSERT_TRUE(image);
    EXPECT_EQ(image->size, glm::ivec2(8, 8));
}

}  // namespace
}  // namespace engine
