/*
 * Decides whether a feature is open by testing the first condition that is set and ignoring those
 * after it. IsUnLock goes through them in a fixed order and hands quests, cards and qualifications
 * to helpers that read the player's data. The hint is prepared before or beside the test, so it
 * can hold a text even when the answer is true.
 */
#include "game/masterdata/features/UnlockCondition.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/AreaNames.h"
#include "game/masterdata/records/Card.h"

bool UnlockCondition::IsUnLock(std::string& hintStr) const {
    auto hint = [&](const char* key, int value) {
        if (hintStr.empty()) hintStr = engine::compose(Caption::Get(key), value);
    };
    // Both parts must be set: an area of 0 or a stage of -1 passes on to the next condition, while
    // stage 0 counts as a real stage.
    if (LimitArea != 0 && LimitStage != -1) return isQuestPassed(hintStr);
    if (PlayerLevel != 0) {
        hint("ui_locker_hint_playerLevel", PlayerLevel);
        return player().GetLevel() >= PlayerLevel;
    }
    if (CardID != 0 && CardLevel != 0) return isCardGrown(hintStr);
    if (QualifyDayCount != 0) {
        hint("2_Qualify_Day_Locker_Msg", QualifyDayCount);
        return hasQualifiedLongEnough();
    }
    if (VIPLevel != 0) {
        hint("ui_locker_hint_vipLevel", VIPLevel);
        return player().GetVIPLevel() >= VIPLevel;
    }
    // With no condition set the feature stays locked and the hint is left as it came.
    return false;
}

bool UnlockCondition::isQuestPassed(std::string& hintStr) const {
    if (hintStr.empty() && LevelStage != -1)
        hintStr = engine::compose(Caption::Get("ui_locker_hint_stage"), LevelStage);
    if (hintStr.empty()) {
        const auto area = areaName(LimitArea);
        const auto quest = questName(LimitArea, LimitStage);
        if (area && quest) {
            const std::string names = engine::compose(Caption::Get("ui_map_area_quest"), *area, *quest);
            hintStr = engine::compose(Caption::Get("ui_locker_hint_stage"), names);
        } else {
            hintStr = Caption::Get("ui_locker_hint_cannotFindBattleDataInfo");
            engine::logWarning(engine::compose("Lock areaID:{0} questID:{1}", LimitArea, LimitStage));
        }
    }
    return IsPassedBattle(player().myQuestProgress(), LimitArea, LimitStage);
}

bool UnlockCondition::isCardGrown(std::string& hintStr) const {
    const Row<CardInformation> info = CardData::GetDataInfo(CardID);
    if (!info) {
        hintStr = "（X）不存在的角色";
        return false;
    }
    if (hintStr.empty())
        hintStr = engine::compose(Caption::Get("ui_locker_hint_cardLevel"), info->GetName(), CardLevel);
    const auto& cards = player().myCards();
    const auto card =
        std::ranges::find(cards, CardID, [](const std::shared_ptr<Card>& card) { return card->id; });
    // A player without the card fails here before the iterator is read. The level is worked out
    // with the card's table row, which is why that row is fetched first.
    return card != cards.end() && (*card)->GetLevel(info.get()) >= CardLevel;
}

bool UnlockCondition::hasQualifiedLongEnough() const {
    const auto& qualifies = player().myQualifies();
    const auto qualify = std::ranges::find(qualifies, QualifyID, &Qualify::id);
    if (qualify == qualifies.end()) return false;
    // The days are counted back from the end. With QualifyDayCount 7 and TotalQualifyDays 30 the
    // shift is 7 - 30 - 1 = -24 days, so the feature opens once the server's time is later than 24
    // days before the end.
    return qualify->IsNoEndTime() ||
           foundationHooks.serverTime() >
               qualify->GetEndTime() + engine::TimeSpan::fromDays(QualifyDayCount - TotalQualifyDays - 1);
}
