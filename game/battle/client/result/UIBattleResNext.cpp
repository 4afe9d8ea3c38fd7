// The way on from the result to the next battle, which a countdown may press by itself.
#include "game/battle/client/result/UIBattleRes.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

namespace {

using OptionalWidgets::Show;
using OptionalWidgets::Write;

// A new player is led from quest to quest.
bool MayGoBackToLobby() {
    const int area = ConfigIntData::GetValidConfig("battleResult_backLobbyButton_disable_areaID", 90000);
    const int lastQuest = ConfigIntData::GetValidConfig("battleResult_backLobbyButton_disable_stageID", 12);
    // Only one stretch of quests hides the button: with 90000 and 12, quest 12 of that area gives
    // false, while quest 13 there or a quest in another area gives true.
    return BattleDataCache::areaID != area || BattleDataCache::questID > lastQuest;
}

}  // namespace

void UIBattleRes::OfferNext(NextBattle kind, Action next) {
    namespace Key = ClientConfigKey::ForBool;
    const bool isLoop = kind == NextBattle::Rival || kind == NextBattle::Boss;
    autoNextCB = std::move(next);
    // These flags must be set before the captions below, since the key functions and
    // waitNextQuestSec read them.
    isAutoContinuous = kind == NextBattle::Series;
    autoLoop = kind == NextBattle::Boss;
    autoNext = ClientConfig::Get<bool>(isLoop ? Key::battle_loopMode : Key::battle_autoNextQuest);
    canCDNextQuest = true;

    const bool countsDown = autoNext || isAutoContinuous;
    Show(endHint_v1, false);
    // A Rival result leaves this hidden, and CountDown ignores a label that is not active, so the
    // countdown does not advance its blocks.
    Show(autoNextHint_click, countsDown && kind != NextBattle::Rival);
    Show(autoNextHint_end, countsDown);
    Write(autoNextHint_click, Caption::Get(BlockCountdownKey(), waitNextQuestSec()));
    Write(autoNextHint_end,
          Caption::Get(isLoop ? "bt_autoLoopQuestCDsec" : EndCountdownKey(), waitNextQuestSec()));

    Show(bt_autoNextBtn, true);
    Write(bt_autoNextLabel, Caption::Get(isLoop             ? "bt_autoLoopButton"
                                         : isAutoContinuous ? "bt_autoContinuousButton"
                                                            : "bt_autoNextButton"));
    Show(bt_backLobbyBtn, isLoop || MayGoBackToLobby());
}

void UIBattleRes::GoNextQuest() {
    // Keeps frame from pressing again until OfferNext sets it.
    canCDNextQuest = false;
    autoNextCB();
    object()->setActive(false);
}

int UIBattleRes::waitNextQuestSec() {
    // -1 marks a value not read yet; the setting is chosen by isAutoContinuous at the first call
    // and kept from then on.
    if (_waitNextQuestSec == -1)
        _waitNextQuestSec =
            ConfigIntData::GetConfig(isAutoContinuous ? "bt_autoContinuousCDsec" : "bt_autoNextQuestCDsec");
    return _waitNextQuestSec;
}

void UIBattleRes::frame() {
    if (!autoNext && !isAutoContinuous) return;
    timePassed += engine::time().frameTime;
    if (CountDown(autoNextHint_click, BlockCountdownKey())) Next();
    if (canCDNextQuest && CountDown(autoNextHint_end, EndCountdownKey())) GoNextQuest();
}

// Steps once a second while the label is seen; true when the time is up.
bool UIBattleRes::CountDown(engine::Label* label, const std::string& key) {
    if (!label || !label->object()->isActiveInScene()) return false;
    // timePassed measures the wait, while secondCounter only limits how often it is checked, so
    // expiry can be noticed about a second late. With a wait of 5, both counters at 0 and frames
    // of 0.4 s, steps come at 1.2, 2.4, 3.6, 4.8 and 6.0 s and show 4, 3, 2, 1 and 0; the last
    // returns true.
    secondCounter += engine::time().frameTime;
    if (secondCounter < 1) return false;
    secondCounter = 0;
    const auto wait = static_cast<float>(waitNextQuestSec());
    label->setText(Caption::Get(key, std::max(static_cast<int>(std::ceil(wait - timePassed)), 0)));
    return timePassed >= wait;
}

std::string UIBattleRes::BlockCountdownKey() const {
    return autoLoop ? "bt_autoLoopClickQuestCDsec" : "bt_autoNextClickCDsec";
}

std::string UIBattleRes::EndCountdownKey() const {
    const std::string& type = BattleDataCache::lastType;
    // autoLoop is true for Boss only, so a Rival contest is recognised here by its battle type.
    if (autoLoop || type == BATTLE_TYPE::PVP || type == BATTLE_TYPE::PVP_3v3) return "bt_autoLoopQuestCDsec";
    return isAutoContinuous ? "bt_autoContinuousCDsec" : "bt_autoNextQuestCDsec";
}
