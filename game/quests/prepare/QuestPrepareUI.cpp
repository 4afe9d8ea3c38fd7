/*
 * Fills the preparation page for one quest and leads on to the battle. Setup stores the quest,
 * writes its texts, conditions, rewards and cost, and starts the preview and the enemy list, which
 * finish over later frames. From then on the frame update watches the action points, and disabling
 * the page saves the switches. OpenFormation needs the quest, so it comes after Setup; it also
 * hooks the team into the closing of the page. GoBattle notes the supporter and calls the action
 * given to Setup.
 */
#include "game/quests/prepare/QuestPrepareUI.h"

#include "engine/base/Text.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/tutorial/TutorialButtonEvent.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/language/Caption.h"
#include "game/quests/prepare/BattlePreviewAtLobby.h"
#include "game/quests/prepare/PrepareBattleObject.h"
#include "game/quests/prepare/Preparing.h"
#include "game/quests/rules/QuestPlays.h"
#include "game/quests/selector/DailyLimit.h"
#include "game/teams/UITeamForNormal.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/Rows.h"

namespace {

// A copy of a template's part, shown at the end of a list.
template <class Part>
Part* AddCopy(const Part& original, engine::Object& list) {
    engine::Object* copy = ListRows::Create(original.object(), &list);
    copy->setActive(true);
    return copy->get<Part>();
}

// Shows `count` of the rows, of which it makes as many as are missing.
template <class Row>
void UseRows(std::vector<engine::Ref<Row>>& rows, size_t count, const Row& original,
             engine::Container& table) {
    while (rows.size() < count) rows.emplace_back(AddCopy(original, *table.object()));
    // Spare rows are hidden, not destroyed: after five conditions, a quest with two hides three,
    // and a later one can use them again.
    for (size_t i = 0; i < rows.size(); ++i) OptionalWidgets::Show(rows[i], i < count);
    table.layOutLater();
}

void LoadSwitch(engine::Toggle* toggle, const std::string& key) {
    if (toggle) toggle->setValue(ClientConfig::Get<bool>(key));
}

void SaveSwitch(const engine::Toggle* toggle, const std::string& key) {
    // Writes only a value that has changed.
    if (toggle && toggle->value() != ClientConfig::Get<bool>(key)) ClientConfig::Set(key, toggle->value());
}

}  // namespace

// -- Life --

void QuestPrepareUI::enabled() {
    UIViewFlow::enabled();
    isReOpen = false;
}

void QuestPrepareUI::frame() {
    // Points can change outside this page, so they are compared with the number last written.
    // Before Setup that number means nothing.
    if (isSetup && shownPoints != Preparing::ActionPoints()) CountOn();
}

void QuestPrepareUI::disabled() {
    // Clearing the flag in the same step means that a page disabled twice, or never set up, saves
    // nothing.
    if (std::exchange(isSetup, false)) SaveToggles();
}

void QuestPrepareUI::Close() {
    // TemperateClose, by contrast, keeps the battle settings and runs `closeCB`.
    BattleDataCache::ClearSetting();
    UIViewFlow::Close();
}

void QuestPrepareUI::TemperateClose() {
    closeCB();
    UIViewFlow::TemperateClose();
}

// -- Set-up --

bool QuestPrepareUI::Setup(BattleMapData::Quest quest, Action cb, std::shared_ptr<PlayerData> opponent,
                           std::optional<Ranking> myRanking) {
    using namespace OptionalWidgets;
    // LoadToggles below would otherwise put the stored values over switches flipped since.
    if (isSetup) SaveToggles();  // it is set up again after points were bought
    mapInfo = std::move(quest);
    targetData = std::move(opponent);
    ranking = std::move(myRanking);
    goCB = std::move(cb);

    ShowTexts();
    if (previewBattleScene) previewBattleScene->Setup(mapInfo);
    Show(previewBattleScene, true);
    ShowWinConditions();
    ShowStarConditions();
    ShowRewards(ItemGrid, mapInfo->gift, true);
    // An empty section is hidden only if the template asks for it.
    Show(giftUIRoot, !giftUIInvisableWhenEmpty || !mapInfo->gift.empty());
    ShowRewards(LootsGrid, QuestPlays::DistinctLoots(*mapInfo), false);
    Show(lootsUIRoot, !lootsUIInvisableWhenEmpty || !mapInfo->loots.empty());
    // Waits for the end of the frame before it builds, so the entries don't exist yet when Setup
    // returns.
    CoRoutineHub::GetInstance()->start(SetupEnemyUI());
    Show(cannotRetreat, mapInfo->cantRetreat);
    LoadToggles();
    UpdateAP();

    // Set once the switches and the shown points are filled in, as `frame` and `disabled` rely on
    // them from here on.
    isSetup = true;
    object()->setActive(true);
    return !mapInfo->IsRolePlay();
}

