/*
 * Runs the quest selector as passes that rebuild what is shown. Enabling the screen requests
 * progress; the reply fills openArea and starts ProcessSelectorUI, which shows either the area
 * list or the quests of the chosen area. specifyArea, specifyQuest and isPreSelect carry the
 * choice into a pass, so they must be set before it starts. A pass drops an unavailable choice,
 * reads the outcome of the last battle and only then clears that from the cache.
 */
#include "game/quests/selector/QuestSelector.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/TimedActions.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/quests/rules/QuestChoice.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/video/VideoController.h"
#include "game/shop/cashier/CashierButton.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace {

void Tell(const std::string& titleKey, const std::string& text) {
    UIPopUp_::Open(Caption::Get(titleKey), text, UIPopUp_::Action());
}

// In words, or else by the screen that has a picture for it.
void GiveHintAfterDefeat(const BattleMapInformation& quest) {
    std::string hint = quest.GetStrategyHint();
    // The general caption stands in for a quest without its own hint; the picture screen opens
    // only if both are empty.
    if (hint.empty()) hint = Caption::Get("2_lobby_quest_recover_hintLoseMsg");
    if (!hint.empty()) return Tell("2_lobby_quest_recover_hintLose", hint);
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->OpenUIByConfig("2_lobby_questLoseHint", true);
}

const char* Word(bool value) {
    return value ? "True" : "False";
}

}  // namespace

// -- Life --

void QuestSelector::PresetSelect(int area, int quest) {
    // The remembered quest belongs to one area, so it is dropped when the area changes and kept
    // when the same area is preset again.
    if (area != specifyArea) lastSelectQusetID = -1;
    specifyArea = area;
    specifyQuest = quest;
    isPreSelect = true;
}

void QuestSelector::PresetSelect(AreaCategory category) {
    // A leftover area has to go, because ShowAreas would take that area's category in place of the
    // one preset here.
    PresetSelect(-1, -1);
    specifyCategory = category;
}

void QuestSelector::created() {
    displayType = "BattleArea";
}

void QuestSelector::enabled() {
    UIViewFlow::enabled();
    // The flag is used up by one reopening, which keeps the screen as it was; the next enabling
    // requests progress again.
    if (std::exchange(isReOpen, false)) return;
    if (!areaScrollView) return Close();
    LeaveHub(ProjectConfig::MUSIC_QUEST_SELECT);
    RequestProgress();
}

void QuestSelector::disabled() {
    // On the way into a battle the quest stays set, because ReturnToQuest later compares it with
    // the last battle.
    if (BattleDataCache::isEnteringBattle) return;
    specifyQuest = -1;
    Run(MiscUtilities::DelayedFrameLambda0Arg(VideoController::Close));
}

void QuestSelector::Close() {
    PopUI(this);
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->ReplayBGM();
    object()->setActive(false);
}

// Reverses LeaveHub: the character card and the lobby's widgets come back, which Close does not do
// itself.
void QuestSelector::Close_ForUI() {
    PopUI(this);
    CharacterCardCG::OpenActive();
    if (LobbyMode* lobby = LobbyMode::instance()) {
        lobby->SwitchLobbyUI(true);
        lobby->BackToLobby(-1);
    }
    object()->setActive(false);
}

void QuestSelector::Run(engine::Routine<> routine) {
    CoRoutineHub::GetInstance()->start(std::move(routine));
}

void QuestSelector::LeaveHub(const std::string& track) {
    music = track;
    MusicManager::play(music, 1, 1);
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->SwitchLobbyUI(false);
    CharacterCardCG::CloseActive();
}

// -- Progress --

void QuestSelector::RequestProgress() {
    // Both kinds of failure show the same text, but OK leaves the screen only after a lost
    // request.
    const FailureDialog failure{.lost = "2_lobby_quest_getProgress",
                                .refused = "2_lobby_quest_getProgress",
                                .ok = {this, &QuestSelector::Close_ForUI},
                                .okActs = FailureDialog::When::Lost};
    ServerAPI::GetAreaListAndProgress(
        Request(this, failure)
            .WithoutLobbyDuties()
            .MergeAndRead<APIData::AreaListAndProgress>({this, &QuestSelector::GetProgressCB}));
}

