/*
 * Runs the screen on which several quests are ticked and settled together with one count.
 * SetupMopUpQuest picks the quests of a mode, SetCurrentData narrows them to a tab and finds the
 * highest count, and Rebuild starts the routine that shows them. Ticks gather in selectContents,
 * and each change of ticks or count goes through UpdateAP, which caps the count and predicts the
 * points left. MopUpBattle checks the selection and passes the order to mopUpCB.
 */
#include "game/quests/mopup/QuestPrepareUIForMopup.h"

#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/language/Caption.h"
#include "game/quests/mopup/QuestSelectorMopup.h"
#include "game/quests/prepare/Preparing.h"
#include "game/quests/rules/QuestPlays.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUpNoReply.h"

// -- Life --

void QuestPrepareUIForMopup::enabled() {
    UIViewFlow::enabled();
    if (sfoHint)
        sfoHint->Initialize(DisplayTypeData::MOPUP_CARD, {this, &QuestPrepareUIForMopup::SortNFilterCB});
}

// Points come back while it is open.
void QuestPrepareUIForMopup::frame() {
    // Compares with the value last written, so the labels are redone only when the points have
    // changed.
    if (shownPoints != Preparing::ActionPoints()) UpdateAP();
}

void QuestPrepareUIForMopup::disabled() {
    isFirstEnter = true;
    // Forgetting the mode makes the next setup count as a change of mode, and keeps ReSetupByType
    // from rebuilding the search for one item.
    if (isSpecificMopUp()) setupType = SetupType::None;
}

// -- Modes and tabs --

void QuestPrepareUIForMopup::SetupMopUpQuest(int targetItemID, SetupType type) {
    SetupMopUpQuestData(targetItemID, type);
    Rebuild();
}

void QuestPrepareUIForMopup::SetupMopUpQuestData(int targetItemID, SetupType type) {
    // The exchange stores the new mode and compares the old one in a single step: Normal to Card
    // gives true, Card to Card false.
    isTriggerTab = std::exchange(setupType, type) != type;
    specificMopUpID = targetItemID;
    selectContents.clear();

    const bool isCardMode = type == SetupType::Card;
    canMobUpQuestList = isCardMode ? MopUpLists::GetCardMopUpList() : MopUpLists::GetNormalMopUpList();
    if (isSpecificMopUp() || !isCardMode) return SetCurrentData(MopUpQuestType::Default);
    // Entering the card mode starts on the Card tab, while a repeated setup, as after sorting,
    // keeps the tab on show.
    SetCurrentData(isTriggerTab ? MopUpQuestType::Card : currentTypeDisplay);
}

void QuestPrepareUIForMopup::SetCurrentData(MopUpQuestType tab) {
    using enum MopUpQuestType;
    currentTypeDisplay = tab;
    currentQuestScrollView = tab == Card  ? charaQuestScrollView
                             : tab == Ink ? inkQuestScrollView
                                          : areaQuestScrollView;
    // A search for one item goes through the quests of all tabs, not just those of this tab.
    currentMobUpQuestList = isSpecificMopUp() ? MopUpLists::TryFilterItem(canMobUpQuestList, specificMopUpID)
                                              : MopUpLists::OfType(canMobUpQuestList, tab);
    // Quests for bond gifts may have no limit of their own, and go by those of all tabs.
    maxMopUp = MopUpLists::MostPlaysLeft(tab == Default ? canMobUpQuestList : currentMobUpQuestList);
    // Zero may mean that no quest sets a limit, so the general maximum applies if one of them is
    // unlimited.
    if (maxMopUp == 0 && MopUpLists::HasUnlimited(currentMobUpQuestList)) maxMopUp = QuestPlays::MostMopUps();
}

void QuestPrepareUIForMopup::TriggerTab(engine::Toggle* toggle) {
    // A toggle that is being switched off is ignored; only the one switched on chooses a tab.
    if (!toggle || !toggle->value()) return;
    // A name such as "Tab_2" splits into "Tab" and "2" and gives 2; an ending that is no number
    // gives 0.
    const int index = engine::parseInt(engine::split(toggle->object()->name, "_").back()).value_or(0);
    const auto tab = static_cast<MopUpQuestType>(index);
    if (tab == currentTypeDisplay) return;

    selectContents.clear();
    SetCurrentData(tab);
    isTriggerTab = true;
    Rebuild();
}

