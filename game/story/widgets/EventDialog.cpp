/*
 * Shows the speaker and the typed part of a line, and keeps the newest text in view. Setup empties
 * the message and puts the scroll bar back to the start; UpdateMessageLabel then brings the text,
 * and in an active box with a scroll bar each call starts FollowText, which adjusts the bar one
 * frame later.
 */
#include "game/story/widgets/EventDialog.h"

#include "engine/motion/TweenAlpha.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/cards/OptionalWidgets.h"

void EventDialog::enabled() {
    if (fadeEffect) FadeIn();
    ResetScrollBar();
}

void EventDialog::FadeIn() {
    auto* widget = object()->get<engine::Widget>();
    if (!widget) return;
    widget->setAlpha(0.1f);
    engine::TweenAlpha::begin(object(), 0.4f, 1);
}

// Runs from created and again from Setup, so either may come first. Only the first name is kept,
// since a later one could be a style that Setup has put on.
void EventDialog::RememberBorder() {
    if (bgSprite && origBorderSpriteName.empty()) origBorderSpriteName = bgSprite->spriteName();
}

void EventDialog::Setup(const std::string& name, const std::string&, const std::string& bgStyle,
                        const RegFunction& regFunc) {
    RememberBorder();
    const std::string speaker = regFunc ? regFunc(name) : name;
    OptionalWidgets::Show(nameRoot, !speaker.empty());
    OptionalWidgets::Write(nameLabel, speaker);
    OptionalWidgets::Write(messageLabel, "");
    if (bgSprite) bgSprite->setSpriteName(bgStyle.empty() ? origBorderSpriteName : bgStyle);
    ResetScrollBar();
}

void EventDialog::ResetScrollBar() {
    currentTween.stop();
    if (scrollBar) scrollBar->setValue(0);
    if (scrollView) scrollView->resetPosition();
}

void EventDialog::UpdateMessageLabel(const std::string& msg) {
    if (!messageLabel) return;
    const int heightBefore = messageLabel->height();
    messageLabel->setText(msg);
    if (scrollView) scrollView->updateBars();
    if (scrollBar && isActive()) start(FollowText(heightBefore, messageLabel->height()));
}

engine::Routine<> EventDialog::FollowText(int heightBefore, int height) {
    co_await engine::nextFrame();
    // With autoScrollHeight at 115, growing from 90 to 110 keeps the bar at the start, 110 to 132
    // glides it to the end, and 132 to 132 leaves it alone.
    if (height <= autoScrollHeight) co_return ResetScrollBar();
    if (height <= heightBefore) co_return;
    currentTween.stop();
    currentTween = engine::tweenValue(this, scrollBar->value(), 1, 0.5,
                                      [this](float value) { scrollBar->setValue(value); });
}
