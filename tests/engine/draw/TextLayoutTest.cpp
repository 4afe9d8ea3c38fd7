/*
 * Checks where text breaks into lines, how large it is, where its glyphs stand and which font
 * supplies them. The tests call layoutText and look at the lines, size and glyphs that it returns;
 * at size 10 a Chinese character is 10 wide, on which many of the numbers rest. Only the last test
 * draws: fillText turns a layout into a mesh, which a Painter brings to the screen.
 */
#include "engine/draw/TextLayout.h"

#include <gmock/gmock.h>

#include "engine/draw/Painter.h"
#include "tests/engine/draw/OffScreen.h"

using namespace engine;
using testing::ElementsAre;

namespace {

std::vector<std::string> linesOf(std::string_view text, float width,
                                 TextAlignment alignment = TextAlignment::Left) {
    const TextLayout layout = layoutText(text, {.size = 10, .alignment = alignment}, width);
    std::vector<std::string> lines;
    for (size_t i = 0; i < layout.lines.size(); ++i) {
        const size_t start = layout.lines[i].offset;
        // A line runs to the start of the next one, so spaces and line feeds at its end belong to
        // it. The last runs to the end of the text.
        const size_t end = i + 1 < layout.lines.size() ? layout.lines[i + 1].offset : text.size();
        lines.emplace_back(text.substr(start, end - start));
    }
    return lines;
}

}  // namespace

TEST(TextLayoutTest, BreaksBetweenWordsAndChineseCharacters) {
    EXPECT_THAT(linesOf("one two three", 45), ElementsAre("one two ", "three"));
    // A width of 0 sets no limit, so only the line feeds break here.
    EXPECT_THAT(linesOf("one\n\ntwo", 0), ElementsAre("one\n", "\n", "two"));
    EXPECT_THAT(linesOf("冒險者公會", 30), ElementsAre("冒險者", "公會"));
    // Three characters would fit, but the comma would then begin the second line, so the one
    // before it moves down as well.
    EXPECT_THAT(linesOf("冒險者，公會", 30), ElementsAre("冒險", "者，公", "會"));  // never a comma first
    EXPECT_THAT(linesOf("iiiiiiiiiiiiiiii", 20).size(), 3u);  // a word too long for a line
    EXPECT_THAT(linesOf("", 50), ElementsAre(""));
}

TEST(TextLayoutTest, SizeIsThatOfTheVisibleText) {
    const TextStyle style{.size = 10};
    EXPECT_EQ(layoutText("冒險", style).size, glm::vec2(20, 12));
    EXPECT_EQ(layoutText("冒險  ", style).size.x, 20);
    EXPECT_EQ(layoutText("冒險\n冒", style).size, glm::vec2(20, 24));
    // An empty text still has the height of one line.
    EXPECT_EQ(layoutText("", style).size, glm::vec2(0, 12));
    EXPECT_LT(layoutText("AV", style).size.x, layoutText("A", style).size.x + layoutText("V", style).size.x);
    // Spacing is added between characters and not after the last: 20 + 3.
    EXPECT_EQ(layoutText("冒險", {.size = 10, .letterSpacing = 3}).size.x, 23);
}

TEST(TextLayoutTest, LinesAreAlignedWithinTheWidth) {
    TextStyle style{.size = 10, .alignment = TextAlignment::Right};
    EXPECT_EQ(layoutText("冒", style, 50).glyphs[0].x, 40);
    style.alignment = TextAlignment::Centre;
    EXPECT_EQ(layoutText("冒", style, 50).glyphs[0].x, 20);
    // Without a width the widest line sets it, so this stands at (30 - 10) / 2. Glyph 3 is the
    // first of the second line, as the line feed has no glyph.
    EXPECT_EQ(layoutText("冒險者\n冒", style).glyphs[3].x, 10);
}

TEST(TextLayoutTest, NoCentredTextEndsInALoneShortWord) {
    EXPECT_THAT(linesOf("冒險者公會的人", 60), ElementsAre("冒險者公會的", "人"));
    // Six characters would fit and leave one alone, so the break moves forward to give four and
    // three.
    EXPECT_THAT(linesOf("冒險者公會的人", 60, TextAlignment::Centre), ElementsAre("冒險者公", "會的人"));
    // Each piece between line feeds is balanced by itself, and one that is a single character
    // stays so.
    EXPECT_THAT(linesOf("冒險\n冒險者公會的人\n人", 60, TextAlignment::Centre),
                ElementsAre("冒險\n", "冒險者公", "會的人\n", "人"));
    EXPECT_THAT(linesOf("冒險者公會的人", 0, TextAlignment::Centre), ElementsAre("冒險者公會的人"));
    // The word is not torn apart to give the 1 company, so here it does stand alone.
    const float battle = layoutText("BATTLE", {.size = 10}).size.x;
    EXPECT_THAT(linesOf("BATTLE 1", battle + 1, TextAlignment::Centre), ElementsAre("BATTLE ", "1"));
}

