/*
 * Lists a card's episodes and lets the player watch, fight or unlock them. A watched episode runs
 * beside its report to the server; both ends meet in ClickStoryCB_Finished, which shows the
 * rewards and then offers the next episode, whose click starts the same path again. Battles leave
 * the profile and come back through ReOpenProfileByRecord. Unlocking asks for the cost and spends
 * it through UseItems, guarded by the isSendingUseItem flag.
 */
#include "game/profile/card/CharaProfile.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/cards/dialogs/ItemConsumer.h"
#include "game/cards/stories/UIStoryCard.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/RefineData.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/net/apidata/BattleResult.h"
#include "game/profile/character/CharacterStory.h"
#include "game/profile/rules/EpisodeReport.h"
#include "game/quests/selector/QuestSelector.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/LookUp.h"

// The card's episodes: watching, fighting and unlocking them.

ScrollTarget CharaProfile::PlaceForLists() const {
    // Lists keep their place while the same card is refreshed and go to the start for another card
    // or one without an AssetID.
    return AssetID.empty() || AssetID != lastSelectAsset ? ScrollTarget::Start : ScrollTarget::Stay;
}

engine::Routine<> CharaProfile::UpdateStoryList() {
    OptionalWidgets::Show(kizuna_storyUnavailableHint, isPreparingBattle);
    OptionalWidgets::Show(kizunaBtn, true);
    return ListEpisodes(CharEventData::GetDataInfos(*card), [this](UIStoryCard& row, const Episode& episode) {
        return row.Setup(episode, card, {this, &CharaProfile::ClickStoryCB},
                         {this, &CharaProfile::ClickStoryCB_unlock});
    });
}

// Both parameters are taken by value because the routine outlives the caller's temporaries:
// UpdateStoryList returns it before it has finished.
engine::Routine<> CharaProfile::ListEpisodes(Rows<CharEventInformation> episodes,
                                             std::function<bool(UIStoryCard&, const Episode&)> setup) {
    bool deservesHint = false;
    const auto fill = [&](int, const Episode& episode, auto* row, bool& res) {
        auto* widget = row->object()->template get<UIStoryCard>();
        res = widget != nullptr;
        if (!widget) {
            row->object()->setActive(false);
            return engine::logWarning("Didn't attach UIStoryCard script. (" + episode->eventName + ")");
        }
        // One row that asks for the hint is enough, and the answer gathers over both lists. The
        // hint is therefore set at the very end.
        deservesHint |= setup(*widget, episode);
        // The name carries the sort order: order 7 with id 42 becomes "007_42", and the lists sort
        // by the number in the name.
        row->SetupUID(engine::compose("{0:000}_{1}", episode->order, episode->id));
    };
    if (storyScrollView || storyUITable) OptionalWidgets::Enable(kizunaBtn, !episodes.empty());
    OptionalWidgets::Show(storyScrollView, !episodes.empty());
    if (storyScrollView) {
        storyScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
        co_await storyScrollView->ShowList(episodes, fill, {}, PlaceForLists());
    }
    if (storyUITable) {
        storyUITable->SetSort(BaseScrollView::SortByNumericNameAscending);
        co_await storyUITable->ShowListWithInfo(episodes, fill);
    }
    // Noted just when the list is really visible, so a card whose list was filled while hidden
    // still begins at the start when it is opened.
    if (storyScrollView && storyScrollView->isActive()) lastSelectAsset = AssetID;
    OptionalWidgets::Show(hint_story, deservesHint);
}

// An episode is reported when it starts. Its reward waits for the end of both, story and report.
void CharaProfile::ClickStoryCB(Episode episode) {
    // While a report is still under way, further clicks are ignored, since two episodes would
    // share the fields reset below.
    if (!report.expired() || !CanGrow()) return;
    OptionalWidgets::Show(autoReadNextStoryObject, false);
    isStoryFinishedOne = false;
    tempSaveBtResult = nullptr;
    // Battles leave here, before anything is reported or remembered for the next episode.
    if (episode->type == CHAR_EVENT_TYPE::BATTLE) return EnterBattleEpisode(episode);

    lastViewedStory = episode;
    const Action finished(this, &CharaProfile::ClickStoryCB_Finished);
    report =
        EpisodeReport::Send(episode->id, {this, [this](std::shared_ptr<APIData::ExitBattleResult> reply) {
                                              // The result is stored before the call, because this
                                              // may be the second of the two ends and the rewards
                                              // are then read at once.
                                              tempSaveBtResult = std::move(reply);
                                              ClickStoryCB_Finished();
                                          }});
    PlayCharacterStory({.name = episode->eventName,
                        .isAdult = episode->isAdult,
                        .outline = episode->GetOutline(),
                        .tags = episode->tag},
                       finished);
}

