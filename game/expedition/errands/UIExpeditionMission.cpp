#include "game/expedition/errands/UIExpeditionMission.h"

#include "engine/base/Text.h"
#include "game/expedition/ClockText.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/GetGifts.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/ThingLooks.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/screens/UIButton.h"

namespace {

void WriteIf(bool isShown, engine::Label* label, const std::string& text) {
    OptionalWidgets::Show(label, isShown);
    OptionalWidgets::Write(label, isShown ? text : "");
}

// Each widget keeps its place, also behind one that is hidden.
void ShowFindTiles(const std::vector<engine::Ref<UITemplateCard>>& widgets, const std::vector<Stuff>& finds,
                   bool hidesRepeats) {
    std::vector<int> shownIDs;
    for (int i = 0; i < std::ssize(widgets); ++i) {
        const bool isShown = i < std::ssize(finds) && !(hidesRepeats && isAmong(finds[i].id, shownIDs));
        OptionalWidgets::Show(widgets[i], isShown);
        if (!isShown || !widgets[i]) continue;
        widgets[i]->Setup(i, finds[i]);
        shownIDs.push_back(finds[i].id);
    }
}

}  // namespace

bool UIExpeditionMission::Setup(Row<ExpeditionInformation> errand, const Expedition* record,
                                Callbacks given) {
    info = std::move(errand);
    status = record ? std::optional(*record) : std::nullopt;
    if (!info || !Errands::IsListed(*info, record)) return false;
    terms = Errands::Terms::Of(*info, record);
    callbacks = std::move(given);
    missionID = info->id;
    SetupUID(engine::compose(cardFormat, terms.canReceive ? 0 : 1, missionID));
    SetMissionInfo();
    return true;
}

void UIExpeditionMission::SetMissionInfo() {
    using namespace OptionalWidgets;
    if (!info) return;
    Write(Name, info->GetName());
    WriteIf(IsStarted(), StatusHint, IsStarted() ? StatusText() : "");
    Show(missionHint_accumulateMax, terms.isFull);
    Enable(receivedAndContinueBtn, terms.canReceive);
    ShowTimes();
    Write(missionBP, Caption::Get("2_lobby_expedition_bpNeeded", info->bp));
    Write(missionRewardExp, Caption::Get("2_lobby_expedition_rewardExp", std::max(0, info->experience)));
    ThingLooks::ShowRareLetter(rareIcon, info->rare);
    ShowRewards();
    RefreshUI();
}

std::string UIExpeditionMission::StatusText() const {
    if (terms.canReceive)
        return Caption::Get(terms.isFull ? "2_lobby_expedition_hint_completeMax"
                                         : "2_lobby_expedition_hint_inComplete");
    int type = 0;
    const std::string rest =
        TimePeriod(status->startTime, "", std::max(terms.period, 1)).GetTC_RestTime(type);
    return engine::compose(Caption::Get("2_lobby_expedition_hint_processing"), rest);
}

void UIExpeditionMission::ShowTimes() {
    const std::string end = status ? info->time().GetTC_DateEnd("", 0) : "";
    WriteIf(!end.empty(), missionEndTime, Caption::Get("2_lobby_expedition_endTime", end));
    WriteIf(terms.expdIntervalMaxSec > 0, missionMaxExpdTime,
            Caption::Get("2_lobby_expedition_maxExpdTime", ClockText(terms.expdIntervalMaxSec).Text()));
    const int64_t period = engine::TimeSpan::fromMinutes(info->perMinutes).ticks;
    WriteIf(info->perMinutes > 0, missionExpdPerTime,
            Caption::Get("2_lobby_expedition_expdPerTime", TimePeriod::GetTimePassed(period, true)));
}

void UIExpeditionMission::ShowRewards() {
    const std::vector<Stuff> gifts = GetGifts(*info, info->giftSize() + terms.giftExtraSize, "", "_gift{0}");
    ShowFindTiles(rewards, gifts, false);
    ShowFindTiles(expectRewards, GetGifts(*info, info->lootSize() + terms.lootExtraSize, "", "_loots{0}"),
                  true);
    OptionalWidgets::Show(missionRewardHint, !gifts.empty() && !rewards.empty());
}

void UIExpeditionMission::RefreshUI() {
    if (!info || !IsStarted()) return WriteIf(false, missionCurrentExpdTime, "");
    const ClockText time(ClockText::Since(status->startDateTime(), terms.expdIntervalMaxSec));
    WriteIf(true, missionCurrentExpdTime,
            engine::compose(Caption::Get("2_lobby_expedition_currentExpdTime"), time.hours, time.minutes,
                            time.seconds));
}

void UIExpeditionMission::ResetMissionInfo() {
    info = nullptr;
    for (engine::Label* label : {Name, StatusHint, missionEndTime, missionBP, missionRewardExp})
        OptionalWidgets::Write(label, "");
    WriteIf(false, missionMaxExpdTime, "");
    WriteIf(false, missionCurrentExpdTime, "");
    OptionalWidgets::Show(missionRewardHint, false);
    ShowFindTiles(rewards, {}, false);
    ShowFindTiles(expectRewards, {}, false);
}

void UIExpeditionMission::SwitchSelect(bool active) {
    OptionalWidgets::Show(SelectThis, active);
}