void QuestSelector::GetProgressCB(APIData::AreaListAndProgress& reply) {
    // If either part is missing, nothing is stored and no pass starts, so the old progress and
    // area list stay together.
    if (!reply.progress || !reply.openArea)
        return Tell("uipop_system", Caption::Get("2_lobby_quest_getProgress"));
    ClientData::instance().myQuestProgress = std::move(*reply.progress);
    // The reply moves into openArea and is copied from there to ClientData. This must precede the
    // pass, which checks areas against openArea.
    ClientData::instance().myOpenArea = openArea = std::move(*reply.openArea);
    Run(ProcessSelectorUI());
}

// -- The pass --

engine::Routine<> QuestSelector::ProcessSelectorUI() {
    // Covers the screen until reset() below, or until the routine ends on the early return.
    Hold overlay = UILoading::Open();
    // While this is set, SortNFilterCB_area returns at once, so a change of tab cannot start a
    // second pass inside this one.
    isProcessingSelector = true;
    DropUnavailablePreset();
    // Area 3 with quest 5 preset goes to the quests. Area 3 with quest -1 shows the area list with
    // area 3 marked.
    if (specifyArea == -1 || specifyQuest == -1 || !isPreSelect) {
        co_await ShowAreas();
    } else if (!co_await ReturnToQuest()) {
        // The flag must be lowered on this way out too, or sorting and filtering would stay
        // ignored when the screen is next used.
        isProcessingSelector = false;
        co_return Close_ForUI();
    }

    co_await engine::nextFrame();
    overlay.reset();
    isPreSelect = false;
    // Comes after ReturnToQuest has read the last battle; a later pass then no longer takes the
    // quest for one just played.
    BattleDataCache::ClearLastCache();
    co_await engine::nextFrame();
    isProcessingSelector = false;
}

void QuestSelector::DropUnavailablePreset() {
    // Taken before any return, so that entering an area affects just the pass it started.
    const bool isEntering = std::exchange(isEnteringArea, false);
    if (specifyArea == -1) return;
    // The area must be available by its own data and also be in the server's list. Otherwise both
    // choices go, and ShowAreas picks a default.
    if (!BattleAreaData::IsAvailableArea(specifyArea) || !isAmong(specifyArea, openArea)) {
        specifyArea = specifyQuest = -1;
        return;
    }
    // No quest needs no check. A chosen one needs a row, and must be available unless the area is
    // just being entered.
    if (specifyQuest == -1 || (BattleMapData::GetDataInfo(specifyArea, specifyQuest) &&
                               (isEntering || BattleMapData::IsAvailableQuest(specifyArea, specifyQuest))))
        return;
    // Only quest 0, an area entered without quests, is reported to the player; other quests are
    // dropped silently. The area stays, so the area list marks it.
    if (std::exchange(specifyQuest, -1) == 0)
        Tell("2_lobby_quest_noQuestData_title", Caption::Get("2_lobby_quest_noQuestData_msg"));
}

// Into the area's quests, and on from the one that was just played. False if that one has no row any more.
engine::Routine<bool> QuestSelector::ReturnToQuest() {
    using enum QuestChoice::Aftermath;
    // Holds the row of the quest that was played, since specifyArea may move on to the next area
    // below.
    const BattleMapData::Quest quest = BattleMapData::GetDataInfo(specifyArea, specifyQuest);
    if (!quest) {
        engine::logWarning(
            engine::compose("原關卡資料已消失!? 區域/關卡：{0}, {1}", specifyArea, specifyQuest));
        co_return false;
    }
    // A quest that was merely chosen, not just fought, gives Nothing and leads to the plain quest
    // list.
    const auto aftermath =
        BattleDataCache::IsLastBattle(specifyArea, specifyQuest)
            ? QuestChoice::AfterPlaying(*quest, BattleDataCache::alreadyPassedBattleBeforEnter)
            : Nothing;
    // Changed before the tabs are updated, so that they show the next area's category and the pass
    // started by BackArea marks that area.
    if (aftermath == NextArea) specifyArea = quest->nextArea;
    UpdateTabBySpecifyArea();

    const bool isQuestLast = aftermath == NextArea || aftermath == CategoryEnds;
    engine::logInfo(engine::compose("isQuestLast : {0}", Word(isQuestLast)));
    if (isQuestLast) {
        BackArea();
        engine::logInfo(engine::compose("isCatagoryLast : {0}", Word(aftermath == CategoryEnds)));
        // Here nextArea names the closing text rather than an area to open: a value of 7 would
        // read the caption "storyEnd_7".
        if (aftermath == CategoryEnds)
            Tell("uipop_Story", Caption::Get("storyEnd_" + std::to_string(quest->nextArea)));
        co_return true;
    }

    SwitchTab(true);
    co_await SetupQuestList();
    // A quest just fought is selected again. A pure story, or a visit without a battle, stops at
    // the list.
    if (aftermath != Nothing && !quest->isPureStory) SelectQuest(quest->areaID, quest->questID);
    if (aftermath == Lost) GiveHintAfterDefeat(*quest);  // above the preparation
    RefreshAreaUI(BattleAreaData::GetDataInfo(specifyArea).get());
    co_return true;
}

