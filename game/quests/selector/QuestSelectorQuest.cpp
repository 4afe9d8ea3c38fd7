/*
 * Fills a row from one quest's record and passes a click on as area and quest numbers. Initialize
 * stores the record first, because the private steps read it from _mapInfo. A row may be
 * initialized again for another quest, so the steps write both outcomes of a condition, shown or
 * hidden, usual or story look, instead of relying on what the row showed before.
 */
#include "game/quests/selector/QuestSelectorQuest.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/masterdata/BaseDataInfo.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/language/Caption.h"
#include "game/quests/rules/QuestPlays.h"
#include "game/quests/selector/DailyLimit.h"
#include "game/ui/cards/OptionalWidgets.h"

// A null quest is refused before anything changes, so the row keeps its former quest and callback.
// QuestSelector::FillQuestRow destroys the row's object on false.
bool QuestSelectorQuest::Initialize(BattleMapData::Quest mapInfo, Callback cb) {
    if (!mapInfo) return false;
    _mapInfo = std::move(mapInfo);
    OnClickQuestCB = std::move(cb);
    areaID = _mapInfo->areaID;
    questID = _mapInfo->questID;
    SetupUID(QuestPlays::RowID(areaID, questID));

    ShowTexts();
    StyleName();
    ShowLock();
    ShowMarks();
    ShowFirstReward();
    // Layout is requested last, when the texts and the visibility of the widgets are settled.
    for (engine::Container* table : uiTable)
        if (table) table->layOutLater();
    return true;
}

void QuestSelectorQuest::ShowTexts() {
    using namespace OptionalWidgets;
    const BattleMapInformation& quest = *_mapInfo;
    Write(questNameLabel, quest.GetName());
    Write(questInfoLabel, quest.GetInfo());
    Write(subName, quest.GetSubName());
    // Tested on the label after the write above, so a quest without a sub-name hides the label.
    Show(subName, subName && !subName->text().empty());
    Write(questLevel,
          quest.isPureStory ? "" : engine::compose(Caption::Get("2_lobby_btSettle_level"), quest.level));

    const bool isLimited = quest.HasDailyLimit(true);
    Write(playLogLimit, std::to_string(quest.RestDailyTimes()));
    Show(playLogLimit, isLimited);
    Show(playLogInfoBtn, isLimited);
    if (uiTag) uiTag->Setup(TagData::GetVisibleDataInfos(quest.storyTag));
}

void QuestSelectorQuest::StyleName() {
    if (!questNameLabel || !isOverwritePureStoryAppearance) return;
    engine::Label& name = *questNameLabel;
    // Taken once, before the first restyling. Taken later, it could store the story look as the
    // usual one, and a reused row could never return to it.
    if (!usualNameLook) usualNameLook = {name.colour(), name.effectDistance(), name.effect()};

    const LabelLook ofStory{pureStoryAppear_color, pureStoryAppear_effectDistance,
                            pureStoryAppear_effectStyle};
    const LabelLook& look = _mapInfo->isPureStory ? ofStory : *usualNameLook;
    name.setColour(look.colour);
    name.setEffectDistance(look.effectDistance);
    name.setEffect(look.effect);
}

void QuestSelectorQuest::ShowLock() {
    std::string reason;
    bool isLock = false;
    _mapInfo->GetLockStatus(reason, isLock);
    OptionalWidgets::Show(locker, isLock);
    OptionalWidgets::Write(lockHint, reason);
    if (!button) return;
    button->buttonID = engine::compose("{0}_{1}", areaID, questID);
    button->setUsable(!isLock);
}

void QuestSelectorQuest::ShowMarks() {
    using namespace OptionalWidgets;
    constexpr int TOWER_BACKGROUNDS = 3;
    const BattleMapInformation& quest = *_mapInfo;

    // With three star widgets and two star types, stars 0 and 1 are set up and star 2 is hidden. A
    // pure story hides them all.
    for (int i = 0; i < std::ssize(star); ++i) {
        const bool isUsed = !quest.isPureStory && i < std::ssize(quest.starType);
        Show(star[i], isUsed);
        if (star[i] && isUsed) star[i]->Setup(i, quest, quest.IsGotStar(i));
    }
    Show(Checked, quest.IsGotStar(0));
    Show(BG2, quest.isPureStory);
    Show(isStory, quest.isPureStory);
    Show(isBattle, !quest.isPureStory);
    Show(hasBoss, quest.hasBoss());
    // Clears a mark left from the row's former quest; a screen that marks quests has to do so
    // after Initialize.
    Show(isSelected, false);
    // The remainder picks the background: quests 6, 7 and 8 give 0, 1 and 2.
    if (questTowerBG && questTowerRandomSize >= 1 && !questTowerBGName.empty())
        questTowerBG->setSpriteName(engine::compose(questTowerBGName, questID % TOWER_BACKGROUNDS));
}

void QuestSelectorQuest::ShowFirstReward() {
    const BattleMapInformation& quest = *_mapInfo;
    if (quest.gift.empty())
        engine::logWarning(engine::compose("MapData gift is empty. area/quest at {0}-{1}", areaID, questID));

    const bool isOffered = quest.isPureStory || !ProjectConfig::QUEST_ONLY_STORY_SHOW_REWARD;
    // The gift disappears once star 0 is won, which is also when Checked appears. Pure stories
    // ignore the config switch. The test for an empty gift list guards both calls of front()
    // below.
    const bool isShown = !quest.gift.empty() && isOffered && !quest.IsGotStar(0);
    const Row<SerialDataInfo> thing = isShown ? BaseDataInfo(quest.gift.front().id).originInfo : nullptr;
    if (Icon) OptionalWidgets::Show(Icon, thing && thing->GetSprite(Icon));
    OptionalWidgets::Write(IconAmount, isShown ? "x" + std::to_string(quest.gift.front().amount) : "");
}

void QuestSelectorQuest::CheckPlayLogLimitInfo() {
    DailyLimit::Explain(_mapInfo.get());
}
