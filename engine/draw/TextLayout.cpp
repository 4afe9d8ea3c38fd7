/*
 * Turns text into placed glyphs and lines, and these into textured rectangles. A LineBreaker takes
 * one paragraph after another and sets glyphs at a running x; when one no longer fits, it closes
 * the line and moves what follows the break to the start of the next. Alignment comes last, once
 * the widest line is known. fillText then needs the same style again, since the layout holds
 * places but neither size nor effects.
 */
#include "engine/draw/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/GlyphPages.h"
#include "engine/draw/Graphics.h"

namespace engine {

namespace {

// All fonts share these, so that a label is as high in every language. For a text of size 1.
constexpr float LINE_HEIGHT = 1.2f;
constexpr float BASELINE = 0.96f;  // below the top of the line

// Takes the next character off the text; a broken one reads as U+FFFD.
char32_t takeCharacter(std::string_view text, size_t& offset) {
    const auto first = static_cast<uint8_t>(text[offset++]);
    if (first < 0x80) return first;
    // How many bytes follow the first. A byte that can only continue a character gets 0 here and
    // ends as U+FFFD.
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
    // Keeps the payload of the first byte. For é, C3 A9, that is 3, and the loop makes 3 << 6 |
    // 0x29 = 0xE9 of it.
    char32_t character = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        // The byte that doesn't belong is left for the next call, so a cut character doesn't
        // swallow the one behind it.
        if (offset >= text.size() || (text[offset] & 0xC0) != 0x80) return 0xFFFD;
        character = character << 6 | (text[offset++] & 0x3F);
    }
    return more ? character : 0xFFFD;
}

// Characters that lines may break beside, without a space.
bool isIdeographic(char32_t c) {
    return (c >= 0x2E80 && c < 0xA000) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFE30 && c < 0xFE50) ||
           (c >= 0xFF00 && c < 0xFFF0) || (c >= 0x20000 && c < 0x40000);
}

constexpr std::u32string_view NEVER_FIRST = U"、。，．・：；？！）」』】》〉〕…—～%!,.:;?)]}";
constexpr std::u32string_view NEVER_LAST = U"（「『【《〈〔([{";

bool mayBreakBetween(char32_t before, char32_t after) {
    // A space stays at the end of its line, where it adds no width, so the next line begins with a
    // word.
    if (after == U' ') return false;
    if (before == U' ') return true;
    if (!isIdeographic(before) && !isIdeographic(after)) return false;
    return NEVER_FIRST.find(after) == NEVER_FIRST.npos && NEVER_LAST.find(before) == NEVER_LAST.npos;
}

// Chinese fonts draw it in the middle of a square. Latin text gets three full stops, which stay on its line.
constexpr char32_t ELLIPSIS = U'…';

// True for anything without ideographic characters, so Cyrillic or an empty text counts as well.
bool isLatinText(std::string_view text) {
    for (size_t offset = 0; offset < text.size();)
        if (isIdeographic(takeCharacter(text, offset))) return false;
    return true;
}

// Or would only change the character before it: joiners, variants and the skin of emoji.
bool isInvisible(char32_t c) {
    // The tab is spared because addParagraph makes a space of it.
    return (c < 0x20 && c != U'\t') || (c >= 0x200B && c < 0x2010) || (c >= 0x2060 && c < 0x2070) ||
           c == 0xFEFF || (c >= 0xFE00 && c < 0xFE10) || (c >= 0x1F3FB && c < 0x1F400) ||
           (c >= 0xE0000 && c < 0xE0200);
}

// Stands for each character that no font has.
constexpr char32_t UNKNOWN_SIGN = U'◦';

// The first font of the list that has the character wins; empty entries are skipped.
Font* fontFor(char32_t character, const FontList& fonts) {
    const auto found =
        std::ranges::find_if(fonts, [&](const auto& font) { return font && font->has(character); });
    return found == fonts.end() ? nullptr : found->get();
}

// Good for one text only, as layOut() moves the result out. It refers to the text and the style
// without copying them, so both must outlive it.
class LineBreaker {
  public:
    LineBreaker(std::string_view text, const TextStyle& style, float limit)
        : text(text),
          style(style),
          fonts(style.fonts.empty() ? defaultFonts(style.bold) : style.fonts),
          limit(limit) {}

    TextLayout layOut() {
        // Enough for all: a character has at least one byte, and the three stops of an ellipsis
        // replace three bytes.
        result.glyphs.reserve(text.size());
        // With <= an empty text still gets one line, and a line break at the very end is followed
        // by an empty one.
        for (size_t start = 0; start <= text.size();) {
            const size_t end = std::min(text.find('\n', start), text.size());
            addParagraph(start, end, limit);
            if (style.alignment == TextAlignment::Centre && endsInScrap()) evenOut(start, end);
            start = end + 1;
        }
        align();
        return std::move(result);
    }

