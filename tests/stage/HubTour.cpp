/*
 * Walks button paths by driving the Visit. A followed button is awaited, pressed and left to
 * settle before the next one is looked for. The raw text of a button decides how long it is
 * pressed, while the game gets the name without the prefix.
 */
#include "tests/stage/HubTour.h"

#include "engine/base/Text.h"

namespace {

constexpr const char* hubButton = "Navigation/Character";
constexpr std::string_view longPress = "hold ";

std::string nameOf(const std::string& button) {
    return button.starts_with(longPress) ? button.substr(longPress.size()) : button;
}

}  // namespace

void HubTour::goBefore(const std::string& stop) {
    buttons = engine::split(stop, " > ");
    // Comparing i + 1 keeps an empty list from wrapping size() - 1 round to a huge number.
    for (size_t i = 0; i + 1 < buttons.size(); ++i) follow(buttons[i]);
}

void HubTour::press() {
    press(buttons.back());
}

void HubTour::press(const std::string& button) {
    constexpr double longTime = 1.5;
    // "hold Tile" becomes the name "Tile" held for 1.5, plain "Tile" is held for 0.
    game.hold(nameOf(button), button.starts_with(longPress) ? longTime : 0);
}

void HubTour::enter() {
    follow(buttons.back());
}

void HubTour::follow(const std::string& button) {
    game.awaitButton(nameOf(button));
    press(button);
    game.settle();
}

bool HubTour::isBefore() const {
    return game.canPress(nameOf(buttons.back()));
}

bool HubTour::leaveByOwnButton() {
    for (const char* button : {"Back", "BackToAreas", "Close", "Cancel", "Foot/No", "Foot/OK"}) {
        if (!game.canPress(button)) continue;
        game.press(button);
        game.settle();
        return true;
    }
    return false;
}

void HubTour::goHome() {
    constexpr int deepest = 9;
    // The hub is looked for before the count is tested, so the ninth press may still be the one
    // that arrives.
    for (int presses = 0; !game.canPress(hubButton); ++presses) {
        if (presses == deepest) throw std::runtime_error("no way back from " + buttons.back());
        game.pressBack();
        game.settle();
    }
}
