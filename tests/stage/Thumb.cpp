/*
 * Plays the game at random from a seed, and finds the way back to the hub afterwards. play()
 * repeats a round: leave the title, perhaps order a fault, touch something, let some frames pass,
 * and check that the shown screens are on the stack. comeHome() drops the faults and then takes
 * one considered step per second until the hub has been at rest for three checks. Both note what
 * they do before they do it, so lastTouches() still names the touch that made something throw.
 */
#include "tests/stage/Thumb.h"

#include <fmt/ranges.h>
#include <ranges>

#include "engine/widgets/Button.h"
#include "engine/widgets/Input.h"
#include "game/lobby/LobbyMode.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIViewFlow.h"

namespace {

constexpr size_t touchesRemembered = 30;

bool isAtTitle() {
    return Visit::scene() == "0_Title";
}

bool isAnyScreenOpen() {
    return std::ranges::any_of(engine::findAll<UIViewFlow>(),
                               [](const UIViewFlow* screen) { return !screen->isIgnoreManagement; });
}

// Others lie beyond the back key's reach, and what opens next may end up below them.
void expectShownScreensStacked() {
    // The index counts from 0, so an index of 2 takes three entries. What the list holds beyond it
    // doesn't count as stacked.
    const auto stacked = std::views::take(UIViewFlow::openingViewFlowList(), UIViewFlow::openingIndex() + 1);
    for (const UIViewFlow* screen : engine::findAll<UIViewFlow>())
        if (!screen->isIgnoreManagement &&
            std::ranges::find(stacked, screen, &UIViewFlow::UIViewFlowInfo::viewFlow) == stacked.end())
            throw std::runtime_error(screen->object()->name +
                                     " shows outside of the stack: " + UIViewFlow::ShowInfoList());
}

}  // namespace

void Thumb::note(std::string what) {
    // Printed at once, so the trail survives a crash in which nobody gets to ask for
    // lastTouches().
    if (std::getenv("LOG")) fmt::print(stderr, "THUMB {}\n", what);
    touches.push_back(std::move(what));
    if (touches.size() > touchesRemembered) touches.pop_front();
}

std::string Thumb::lastTouches() const {
    return fmt::format("{}", fmt::join(touches, "\n"));
}

void Thumb::play(int count) {
    for (int i = 0; i < count; ++i) {
        leaveTitle();
        // About one round in 25 brings a fault, and one fault in 20 is a passing day instead, so a
        // day passes about once in 500 rounds.
        if (meetsFaults && random.next(25) == 0) orderFault();
        // Compared after the touch: other controls mean that a screen is opening or closing, which
        // is when hurry() touches on.
        const std::vector<engine::Object*> before = game.controls();
        touch();
        if (game.controls() != before) hurry();
        game.step(oneOf<int>({0, 1, 3, 8, 12, 20, 50}));
        expectShownScreensStacked();
    }
}

// The title has tests of its own, and buttons that would end this player.
void Thumb::leaveTitle() {
    if (!isAtTitle()) return;
    note("from the title to the lobby");
    server.clear();
    // The condition acts as well as looks: it confirms message boxes as they come, until the start
    // button is there.
    game.await("the start button", [&] {  // past what the title says of the last fault
        if (game.canPress("MsgBox/Window/Foot/OK")) game.press("MsgBox/Window/Foot/OK");
        return game.find("Start");
    });
    game.walkToLobby();
}

void Thumb::touch() {
    // The back key comes in 7 rounds of 100, and also when nothing can be reached, so a round is
    // never without a touch.
    engine::Object* target = random.next(100) < 7 ? nullptr : anyTarget();
    if (target) return touchSomething(*target);
    note("back key");
    game.pressBack();
}

// One that a finger reaches, or nullptr. To ask that of all of them takes long.
engine::Object* Thumb::anyTarget() {
    for (std::vector<engine::Object*> controls = game.controls(); !controls.empty();) {
        engine::Object*& chosen = controls[random.next(static_cast<int>(controls.size()))];
        if (game.canPress(*chosen)) return chosen;
        // The last control takes the place of the refused one, so none is asked twice and the loop
        // ends after at most as many tries as there are controls.
        chosen = controls.back();
        controls.pop_back();
    }
    return nullptr;
}

// Doesn't wait until a screen has opened or closed, which takes up to 1.6 seconds.
void Thumb::hurry() {
    for (int frame = 0; frame < 48;) {
        const int pause = random.next(12);
        game.step(pause);
        // The 1 makes the loop end even if the pauses are all 0. With pauses of 0 to 11 it takes
        // between 4 and 48 rounds.
        frame += pause + 1;
        if (isAtTitle()) return;
        if (engine::Object* target = anyTarget()) touchSomething(*target);
    }
}

