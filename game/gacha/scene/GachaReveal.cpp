/*
 * Plays the opening of a pull and then its rewards singly, each reveal calling back when it is
 * over. Play stores the pull and starts a routine that waits for the opening; from then on
 * PlayGachaNext moves rewardGachaIdx through the results. The index and the skip flag are members,
 * so the loop can stop at a reveal and resume from its callback. End clears the controls and calls
 * the handler given to Play.
 */
#include "game/gacha/scene/GachaReveal.h"

#include <utility>

#include "engine/base/Log.h"
#include "game/gacha/reveal/Gacha.h"
#include "game/gacha/reveal/RevealChoice.h"
#include "game/gacha/reveal/UIGachaAnimation.h"
#include "game/gacha/scene/PullRules.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

const std::string OPENING_BUNDLE = "lobbyui2";

}  // namespace

void GachaReveal::Play(Pull played, engine::Handler<> then) {
    pull = std::move(played);
    ended = std::move(then);
    // Set back before the routine starts. The skip flag is left as it is, so a player who skipped
    // is not shown the rewards of a retry either.
    rewardGachaIdx = 0;
    OptionalWidgets::Show(gachaLoading, true);
    scene.start(TraceGachaAnimate_Step1());
}

// Breaks the show off without calling the ended handler itself. Taking gachaUI out while hiding it
// makes a late SkipGacha do nothing.
void GachaReveal::Stop() {
    playerForceSkip = false;
    pull.gachaCardResult.clear();
    OptionalWidgets::Show(skipBtn, false);
    OptionalWidgets::Show(gachaLoading, false);
    OptionalWidgets::Show(std::exchange(gachaUI, nullptr), false);
    if (gachaAnimateTransform)
        for (engine::Object* opening : gachaAnimateTransform->children()) opening->destroy();
}

engine::Routine<> GachaReveal::TraceGachaAnimate_Step1() {
    const std::string name = "UIGachaAnimation" + pull.amount;
    engine::Object* screen =
        LobbyMode::instance()->OpenUI(OPENING_BUNDLE, name, false, false, gachaAnimateTransform);
    const engine::Ref<UIGachaAnimation> gachaAnimate = screen ? screen->get<UIGachaAnimation>() : nullptr;
    if (!gachaAnimate) co_return PlayGachaNext();

    gachaAnimate->Setup(pull.rewards.size() == 1, PullRules::RaritiesOf(pull.rewards));
    screen->setActive(true);
    // The wait ends when the opening is finished, hidden or destroyed. The Ref is tested first
    // because the screen may vanish between two frames.
    while (gachaAnimate && gachaAnimate->isActive() && !gachaAnimate->IsFinished)
        co_await engine::nextFrame();
    LobbyMode::instance()->ReleaseUI(OPENING_BUNDLE, name);
    PlayGachaNext();
}

// -- One reward after the other --

void GachaReveal::PlayGachaNext() {
    // Returns as soon as a reveal is on screen. With results {5, -1, 7} it shows reward 0, passes
    // over 1 after the callback, shows 2 and then ends. Results and rewards share the index, so
    // there must be a reward for each result.
    for (; rewardGachaIdx < pull.gachaCardResult.size(); ++rewardGachaIdx) {
        const bool isSkipped = playerForceSkip || pull.gachaCardResult[rewardGachaIdx] == -1;
        if (!isSkipped && Reveal(pull.rewards[rewardGachaIdx])) return;
    }
    End();
}

// False means that nothing can be shown for this reward; the loop then tries the next one instead
// of waiting for a callback.
bool GachaReveal::Reveal(const Stuff& reward) {
    const BaseDataInfo rows(reward);
    engine::Object* screen = RevealChoice::GetGachaPrefab(
        pull.gacha->gachaAnimBundle(), pull.gacha->gachaAnimAsset(), rows.originInfo.get());
    gachaUI = screen ? screen->get<Gacha>() : nullptr;
    if (!gachaUI) {
        engine::logWarning(screen ? "Cannot attach Gacha script."
                                  : "No reveal for " + std::to_string(reward.id));
        return false;
    }
    UIViewFlow::PutUIToTheTop(screen);
    OptionalWidgets::Show(gachaLoading, false);
    gachaUI->Setup(reward, rows, {this, &GachaReveal::PlayGachaNextCB}, {this, &GachaReveal::SkipGacha},
                   {this, &GachaReveal::SkipAllGacha}, true);
    OptionalWidgets::Show(skipBtn, !TutorialSystem::InTutorial());
    screen->setActive(true);
    return true;
}

void GachaReveal::PlayGachaNextCB() {
    ++rewardGachaIdx;
    PlayGachaNext();
}

// Without a reveal on screen there is nothing to skip. The flag makes the loop pass over the
// remaining rewards too, so this leads straight to End.
void GachaReveal::SkipGacha() {
    if (!gachaUI) return;
    gachaUI->object()->setActive(false);
    playerForceSkip = true;
    PlayGachaNextCB();
}

void GachaReveal::SkipAllGacha() {
    playerForceSkip = true;
    End();
}

void GachaReveal::End() {
    gachaUI = nullptr;
    OptionalWidgets::Show(skipBtn, false);
    OptionalWidgets::Show(gachaLoading, false);
    // Called last, when the state is already cleared, because the handler moves the scene on to
    // the result.
    ended();
}
