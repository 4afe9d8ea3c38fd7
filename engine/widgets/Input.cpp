/*
 * Keeps a UTF-8 text with a byte cursor and edits both from the waiting key presses while the
 * field has the focus. Typing and erasing build a new text, move the cursor and hand the text to
 * setText(), which filters, limits, shows and reports it. Focus comes and goes through onSelect(),
 * which also tells the shared input whether text is wanted. In the end show() writes to the label
 * the part that scroll() picks, and scroll() remembers where that part began.
 */
#include "engine/widgets/Input.h"

#include <algorithm>
#include <cmath>
#include <simdjson.h>

#include "engine/base/Device.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/BoxCollider.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Theme.h"
#include "engine/widgets/TouchState.h"

namespace engine {

namespace {

// In UTF-8 the bytes of a letter after its first one have the form 10xxxxxx.
bool continuesLetter(char byte) {
    return (byte & 0xC0) == 0x80;
}

// Goes back one byte, then on to the first byte of that letter: from 3 in "aé", which has three
// bytes, to 1. At 0 it stays.
size_t letterBefore(const std::string& text, size_t place) {
    while (place > 0 && continuesLetter(text[--place])) {
    }
    return place;
}

size_t letterAfter(const std::string& text, size_t place) {
    if (place < text.size()) ++place;
    while (place < text.size() && continuesLetter(text[place])) ++place;
    return place;
}

bool isLetterOrDigit(char c) {
    return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z');
}

// Other programs copy several lines, and bytes that are no letters.
std::string onOneLine(std::string_view copied) {
    std::string line;
    bool isBroken = false;
    while (!copied.empty()) {
        const auto first = static_cast<unsigned char>(copied[0]);
        // The first byte tells how long the letter is. One that is broken or cut short fails the
        // check, and then a single byte is dropped, so that reading goes on right behind it.
        const size_t length = first < 0xC0 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
        const std::string_view letter = copied.substr(0, length);
        const bool isLetter = simdjson::validate_utf8(letter);
        copied.remove_prefix(isLetter ? letter.size() : 1);
        const bool breaksLine = first == '\n' || first == '\r' || first == '\t';
        isBroken |= breaksLine;
        if (!isLetter || breaksLine) continue;
        // A run of breaks becomes one space, with none at either end: "\na\r\nb\n" gives "a b".
        // The exchange has to come first, or a break at the start would still count after the
        // first letter.
        if (std::exchange(isBroken, false) && !line.empty()) line += ' ';
        line += letter;
    }
    return line;
}

}  // namespace

void Input::created() {
    const Theme& theme = Theme::current();
    const Widget& own = dress(*object(), "input", theme.inputSize);
    object()->getOrAdd<BoxCollider>();
    if (!label) label = object()->getBelow<Label>(true);
    if (!label) {
        label = createObject("Text", object())->add<Label>();
        label->setFit(LabelFit::Shrink);
        label->setAlignment(TextAlignment::Left);
        label->setSize(own.size() - glm::ivec2(32, 12));
        label->setDepth(own.depth() + 1);
    }
    // Brackets that the player types must appear as they are and not start a colour.
    label->setUsesMarkup(false);
    show();
}

// -- Text --

std::string Input::allowed(std::string_view text) const {
    std::string result;
    for (char c : text) {
        // Without the cast, bytes above 127 could be negative and pass for control characters,
        // which would tear UTF-8 letters apart. LettersAndDigits drops such bytes altogether.
        const bool isControl = static_cast<unsigned char>(c) < ' ' || c == 127;
        if (!isControl && (filter == InputFilter::None || isLetterOrDigit(c))) result += c;
    }
    return result;
}

void Input::setText(const std::string& text) {
    std::string next = allowed(text);
    if (characterLimit > 0) next = utf16Prefix(next, characterLimit);
    // With the focus the cursor keeps its place, unless that now lies behind the end or inside a
    // letter. At the very end next[cursor] is the closing zero, which may be read.
    if (!hasFocus || cursor > next.size() || continuesLetter(next[cursor])) cursor = next.size();
    if (next == ownText) return;
    ownText = next;
    show();
    // Handlers get the local copy, which stays as it is even if one of them sets the text again.
    onChange(next);
}

void Input::setPlaceholder(std::string text) {
    ownPlaceholder = std::move(text);
    show();
}

void Input::type(std::string_view text) {
    std::string entered = allowed(text);
    if (characterLimit > 0) {
        // What is entered gives way, not the end of the old text. With a limit of 5, "xy" typed
        // before "abcd" makes "xabcd"; setText() alone would leave "xyabc". The room is negative
        // if the limit was lowered below the present length.
        const int room = characterLimit - static_cast<int>(utf16Length(ownText));
        entered = utf16Prefix(entered, std::max(room, 0));
    }
    std::string next = ownText;
    next.insert(cursor, entered);
    // Moved before setText(), which checks the cursor against the new text and draws the bar
    // there.
    cursor += entered.size();
    setText(next);
}

void Input::removeLetter(bool before) {
    const size_t first = before ? letterBefore(ownText, cursor) : cursor;
    const size_t end = before ? cursor : letterAfter(ownText, cursor);
    std::string next = ownText;
    // At the edge of the text first equals end, and nothing is erased.
    next.erase(first, end - first);
    cursor = first;
    setText(next);
}

// -- Keys --

void Input::select() {
    touches().select(object());
}

void Input::onSelect(bool isSelected) {
    hasFocus = isSelected;
    cursor = ownText.size();
    input().wantsText = isSelected;
    input().textPosition = touches().lastEventPosition;
    show();
}

void Input::disabled() {
    if (hasFocus) touches().select(nullptr);
    // The call above may have cleared hasFocus through onSelect() already, so it is tested again.
    if (hasFocus) onSelect(false);  // a hidden object is not told
}

void Input::frame() {
    if (!hasFocus) return;
    std::vector<KeyPress>& keys = input().keys;
    // Tab and Enter give the focus away in the middle of the list; the keys behind them stay for
    // the field that comes next.
    while (hasFocus && !keys.empty()) {
        // Taken out before take() runs, because Tab lets the next field read the same list from
        // within it.
        const KeyPress press = std::move(keys.front());
        keys.erase(keys.begin());  // no other field takes it, too
        take(press);
    }
    // Needed even without keys, as the bar blinks and the composed text may have changed.
    show();
}

void Input::take(const KeyPress& press) {
    switch (press.key) {
        case Key::Character:
            return type(press.text);
        case Key::Backspace:
            return removeLetter(true);
        case Key::Delete:
            return removeLetter(false);
        case Key::Left:
            return setCursor(letterBefore(ownText, cursor));
        case Key::Right:
            return setCursor(letterAfter(ownText, cursor));
        case Key::Home:
            return setCursor(0);
        case Key::End:
            return setCursor(ownText.size());
        case Key::Copy:
            return device().setClipboard(ownText);
        case Key::Cut:
            device().setClipboard(ownText);
            return setText("");
        case Key::Paste:
            return type(onOneLine(device().clipboard()));
        case Key::Tab:
            return selectNext();
        case Key::Enter:
            return submit();
        default:
            return;
    }
}

// That of the same panel; after the last one the first.
void Input::selectNext() {
    const std::vector<Input*> fields = object()->getAbove<Panel>()->object()->getAllBelow<Input>();
    const auto next = std::next(std::ranges::find(fields, this));
    // A lone field is its own successor.
    Input* field = next == fields.end() ? fields.front() : *next;
    field->select();
    field->frame();  // what was typed since
}

void Input::submit() {
    // The focus goes first, so that a handler of onSubmit can select a field and have the last
    // word.
    touches().select(nullptr);
    onSubmit(ownText);
}

// -- Look --

// While writing, a blinking bar marks the place; what the device's keyboard is still composing stands there
// too.
void Input::show() {
    if (!label) return;
    const Theme& theme = Theme::current();
    const bool isEmpty = ownText.empty() && !hasFocus;
    label->setColour(isEmpty ? theme.hintColour : theme.textColour);
    if (isEmpty) return label->setText(ownPlaceholder);
    std::string line = ownText;
    if (!hasFocus) return label->setText(std::string(scroll(line, 0)));
    // The place of the bar in the line: with "abc", the cursor at 1 and "xy" being composed, the
    // line is "axy|bc" and the bar stands at 3.
    const size_t bar = cursor + input().composedText.size();
    line.insert(cursor, input().composedText + "|");
    const std::string_view shown = scroll(line, bar + 1);
    // The bar is blanked only after scroll() has measured it, so that the shown part does not jump
    // with the blinking. It is one byte for one byte, and `shown`, which looks into `line`, stays
    // valid.
    if (std::fmod(time().realTime(), 1.0) >= 0.5) line[bar] = ' ';
    label->setText(std::string(shown));
}

// What fits into the label. It moves only when the cursor would leave it, or to fill it.
std::string_view Input::scroll(std::string_view line, size_t cursorEnd) {
    const TextStyle style{.fonts = label->fonts(),
                          .bold = label->isBold(),
                          .size = label->fontSize(),
                          .letterSpacing = label->letterSpacing()};
    const std::vector<PlacedGlyph> letters = layoutText(line, style).glyphs;
    if (letters.empty()) return line;
    const auto room = static_cast<float>(label->width() - 1);
    const auto endOf = [](const PlacedGlyph& letter) { return letter.x + letter.advance; };
    // The first letter at or behind cursorEnd; the right edge of the one before it is where the
    // cursor stands.
    const auto atCursor = std::ranges::lower_bound(letters, cursorEnd, {}, &PlacedGlyph::offset);
    const float cursorX = atCursor == letters.begin() ? 0 : endOf(*std::prev(atCursor));

    // A cursor left of the shown part pulls the start back to itself. Without the focus the line
    // is shown from its beginning.
    firstShown = std::min(firstShown, hasFocus ? cursor : 0);
    // Takes the first letter from which the cursor still fits, if it is not before the old start
    // or if all the rest fits as well. With letters 10 wide, room for 50 and the cursor behind the
    // eighth, the start is the fourth, at x = 30. Once only six are left, it returns to the
    // second, at x = 10, to fill the label.
    auto first = std::ranges::find_if(letters, [&](const PlacedGlyph& letter) {
        const bool showsTheRest = endOf(letters.back()) - letter.x <= room;
        return cursorX - letter.x <= room && (letter.offset >= firstShown || showsTheRest);
    });
    // Happens only if the last letter alone is wider than the room.
    if (first == letters.end()) --first;
    const auto end = std::find_if(first, letters.end(),
                                  [&](const PlacedGlyph& letter) { return endOf(letter) - first->x > room; });
    firstShown = first->offset;
    return line.substr(firstShown, end == letters.end() ? line.npos : end->offset - firstShown);
}

}  // namespace engine