UITeamForNormal* QuestPrepareUI::OpenFormation(const std::string& teamType) {
    UITeamForNormal* team = Preparing::FetchFormation();
    if (!team) return nullptr;
    team->SetupForQuest(mapInfo, {this, &QuestPrepareUI::UpdateGoBattleState}, teamType);
    // The new callback closes the team, then does what the old one did. `then` has to be a copy of
    // the old callback, as the member is overwritten by this very assignment.
    closeCB = [closeTeam = Action(team, &UITeamForNormal::CloseWithOpener), then = closeCB] {
        closeTeam();
        then();
    };
    team->ReOpen();
    return team;
}

void QuestPrepareUI::ShowTexts() {
    using namespace OptionalWidgets;
    Write(questTitle, mapInfo->GetName());
    Write(subQuest, mapInfo->GetSubName());
    Write(questInfo, mapInfo->GetInfo());
    // -1 stands for no limit on turns.
    Write(maxTurn, mapInfo->maxTurn == -1 ? Caption::Get("2_lobby_btSettle_noTurn")
                                          : std::to_string(mapInfo->maxTurn));
}

void QuestPrepareUI::ShowWinConditions() {
    if (!winCondTable || !winCondModule) return;
    UseRows(winList, mapInfo->winType.size(), *winCondModule, *winCondTable);
    // UseRows has made at least one row for each condition, so the index is in range; there may be
    // more rows, hidden ones.
    for (int i = 0; i < std::ssize(mapInfo->winType); ++i) winList[i]->Setup(i, *mapInfo);
}

void QuestPrepareUI::ShowStarConditions() {
    // The stars are counted even if the template has no table for them.
    const bool hasRows = starCondTable && starCondModule;
    if (hasRows) UseRows(starList, mapInfo->starType.size(), *starCondModule, *starCondTable);
    starCounter = 0;
    for (int i = 0; i < std::ssize(mapInfo->starType); ++i) {
        const bool isEarned = mapInfo->IsGotStar(i);
        // Adds 1 or 0: with the first and third of three stars earned, the counter ends at 2.
        starCounter += isEarned;
        if (hasRows) starList[i]->Setup(i, *mapInfo, isEarned);
    }
}

void QuestPrepareUI::ShowRewards(engine::Container* grid, const std::vector<Stuff>& rewards,
                                 bool areTiedToStars) {
    if (!grid || !ItemObject) return;
    // The template entry may itself be a child of the grid and must survive, as the copies are
    // made from it. Children that aren't reward entries stay too.
    for (engine::Object* old : grid->object()->children())
        if (old != ItemObject->object() && old->get<PrepareBattleObject>()) old->destroy();
    // A gift shares its index with a star, so the second gift is marked as complete once the
    // second star is earned. Loots pass false and are never marked.
    for (int i = 0; i < std::ssize(rewards); ++i)
        AddCopy(*ItemObject, *grid->object())->Setup(rewards[i], areTiedToStars && mapInfo->IsGotStar(i));
    grid->layOutLater();
}

engine::Routine<> QuestPrepareUI::SetupEnemyUI() {
    if (EnemyScrollView) EnemyScrollView->resetPosition();
    co_await engine::endOfFrame();

    // Nothing waits between here and the layout. If two set-ups overlap, the later routine
    // therefore finds and removes all the entries of the earlier one, and the list isn't doubled.
    for (engine::Object* old : std::exchange(enemyList, {}))
        if (old) old->destroy();
    // The grid is preferred if the template has both.
    if (engine::Container* list = EnemyGrid ? EnemyGrid : EnemyTable; list && EnemyObject) {
        AddEnemies(*list->object());
        list->layOut();
    }
    co_await engine::endOfFrame();
    // Once more, now that the entries have given the list its new size.
    if (EnemyScrollView) EnemyScrollView->resetPosition();
}