void QuestPrepareUIForMopup::Rebuild() {
    // An earlier build is stopped first, so that two of them do not fill the same list together.
    building.stop();
    building = CoRoutineHub::GetInstance()->start(SetupCoroutine());
}

void QuestPrepareUIForMopup::SortNFilterCB() {
    isFirstEnter = true;
    SetupMopUpQuest(specificMopUpID, setupType);
}

void QuestPrepareUIForMopup::ReSetupByType() {
    // A full setup clears the ticks; when the screen is inactive or has no mode, only the
    // remaining counts of its rows are updated.
    if (setupType != SetupType::None && object()->isActive())
        return SetupMopUpQuest(specificMopUpID, setupType);
    for (QuestSelectorMopup* row : ShownRows()) row->UpdateRestTime();
}

// -- Selection --

void QuestPrepareUIForMopup::QuestSelectCB(QuestSelectorMopup* row) {
    const auto& entry = row->questSelectorMopupData();
    if (!entry) return;
    // Erasing first keeps an entry from appearing twice and puts a quest ticked again at the end.
    std::erase(selectContents, *entry);
    if (row->isSelected) selectContents.push_back(*entry);
    UpdateAP();
}

void QuestPrepareUIForMopup::SelectAll() {
    // Quests ticked before keep their place: with C ticked and A, B, C on show, the selection
    // becomes C, A, B.
    for (const QuestSelectorMopupData& entry : sortMobUpQuestList)
        if (!isAmong(entry, selectContents)) selectContents.push_back(entry);
    ShowTicks();
    UpdateAP();
}

void QuestPrepareUIForMopup::CancelAll() {
    selectContents.clear();
    ShowTicks();
    UpdateAP();
}

// -- Cost and going --

void QuestPrepareUIForMopup::AddMopUpQuality(int /*fakeID*/, int quality) {
    countMopUp = quality;
    UpdateAP();
}

void QuestPrepareUIForMopup::UpdateAP() {
    using namespace OptionalWidgets;
    // A count of 10 with a maximum of 3 becomes 3, and a maximum of 0 gives 0, which MopUpBattle
    // turns down.
    countMopUp = std::min(countMopUp, maxMopUp);
    shownPoints = Preparing::ActionPoints();
    // May go below zero: 50 points and a cost of 60 give -10, written in the colour for too few
    // points.
    const int predictAP = shownPoints - MopUpLists::CalculateTotalCost(selectContents, countMopUp);
    Show(apNowLabel, true);
    Write(apNowLabel, std::to_string(shownPoints));
    Show(apPredictLabel, predictAP != shownPoints);
    Write(apPredictLabel,
          (predictAP < 0 ? apNotEnoughColor : apEnoughColor) + std::to_string(predictAP) + "[-]");
}

void QuestPrepareUIForMopup::MopUpBattle() {
    if (selectContents.empty())
        return UIPopUpNoReply::Quick(Caption::Get("2_lobby_mopup_warning_noSelected"));
    if (countMopUp < 1) return UIPopUpNoReply::Quick(Caption::Get("2_lobby_mopup_warning_noRuns"));
    // Asks for the points anew instead of using shownPoints, which holds the value last written.
    if (MopUpLists::CalculateTotalCost(selectContents, countMopUp) > Preparing::ActionPoints())
        return Preparing::AskForActionPoints({this, &QuestPrepareUIForMopup::UpdateAP});
    mopUpCB(MopUpLists::Order(selectContents, countMopUp), {this, &QuestPrepareUIForMopup::RefreshQuotes});
}

void QuestPrepareUIForMopup::RefreshQuotes() {
    // Needed on its own, because ReSetupByType may refresh nothing but the rows.
    UpdateAP();
    ReSetupByType();
}
