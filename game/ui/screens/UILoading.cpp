/*
 * Counts the holds of two kinds in lists that belong to the current Runtime and makes the overlay
 * follow them. Open adds an entry, the end of its Hold removes it, and after either Trigger
 * compares the counts with what is on screen. The lists are kept even while there is no overlay,
 * so one that is made later can catch up.
 */
#include "game/ui/screens/UILoading.h"

#include <array>
#include <list>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/motion/TweenAlpha.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Picture.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/ui/UIHooks.h"

using namespace engine;
using MiscUtilities::SwitchState;

namespace {

// One for each hold that has not ended. The hold only looks at it, so that ResetAll can end it from here.
struct Blocking {
    // Lives in the list's entry, so removing the entry lets go of the lock as well.
    Hold backKeyLock;
};
using Blockings = std::list<std::shared_ptr<Blocking>>;

Blockings& blockings(int ver) {
    // Kind 1 has the second list; any other number falls to the first.
    return Runtime::current().part<std::array<Blockings, 2>>()[ver == 1];
}

}  // namespace

Hold UILoading::Open(int ver) {
    const std::weak_ptr own = blockings(ver).emplace_back(std::make_shared<Blocking>(uiHooks.LockBack()));
    Hold hold = MakeHold([ver, own] {
        // Nothing is left to do if ResetAll has dropped the entry, and the lists can't be asked
        // for once no Runtime is running.
        if (own.expired() || !Runtime::isRunning()) return;
        blockings(ver).remove(own.lock());
        TraceLog(ver, false);
        if (ins) ins->Trigger();
    });
    TraceLog(ver, true);
    // Comes after the entry was added, so an overlay that is made just now already counts this
    // hold.
    Initialize();
    if (ins) ins->Trigger();
    return hold;
}

void UILoading::ResetAll() {
    blockings(0).clear();
    blockings(1).clear();
    if (!ins) return;
    ins->TriggerV0();
    // Goes to CloseV1 directly, because Trigger would see a count of 0 and switch the object off
    // before the fade could show.
    if (ins->isV1Open) ins->CloseV1();
}

int UILoading::Counter(int ver) {
    return static_cast<int>(blockings(ver).size());
}

bool UILoading::IsUILoading(const Object* sceneObject) {
    return ins && ins->object() == sceneObject;
}

void UILoading::Initialize() {
    if (ins || !uiHooks.lobby.IsInLobby()) return;
    Object* screen = uiHooks.lobby.OpenUI(ConfigStringData::GetConfig("x_loading_uiBundle"),
                                          ConfigStringData::GetConfig("x_loading_uiAsset"), false, false);
    ins = screen ? screen->get<UILoading>() : nullptr;
    if (!ins) return;
    screen->setActive(true);
    ins->Trigger();
}

void UILoading::TraceLog(int ver, bool isOpen) {
    if (ins && ins->tracingCounter)
        logInfo(compose("ver:{0} {1}= {2}", ver, isOpen ? "+" : "-", Counter(ver)));
}

void UILoading::Trigger() {
    TriggerV0();
    if (!uiVer1) return;
    const bool isHeld = Counter(1) > 0;
    uiVer1->object()->setActive(isHeld);
    // From 0 to 1 holds this opens, from 1 to 2 it does nothing, and from 1 to 0 it closes an
    // object that the line above has already switched off.
    if (isHeld != isV1Open) isHeld ? OpenV1() : CloseV1();
}

// The hint's time runs from the first hold to the last, whatever comes and goes between them.
void UILoading::TriggerV0() {
    const bool isHeld = Counter(0) > 0;
    // Entered at the first hold and whenever none is left, so each stretch of blocking starts with
    // the hint hidden. A second hold leaves the start time alone.
    if (!isHeld || !blockingSince) {
        blockingSince = isHeld ? std::optional(time().gameTime) : std::nullopt;
        SwitchState(uiVer0_connectObject, false);
    }
    SwitchState(uiVer0, isHeld);
}

void UILoading::fixedStep() {
    // With a wait of 0.5 and a first hold at game time 10, the hint appears at about 10.5, in a
    // fixed step.
    if (uiVer0 && blockingSince && time().hasPassed(connectingOpenWhenWaitSec, *blockingSince))
        SwitchState(uiVer0_connectObject, true);
}

void UILoading::OpenV1() {
    isV1Open = true;
    // A fade-out that is still under way, say at 0.4, turns back from there; just a full picture
    // starts again from 0.
    if (uiVer1->alpha() >= 1) uiVer1->setAlpha(0);
    TweenAlpha::begin(uiVer1->object(), uiVer1_speed, 1);
}

// The fade is seen only after ResetAll. At its end the object goes, or it would stop touches unseen.
void UILoading::CloseV1() {
    isV1Open = false;
    if (!uiVer1) return;
    if (uiVer1->alpha() <= 0) uiVer1->setAlpha(1);
    // Ends in Trigger and not in a plain switch-off: if a new hold has come during the fade, the
    // count is above 0 and the object stays on.
    TweenAlpha::begin(uiVer1->object(), uiVer1_speed, 0)->onFinished += {this, &UILoading::Trigger};
}