  private:
    void addParagraph(size_t start, size_t end, float width) {
        // Remembers where the paragraph begins, so that evenOut() can drop it and start over.
        // lineStart and lineOffset must be right already; endLine() or evenOut() sees to that.
        paragraph = {result.glyphs.size(), result.lines.size()};
        lineWidth = width;
        // Equal to lineStart means that the line has no place to break yet.
        lastBreak = lineStart;
        cutsWord = false;
        for (size_t offset = start; offset < end;) {
            const size_t place = offset;
            const char32_t character = takeCharacter(text, offset);
            if (isInvisible(character)) continue;
            if (character == ELLIPSIS && isLatinText(text))
                for (int stop = 0; stop < 3; ++stop) add(U'.', place);
            else
                add(character == U'\t' ? U' ' : character, place);
        }
        endLine(result.glyphs.size(), std::min(end + 1, text.size()));
    }

    size_t linesOfParagraph() const { return result.lines.size() - paragraph.firstLine; }

    // A last line so short that it looks lost.
    bool endsInScrap() const { return linesOfParagraph() > 1 && result.lines.back().width < limit * 0.35f; }

    // Breaks the paragraph anew, at the smallest width that needs no further line and cuts no word.
    void evenOut(size_t start, size_t end) {
        const size_t lines = linesOfParagraph();
        // x needs no reset, since the endLine() that closed the paragraph brought it back to 0.
        const auto breakAt = [&](float width) {
            result.glyphs.resize(paragraph.firstGlyph);
            result.lines.resize(paragraph.firstLine);
            lineStart = paragraph.firstGlyph;
            lineOffset = start;
            addParagraph(start, end, width);
        };
        // Halves the gap between a width that will do and one that won't. A limit of 320 takes
        // five tries, until the gap is 10.
        float enough = limit, tooLittle = 0;
        while (enough - tooLittle > limit / 32) {
            const float width = (enough + tooLittle) / 2;
            breakAt(width);
            (linesOfParagraph() > lines || cutsWord ? tooLittle : enough) = width;
        }
        // The last try may have been too narrow, so the paragraph is laid out once more.
        breakAt(enough);
    }

    void add(char32_t character, size_t offset) {
        Font* font = fontFor(character, fonts);
        // If no font has the sign either, the glyph keeps a null font: it takes up half the text
        // size and fillText() skips it.
        if (!font) font = fontFor(character = UNKNOWN_SIGN, fonts);
        std::vector<PlacedGlyph>& glyphs = result.glyphs;
        const bool isFirst = glyphs.size() == lineStart;
        const float advance = (font ? font->advance(character) : 0.5f) * style.size + style.letterSpacing;
        if (!isFirst) {
            const PlacedGlyph& before = glyphs.back();
            // Kerning is known only within one font, so neighbours from different fonts get none.
            if (font && font == before.font) x += font->kerning(before.character, character) * style.size;
            if (mayBreakBetween(before.character, character)) lastBreak = glyphs.size();
        }
        // The spacing behind the last character doesn't count, and the small margin absorbs
        // rounding.
        const bool isTooWide = lineWidth > 0 && x + advance - style.letterSpacing > lineWidth + 0.01f;
        // A space may hang over the edge, and the first glyph stays even if it is too wide, as
        // breaking before it would only leave an empty line.
        if (isTooWide && !isFirst && character != U' ') {
            if (lastBreak <= lineStart) cutsWord = true;
            // Breaks at the last allowed place, or else right here, within the word. In "hello
            // world" lastBreak is 6; if the l at 9 is too wide, "wor" moves to the next line with
            // it.
            const size_t breakAt = lastBreak > lineStart ? lastBreak : glyphs.size();
            endLine(breakAt, breakAt < glyphs.size() ? glyphs[breakAt].offset : offset);
        }
        glyphs.push_back({character, font, offset, x, advance});
        x += advance;
    }

    // The glyphs from `end` on belong to the next line.
    void endLine(size_t end, size_t nextOffset) {
        std::vector<PlacedGlyph>& glyphs = result.glyphs;
        // Spaces at the end remain glyphs of the line but not part of its width, which would put
        // centred lines off the middle.
        size_t visibleEnd = end;
        while (visibleEnd > lineStart && glyphs[visibleEnd - 1].character == U' ') --visibleEnd;
        float width = 0;
        if (visibleEnd > lineStart) {
            const PlacedGlyph& last = glyphs[visibleEnd - 1];
            width = last.x + last.advance - style.letterSpacing;
        }
        const float top = -static_cast<float>(result.lines.size()) * lineStep();
        // Negative, as y goes up. At size 24 without line spacing the baselines are -23.04, -51.84
        // and so on.
        result.lines.push_back({lineStart, end, lineOffset, width, top - BASELINE * style.size});

        // Shifts what is left over so that the next line begins at 0. With nothing left, x itself
        // becomes 0.
        const float moved = end < glyphs.size() ? glyphs[end].x : x;
        for (size_t i = end; i < glyphs.size(); ++i) glyphs[i].x -= moved;
        x -= moved;
        lineStart = end;
        lineOffset = nextOffset;
    }