void QuestPrepareUI::AddEnemies(engine::Object& parent) {
    const bool hasBattles = mapInfo->IsGvGBattle(), hasWaves = mapInfo->IsEnemyWave();
    int sections = 0;
    for (const MapPoint& point : mapInfo->pointObject) {
        // Points without a card ID, with a type below 1, or marked invisible get no entry, and no
        // heading on their account.
        if (point.id < 0 || point._type < 1 || point.isInvisible) continue;
        // A heading is due when the point's battle or wave, counted from 0, has reached the number
        // of headings so far. Battles 0, 0, 1 give "BATTLE 1" before the first point, nothing
        // before the second (1 <= 0 fails) and "BATTLE 2" before the third. This relies on points
        // listed in rising order, without gaps.
        if (battleHintObject &&
            ((hasBattles && sections <= point.battle) || (hasWaves && sections <= point.wave))) {
            engine::Label* heading = AddCopy(*battleHintObject, parent);
            heading->setText(engine::compose("{0} {1}", hasBattles ? "BATTLE" : "WAVE", ++sections));
            // Headings are kept along with the enemies, so that the next set-up removes them too.
            enemyList.emplace_back(heading->object());
        }
        PrepareBattleObject* entry = AddCopy(*EnemyObject, parent);
        entry->Setup(*mapInfo, point, CardData::GetDataInfo(point.id).get(), targetData.get());
        enemyList.emplace_back(entry->object());
    }
}

// -- Switches. A hidden one is loaded too, since all are saved. --

void QuestPrepareUI::LoadToggles() {
    using namespace ClientConfigKey::ForBool;
    OptionalWidgets::Show(autoNextToggle, mapInfo->canAutoNext);
    OptionalWidgets::Show(AutoLoopToggle, mapInfo->IsBossQuest());
    LoadSwitch(autoNextToggle, battle_autoNextQuest);
    LoadSwitch(autoBattleToggle, battle_autoMode);
    LoadSwitch(AutoLoopToggle, battle_loopMode);
    // Showing or hiding a switch above changes the room it takes, so whichever layout the template
    // has is done again.
    for (engine::Container* layout : {AutoGrid.get(), AutoTable.get()})
        if (layout) layout->layOutLater();
}

void QuestPrepareUI::SaveToggles() const {
    using namespace ClientConfigKey::ForBool;
    SaveSwitch(autoNextToggle, battle_autoNextQuest);
    SaveSwitch(autoBattleToggle, battle_autoMode);
    SaveSwitch(AutoLoopToggle, battle_loopMode);
}

// -- Cost and going --

void QuestPrepareUI::UpdateAP() {
    using namespace OptionalWidgets;
    bool hasBenefit = false;
    // GetCost also sets `hasBenefit`, which picks the caption below, so it has to run first.
    const int cost = mapInfo->GetCost(hasBenefit);
    // A free quest shows neither the cost nor the player's points.
    Show(apCost, cost >= 1);
    Show(apNow, cost >= 1);
    const char* key = hasBenefit ? "2_lobby_btSettle_ap_hasBenefit" : "2_lobby_btSettle_ap_normal";
    Write(apCost, engine::compose(Caption::Get(key), cost));
    // Kept for `frame`, which compares it with the current points.
    shownPoints = Preparing::ActionPoints();
    Write(apNow, std::to_string(shownPoints));
    UpdateRestTime();
}

void QuestPrepareUI::RefreshQuotes() {
    // Closes the page if the quest can't be played any more; before Setup there is no quest and
    // nothing happens.
    if (mapInfo) QuestPlays::CanPlay(*mapInfo) ? UpdateAP() : Close();
}

void QuestPrepareUI::UpdateRestTime() {
    DailyLimit::ShowPlaysLeft(QuestPlays::Left(*mapInfo), restTimes);
}

// The team calls this, as arranged in OpenFormation. The role icons are all hidden here, and the
// preview's own frame update shows them again for the present members.
void QuestPrepareUI::UpdateGoBattleState() {
    if (!previewBattleScene) return;
    if (previewBattleScene->teammate) previewBattleScene->teammate->UpdateTeammateCallback();
    previewBattleScene->UpdateRolePlayUI();
    previewBattleScene->InactiveTeammateUI();
}

void QuestPrepareUI::GoBattle() {
    TutorialSystem::Send(TutorialButtonEvent::START_QUEST);
    BattleDataCache::autoContinuousCounter = 0;
    // Has to come before `goCB`, so that the supporter is on record when the caller's action runs.
    RecordSupporter();
    goCB();
}

// A refusal by the server empties the battle record, but not the screen.
void QuestPrepareUI::RecordSupporter() {
    BattleDataCache::supporterUID = UITeamForNormal::ShownSupporter();
}
