/*
 * Types a line by moving a byte position over whole characters and tags, and copies what lies
 * before it into the visible text. Start sets the line, and Advance, called once a frame, lets
 * TypeNext take one step when enough time has gathered. Hurry and ShowAll jump to the end.
 */
#include "game/lobby/tutorial/Typewriter.h"

#include <algorithm>

#include "engine/base/Text.h"

namespace {

// Bounds the search for "]", so that a stray "[" reveals at most 30 characters at once.
constexpr int LONGEST_TAG = 30;

bool BeginsCharacter(char byte) {
    // In UTF-8 the following bytes of a character have the form 10xxxxxx. "é" is C3 A9, and only
    // C3 counts.
    return (byte & 0xC0) != 0x80;
}

int CountCharacters(const std::string& text) {
    return static_cast<int>(std::ranges::count_if(text, BeginsCharacter));
}

size_t BehindCharacter(const std::string& text, size_t position) {
    ++position;
    while (position < text.size() && !BeginsCharacter(text[position])) ++position;
    return position;
}

size_t BehindTag(const std::string& text, size_t position) {
    for (int count = 0; count < LONGEST_TAG && position < text.size(); ++count) {
        const bool isLast = text[position] == ']';
        position = BehindCharacter(text, position);
        if (isLast) break;
    }
    return position;
}

}  // namespace

void Typewriter::Start(const std::string& line) {
    whole = engine::replaceAll(line, "\\n", "\n");
    visible.clear();
    position = 0;
    isBBCode = false;
}

bool Typewriter::Advance(float frameTime, float typingSpeed) {
    idleTime += frameTime;
    // The first test also protects TypeNext, which reads the byte at `position` and needs one to
    // be there.
    if (IsComplete() || idleTime <= typingSpeed) return false;
    TypeNext();
    idleTime = 0;
    return true;
}

void Typewriter::TypeNext() {
    const bool isTag = whole[position] == '[';
    // Tags must alternate between opening and closing. In "[ff0000]Hi[-]!" the first sets it, so
    // "H" is shown as "[ff0000]H[-]", and the second clears it.
    isBBCode ^= isTag;
    position = isTag ? BehindTag(whole, position) : BehindCharacter(whole, position);
    if (position == whole.size()) return ShowAll();  // also with a tag that is never closed
    visible = whole.substr(0, position) + (isBBCode ? "[-]" : "");
}

bool Typewriter::Hurry() {
    // Of "Hello", a tap at "Hel" shows the rest, while at "Hell" it returns false and the last
    // letter is typed.
    if (std::abs(length() - CountCharacters(visible)) < 2) return false;
    ShowAll();
    return true;
}

void Typewriter::ShowAll() {
    visible = whole;
    position = whole.size();
}

int Typewriter::length() const {
    return CountCharacters(whole);
}