    void align() {
        for (const TextLine& line : result.lines) result.size.x = std::max(result.size.x, line.width);
        // No spacing follows the last line.
        result.size.y = static_cast<float>(result.lines.size()) * lineStep() - style.lineSpacing;
        if (style.alignment == TextAlignment::Left) return;
        const float room = limit > 0 ? limit : result.size.x;
        // Share of the free room that goes to the left of a line: with 300 wide and a line of 200,
        // centring moves it by 50.
        const float part = style.alignment == TextAlignment::Centre ? 0.5f : 1;
        for (const TextLine& line : result.lines)
            for (size_t i = line.firstGlyph; i < line.endGlyph; ++i)
                result.glyphs[i].x += (room - line.width) * part;
    }

    float lineStep() const { return LINE_HEIGHT * style.size + style.lineSpacing; }

    std::string_view text;
    const TextStyle& style;
    const FontList& fonts;
    const float limit;

    TextLayout result;
    struct {
        size_t firstGlyph, firstLine;
    } paragraph{0, 0};
    float lineWidth = 0;    // where the paragraph's lines end
    bool cutsWord = false;  // because it is wider than that
    size_t lineStart = 0;   // its first glyph
    size_t lineOffset = 0;  // and where that stands in the text
    size_t lastBreak = 0;   // the last glyph that could begin a new line
    float x = 0;            // where the next glyph begins
};

// `index` is kept between calls and only moves forward, so offsets must not decrease within one
// pass. Without colours the text is white.
glm::vec4 colourAt(size_t offset, std::span<const TextColour> colours, size_t& index) {
    while (index + 1 < colours.size() && colours[index + 1].offset <= offset) ++index;
    return colours.empty() ? glm::vec4(1) : colours[index].colour;
}

}  // namespace

TextLayout layoutText(std::string_view text, const TextStyle& style, float width) {
    return LineBreaker(text, style, width).layOut();
}

void fillText(const TextLayout& layout, const TextStyle& style, std::span<const TextColour> colours,
              glm::vec2 topLeft, float pixelsPerUnit,
              FunctionRef<Mesh&(const AssetPtr<Texture>& texture)> meshOf) {
    if (!canDraw()) return;
    constexpr float largest = 512;
    // Glyph pictures come in whole pixel sizes. Size 24 at 2 pixels per unit gives 48, and half a
    // unit per pixel; beyond 512 the pictures are stretched.
    const int pixelSize = static_cast<int>(std::lround(std::clamp(style.size * pixelsPerUnit, 1.f, largest)));
    const float unitsPerPixel = style.size / static_cast<float>(pixelSize);

    // One pass over the whole text. An effect has its own colour but takes on the text's alpha
    // too, so it fades along with it.
    const auto addAll = [&](glm::vec2 shift, int outline, const glm::vec4* effectColour) {
        size_t colourIndex = 0;
        for (const TextLine& line : layout.lines)
            for (size_t i = line.firstGlyph; i < line.endGlyph; ++i) {
                const PlacedGlyph& glyph = layout.glyphs[i];
                if (!glyph.font || glyph.character == U' ') continue;
                const GlyphPicture& picture = glyphPicture(*glyph.font, glyph.character, pixelSize, outline);
                if (!picture.page) continue;
                glm::vec4 colour = colourAt(glyph.offset, colours, colourIndex);
                if (effectColour) colour = {glm::vec3(*effectColour), effectColour->a * colour.a};
                const glm::vec2 start = topLeft + shift + glm::vec2(glyph.x, line.baseline);
                meshOf(picture.page)
                    .addRectangle(start + picture.min * unitsPerPixel, start + picture.max * unitsPerPixel,
                                  picture.uvMin, picture.uvMax, colour);
            }
    };

    const glm::vec2 distance = style.effectDistance;
    if (style.effect == TextEffect::Shadow) {
        // effectDistance counts y downwards, the layout upwards.
        addAll({distance.x, -distance.y}, 0, &style.effectColour);
    } else if (style.effect != TextEffect::None) {
        // The larger distance, turned into pixels: (1, 1) at half a unit per pixel makes an
        // outline of 2.
        const float width = std::max(std::abs(distance.x), std::abs(distance.y)) / unitsPerPixel;
        addAll({0, 0}, static_cast<int>(std::clamp(std::round(width), 1.f, 64.f)), &style.effectColour);
    }
    // Last, so that the text lies over its effect.
    addAll({0, 0}, 0, nullptr);
}

}  // namespace engine