engine::Routine<> QuestSelector::ShowAreas() {
    // Comes before activeTab is read below, where the bar's own tab can decide the category.
    if (areaUItab) areaUItab->Initialize(displayType, {this, &QuestSelector::SortNFilterCB_area});
    // The preset category serves one pass. With a tab bar, the area's own category overrides it;
    // if neither gives one, the active tab decides, or EVENT without a bar.
    AreaCategory category = std::exchange(specifyCategory, AreaCategory::NONE);
    if (const auto area = BattleAreaData::GetDataInfo(specifyArea); area && areaUItab)
        category = area->category;
    if (category == AreaCategory::NONE)
        category = areaUItab ? BattleAreaInformation::GetCategory(areaUItab->activeTab) : AreaCategory::EVENT;

    const bool isSet = specifyArea != -1;
    if (!isSet) specifyArea = QuestChoice::DefaultArea(category, openArea);
    engine::logInfo((isSet ? "已指定要開啟的區域, 指定區域是:" : "還未指定要開啟的區域, 指定一個:") +
                    std::to_string(specifyArea));
    ShowTab(areaUItab, BattleAreaInformation::GetCategory(category));
    SwitchTab(false);
    co_await SetupAreaList(category);

    // No default area was found either, so there is nothing to mark.
    if (specifyArea == -1) co_return;
    engine::logInfo("SelectArea:" + std::to_string(specifyArea));
    // SelectArea enters an area that equals specifyArea. With area 12, the exchange leaves -1
    // behind, so 12 counts as new and is only marked; `false` keeps it from being entered
    // directly.
    SelectArea(std::exchange(specifyArea, -1), false);
}

// -- What is shown --

void QuestSelector::UpdateTabBySpecifyArea() {
    const auto area = BattleAreaData::GetDataInfo(specifyArea);
    if (!area) return;
    ShowTab(areaUItab, BattleAreaInformation::GetCategory(area->category));
    ShowQuestTabOf(specifyQuest);
}

void QuestSelector::ShowTab(UITab* bar, const std::string& key) {
    // The key is stored in any case, but the bar is redrawn only if it differs from the old one.
    if (bar && std::exchange(bar->activeTab, key) != key) bar->RefreshTabSelection();
}

void QuestSelector::SwitchTab(bool goQuest) {
    using namespace OptionalWidgets;
    for (engine::Object* ofAreas : {enterArea.get(), infoRoot.get(), backMenuBtn.get(), mopupBtn.get()})
        Show(ofAreas, !goQuest);
    Show(areaScrollView, !goQuest);
    Show(areaUItab, !goQuest);
    Show(backAreaBtn, goQuest);
    Show(questScrollView, goQuest);
    Show(questUItab, goQuest);
    if (!goQuest) ShowOffers(nullptr);
}

engine::Object* QuestSelector::ShowScreen(const std::string& bundle, const std::string& asset, bool isVideo) {
    // A running video ends first, whatever is shown next. A new video hides the loaded screens and
    // returns nullptr, so that result does not mean failure.
    VideoController::Close();
    if (!isVideo) return screens.Show(bundle, asset, prefabRoot);
    screens.HideAll();
    VideoController::Open(bundle, asset);
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->SetRefreshTeaammate();
    return nullptr;
}

void QuestSelector::ShowEmptyScreen() {
    ShowScreen(ConfigStringData::GetConfig("2_lobby_questEmpty_uiBundle"),
               ConfigStringData::GetConfig("2_lobby_questEmpty_uiAsset"));
}