TEST(TextLayoutTest, AnEllipsisStandsOnTheLineOfLatinTextAndInTheMiddleOfChinese) {
    EXPECT_EQ(layoutText("Wait…", {}).glyphs.back().character, U'.');
    // Four letters and three dots, as the sign is replaced by full stops.
    EXPECT_EQ(layoutText("Wait…", {}).glyphs.size(), 7u);
    EXPECT_EQ(layoutText("等等 Wait…", {}).glyphs.back().character, U'…');
}

TEST(TextLayoutTest, TheNextFontHelpsOut) {
    const auto latin = Font::open("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf");
    const auto chinese = defaultFonts()[0];
    ASSERT_NE(latin, nullptr);
    const TextLayout layout = layoutText("a冒", {.fonts = {latin, chinese}});
    EXPECT_EQ(layout.glyphs[0].font, latin.get());
    EXPECT_EQ(layout.glyphs[1].font, chinese.get());
}

TEST(TextLayoutTest, OneQuietSignStandsForWhatNoFontHas) {
    const TextLayout layout = layoutText("a👩🏽‍🚀❤️b", {});
    std::u32string signs;
    for (const PlacedGlyph& glyph : layout.glyphs) {
        signs += glyph.character;
        EXPECT_TRUE(glyph.font->has(glyph.character));
    }
    // The skin tone, the joiner and the variation selector leave no sign of their own, so three
    // are left for the woman, the rocket and the heart.
    EXPECT_EQ(signs, U"a◦◦◦b");
}

TEST(TextLayoutTest, BrokenTextStaysHarmless) {
    EXPECT_EQ(layoutText("\xE5\x86", {}).glyphs[0].character, U'◦');
    // The letter after \xFF must not be a hexadecimal digit, or it would become part of the
    // escape.
    EXPECT_EQ(layoutText("a\xFFz", {}).glyphs.size(), 3u);
}

TEST(TextLayoutTest, PicturesStandWhereTheLayoutSays) {
    const OffScreen screen;
    Mesh mesh;
    AssetPtr<Texture> page;
    const TextStyle style{.size = 32, .effect = TextEffect::Outline, .effectDistance = {2, 2}};
    // Colours begin at byte offsets. Each character takes three bytes, so the second one is red.
    const TextColour colours[] = {{0, {1, 1, 1, 1}}, {3, {1, 0, 0, 1}}};
    fillText(layoutText("一一", style), style, colours, {-32, 19}, 1,
             [&](const AssetPtr<Texture>& texture) -> Mesh& {
                 // One mesh serves whatever texture is asked for, which works as long as both
                 // characters lie on the same page.
                 page = texture;
                 return mesh;
             });
    ASSERT_EQ(mesh.vertices.size(), 16u);  // two outlines, then two characters
    EXPECT_EQ(mesh.vertices[15].colour, glm::vec4(1, 0, 0, 1));

    // The sign for "one" is a line in the middle of its square.
    Painter painter;
    // Maps -32 to 32 onto -1 to 1, so that a unit is a pixel of the 64 by 64 screen.
    painter.begin(glm::mat4(1.f / 32, 0, 0, 0, 0, 1.f / 32, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1), nullptr);
    painter.clear({0, 0, 1, 1});
    painter.draw(mesh, Material(page), glm::mat4(1));
    painter.end();
    const Image image = captureScreen();
    // Column 48 runs through the middle of the second character, which spans 32 to 64.
    const auto columnOf = [&](Pixel colour) {
        std::vector<int> rows;
        for (int y = 0; y < 64; ++y)
            if (image.at(48, y) == colour) rows.push_back(y);
        return rows;
    };
    const std::vector<int> line = columnOf({255, 0, 0, 255});
    ASSERT_FALSE(line.empty());
    EXPECT_NEAR((line.front() + line.back()) / 2.0, 31.5, 2);
    EXPECT_THAT(columnOf({0, 0, 0, 255}), testing::SizeIs(testing::Ge(2)));  // the outline above and below it
}