void Thumb::touchSomething(engine::Object& target) {
    // The touch may destroy its own target. The Ref then turns false, where the plain reference
    // would dangle.
    const engine::Ref<engine::Object> touched = &target;
    // Of 100 touches about 6 are drags, 10 press two controls at once, 6 hold, 10 are double taps
    // and 68 plain taps.
    const int manner = random.next(100);
    if (manner < 6) {
        note("drag " + target.path());
        return game.drag(target, {random.next(-300, 300), random.next(-400, 400)});
    }
    if (manner < 16) {
        // Not null, because the callers pass a target that anyTarget() has just found within
        // reach. It may be the same control.
        engine::Object& other = *anyTarget();
        note("tap " + target.path() + " and " + other.path());
        return game.pressBoth(target, other);
    }
    const bool holds = manner < 22, isDouble = !holds && manner < 32;
    note((holds ? "hold " : isDouble ? "double tap " : "tap ") + target.path());
    game.hold(target, holds ? 1.2 : 0);
    // The first tap may have closed the screen or covered the button, so reach is asked again.
    if (isDouble && touched && touched->isActiveInScene() && game.canPress(*touched)) game.press(*touched);
    if (touched && touched->get<engine::Input>())
        game.type(oneOf<std::string>(
            {"a", "Lumi", "[FF0000]{0}", "#ui_me", "燈火", "SMITHY", std::string(300, 'w')}));
}

void Thumb::orderFault() {
    using Kind = server::Fault::Kind;
    if (random.next(20) == 0) {
        note("a day passes");
        return game.skip(engine::TimeSpan::fromDays(1));
    }
    using Faults = std::vector<server::Fault>;
    const server::Fault refusal{.at = "*", .kind = Kind::Refusal, .text = "No.", .number = -1};
    // oneOf() returns a reference into the temporary list, so the choice has to be copied within
    // this statement. None of the faults is a Silence or a Delay, which keeps the server in step
    // throughout.
    const Faults faults =
        oneOf<Faults>({{refusal},
                       {{.at = "*", .kind = Kind::Refusal, .text = "No.", .number = -2}},
                       {{.at = "*", .kind = Kind::Close}},
                       {{.at = "*", .kind = Kind::Close, .afterWork = true}},
                       {{.at = "*", .kind = Kind::Close, .times = 6, .afterWork = true}},  // the fetch too
                       {{.at = "*", .kind = Kind::Empty}},
                       {{.at = "*", .kind = Kind::Empty, .afterWork = true}, refusal},  // of the same command
                       {{.at = "*", .kind = Kind::Reply, .afterWork = true}},
                       {{.at = "*", .kind = Kind::Reply, .text = "{", .afterWork = true}},
                       {{.at = "*", .kind = Kind::Unreadable, .afterWork = true}},
                       {{.at = "*", .kind = Kind::Error, .text = "401"}}});
    note("the server's fault " + faults.front().kindName());
    for (const server::Fault& fault : faults) server.play(fault);
}

bool Thumb::isHome() const {
    return LobbyMode::IsInLobby() && UILoading::Counter() == 0 && !isAnyScreenOpen() &&
           game.canPress("Navigation/Quest");
}

void Thumb::comeHome() {
    constexpr int patience = 400;
    server.clear();
    // One look that doesn't find the hub at rest sets calm back to 0. At one second per attempt,
    // patience runs out after 400 seconds of the stage's time or more.
    for (int attempt = 0, calm = 0; calm < 3; ++attempt) {
        if (attempt == patience)
            throw std::runtime_error(fmt::format("no way home from {}, {}: {}", Visit::scene(),
                                                 UIViewFlow::ShowInfoList(), game.texts()));
        leaveTitle();
        calm = isHome() ? calm + 1 : 0;
        if (calm == 0) stepHome(attempt);
        game.wait(1);
    }
}

// The relay's check holds a player until each of his groups has a member.
bool Thumb::fillTeam() {
    if (!game.canPress("Sheet/Buttons/Automatic")) return false;
    note("home: fill the team");
    game.press("Sheet/Buttons/Automatic");
    // The dialog is only now opening, so this waits for its button, unlike the press before.
    game.tap("ui/teams_2_lobby_teamAuto/Window/Foot/OK");
    return true;
}

// The back key where it helps; stories, battles and results want taps.
void Thumb::stepHome(int attempt) {
    // Only where the hub's own button is missing, so that the hub's corner is left alone.
    if (!game.find("Navigation/Quest") && game.canPress("Corner/Hide")) return game.press("Corner/Hide");
    for (const char* way :
         {"End/Close", "Onward/Lobby", "MsgBox/Window/Foot/OK", "PauseMenu/Window/Foot/Resume"})
        if (game.canPress(way)) return note(std::string("home: ") + way), game.press(way);
    // At attempts 9, 19, 29 and so on, when the simpler ways have had their chance.
    if (attempt % 10 == 9 && fillTeam()) return;
    // In the lobby the first 20 attempts use the back key. From then on attempts 20, 24, 28 and so
    // on tap something at random, in case the key leads in circles. Outside the lobby it's always
    // a tap, if there is a target.
    const bool trustsKey = LobbyMode::IsInLobby() && (attempt < 20 || attempt % 4 != 0);
    engine::Object* target = trustsKey ? nullptr : anyTarget();
    if (!target) return note("home: back key"), game.pressBack();
    note("home: tap " + target->path());
    game.press(*target);
}