void CharaProfile::EnterBattleEpisode(const Episode& episode) {
    // The card and its list are recorded before Close, so the record does not depend on what
    // closing leaves in these members.
    record_assetID = AssetID;
    BattleDataCache::cardList = record_assetidList = assetidList;
    Close();
    const Action comeBack(this, &CharaProfile::ReOpenProfileByRecord);
    const Action enter(this, [this, episode, comeBack] {
        if (LobbyMode* lobby = LobbyMode::instance())
            lobby->questEntry.EnterBattleInit(episode->cardID, episode->id, episodeQuestType, {}, comeBack);
    });
    // The same way back serves every outcome but entering, and it is also handed to the battle for
    // its end.
    QuestSelector::ForceIntoQuest(episode->cardID, episode->id, comeBack, comeBack, enter, comeBack,
                                  episodeQuestType);
}

void CharaProfile::ClickStoryCB_Finished() {
    // Runs twice for each watched episode. The first call, from story or report, finds false, sets
    // the flag and leaves; the second finds true and goes on.
    if (!std::exchange(isStoryFinishedOne, true)) return;
    // Taking the result out of the member keeps its rewards from being shown a second time. It may
    // be null.
    const auto result = std::exchange(tempSaveBtResult, nullptr);
    const std::shared_ptr<BattleResult> rewards = result ? result->finalRewards : nullptr;
    LobbyMode* lobby = LobbyMode::instance();
    RefreshUI();
    if (!lobby || !rewards || !rewards->HasReward()) return ShowCheckAutoReadNextStory();
    // The offer of the next episode waits until the reward screen is done; without rewards it
    // comes at once.
    lobby->rewards.OpenRewardSettleOrRewardResult("2_lobby_character_story_watched", "", rewards, "", {}, 0,
                                                  {this, &CharaProfile::ShowCheckAutoReadNextStory}, {},
                                                  true);
}

void CharaProfile::ShowCheckAutoReadNextStory() {
    // The player may have turned to another card in the meantime, and then no episode of the old
    // one is offered.
    if (!CanGrow() || !lastViewedStory || lastViewedStory->cardID != card->id) return;
    // Looks for exactly the following number: after order 3 it is 4, and a gap in the numbering
    // ends the chain.
    const Episode next = LookUp::first(CharEventData::GetDataInfos(card->id), &CharEventInformation::order,
                                       lastViewedStory->order + 1);
    if (!next || !next->CanWatch(*card) || !autoReadNextStoryObject) return;
    autoReadNextStoryObject->setActive(true);
    if (autoReadNextStoryCard)
        autoReadNextStoryCard->Setup(next, card, {this, &CharaProfile::ClickStoryCB}, {});
}

// -- Unlocking --

void CharaProfile::ClickStoryCB_unlock(Episode episode) {
    const Row<RefineInformation> price = RefineData::GetDataInfo(episode->refineType_unlock, 0, true);
    // Without a price row there is nothing to ask for, and the click has no effect.
    if (!price || !CanGrow()) return;
    const std::vector<Stuff> materials = price->GetAllRequire();
    ItemConsumer::OpenItemConsume("2_lobby_itemConsume",
                                  Caption::Get("2_lobby_memoryCard_story_unLock_title"),
                                  {Caption::Get("2_lobby_memoryCard_story_unLock_msg")}, materials,
                                  {this, [this, materials] { UnlockStory(materials); }});
}

void CharaProfile::UnlockStory(std::vector<Stuff> materials) {
    // The flag is shared with the gifts of the bond, so neither can be sent while the other is
    // pending.
    if (std::exchange(isSendingUseItem, true)) return;
    const auto UnlockStoryCB = [this](const Reply&) {
        RefreshUI();
        UIPopUpNoReply::Quick(Caption::Get("2_lobby_memoryCard_story_unLock_finish"));
    };
    UseItems(std::move(materials), Request(this, ClosingIfLost(FailureDialog::Usual("unlockstory")))
                                       .Finally([this] { isSendingUseItem = false; })
                                       .OnFailure([this](int, const std::string&) { RefreshUI(); })
                                       .Merge(UnlockStoryCB));
}
