/*
 * Picks the box for a line and feeds it from the typewriter. Open closes the other boxes, restarts
 * the typewriter and sets up the new box; Type and Hurry then pass on the text as it grows, and
 * IsTimeUp counts down a box that goes on by itself. Without an open box, these three return
 * false.
 */
#include "game/story/widgets/StoryDialogs.h"

#include "engine/base/Text.h"
#include "game/story/script/EventNode.h"
#include "game/story/widgets/EventDialog.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

// Such boxes show their whole line at once, and may go on by themselves.
bool IsBorderless(const std::string& boxOrStyle) {
    return boxOrStyle.starts_with("noborder");
}

}  // namespace

void StoryDialogs::Open(const EventNode& line, const std::string& speaker, const std::string& message) {
    const std::string style =
        line.style.empty() && line.IsMainCharacterLine() ? "self" : engine::toLowerAscii(line.style);
    Hide();
    // Started before a box is looked for, so message() gives the new line even if there is none.
    typewriter.Start(message);
    currentDialog = DialogFor(style);
    if (!currentDialog) return;

    currentDialog->AutoNext = IsBorderless(style) && line.autoNext > 0 ? line.autoNext : EventDialog::NEVER;
    if (IsBorderless(style) && nextBtn) nextBtn->playAudioSFX = false;
    currentDialog->Setup(speaker, message, style);
    currentDialog->object()->setActive(true);
    // Here the box's own name counts, not the style: a "noborder" style that matches no box falls
    // back to NormalDialog, which types as usual.
    if (IsBorderless(currentDialog->object()->name)) typewriter.ShowAll();
    currentDialog->UpdateMessageLabel(typewriter.shown());
}

EventDialog* StoryDialogs::DialogFor(const std::string& style) const {
    // Needed because every name starts with an empty string, so the first box in the list would
    // win.
    if (style.empty()) return NormalDialog;
    for (EventDialog* box : dialogStyleList)
        if (box && engine::toLowerAscii(box->object()->name).starts_with(style)) return box;
    return NormalDialog;
}

void StoryDialogs::Hide() {
    OptionalWidgets::Show(NormalDialog, false);
    for (EventDialog* box : dialogStyleList) OptionalWidgets::Show(box, false);
    currentDialog = nullptr;
}

void StoryDialogs::Clear() {
    ForgetLine();
    if (nextBtn) nextBtn->playAudioSFX = true;
}

bool StoryDialogs::GoesOnByItself() const {
    return currentDialog && currentDialog->AutoNext != EventDialog::NEVER;
}

bool StoryDialogs::IsTimeUp(float seconds) {
    // With AutoNext at 0.5 and frames of 0.2 seconds, the third call returns true. NEVER is then
    // put back, so it does so only once.
    if (!GoesOnByItself() || (currentDialog->AutoNext -= seconds) > 0) return false;
    currentDialog->AutoNext = EventDialog::NEVER;
    return true;
}

bool StoryDialogs::Type(float seconds) {
    if (!currentDialog || !typewriter.Advance(seconds, TypingSpeed)) return false;
    currentDialog->UpdateMessageLabel(typewriter.shown());
    return true;
}

bool StoryDialogs::Hurry() {
    if (!currentDialog || !typewriter.Hurry()) return false;
    currentDialog->UpdateMessageLabel(typewriter.shown());
    return true;
}
