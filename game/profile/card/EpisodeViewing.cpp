/*
 * Runs an episode from the click to the offer of the next one. A click sends the report and starts
 * the story side by side; both end in ClickStoryCB_Finished, which acts on the second call and
 * opens the rewards or goes straight to the offer. The offered card leads back to ClickStoryCB, so
 * episodes can be read in a chain. Battles leave this path at once through the fight handler, and
 * unlocking is a separate path that pays with items.
 */
#include "game/profile/card/EpisodeViewing.h"

#include <utility>

#include "game/cards/dialogs/ItemConsumer.h"
#include "game/cards/stories/UIStoryCard.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/RefineData.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/net/apidata/BattleResult.h"
#include "game/profile/card/ShownCard.h"
#include "game/profile/character/CharacterStory.h"
#include "game/profile/rules/EpisodeReport.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/LookUp.h"

// An episode is reported when it starts. Its reward waits for the end of both, story and report.
void EpisodeViewing::ClickStoryCB(Episode episode) {
    // While the last report is still alive, further clicks are dropped, so two episodes can't
    // share the flag and the stored reply.
    if (!report.expired() || !shown.CanGrow()) return;
    HideOffer();
    // The flag is still true after a finished episode. Without this reset the first of the two
    // endings would already count as the second.
    isStoryFinishedOne = false;
    tempSaveBtResult = nullptr;
    if (episode->type == CHAR_EVENT_TYPE::BATTLE) return fight(episode);

    lastViewedStory = episode;
    const engine::Handler<> finished(this, &EpisodeViewing::ClickStoryCB_Finished);
    report =
        EpisodeReport::Send(episode->id, {this, [this](std::shared_ptr<APIData::ExitBattleResult> reply) {
                                              // The reply is stored before the call, since this
                                              // may be the second ending, which reads it at once.
                                              tempSaveBtResult = std::move(reply);
                                              ClickStoryCB_Finished();
                                          }});
    PlayCharacterStory({.name = episode->eventName,
                        .isAdult = episode->isAdult,
                        .outline = episode->GetOutline(),
                        .tags = episode->tag},
                       finished);
}

void EpisodeViewing::ClickStoryCB_Finished() {
    // The first ending finds false, sets true and leaves; the second finds true and goes on,
    // whichever of story and report it is.
    if (!std::exchange(isStoryFinishedOne, true)) return;
    const auto result = std::exchange(tempSaveBtResult, nullptr);
    const std::shared_ptr<BattleResult> rewards = result ? result->finalRewards : nullptr;
    LobbyMode* lobby = LobbyMode::instance();
    shown.RefreshUI();
    if (!lobby || !rewards || !rewards->HasReward()) return ShowCheckAutoReadNextStory();
    lobby->rewards.OpenRewardSettleOrRewardResult("2_lobby_character_story_watched", "", rewards, "", {}, 0,
                                                  {this, &EpisodeViewing::ShowCheckAutoReadNextStory}, {},
                                                  true);
}

void EpisodeViewing::ShowCheckAutoReadNextStory() {
    // The reward screen may have been open in between, so the card on show is compared again with
    // the episode's card.
    if (!shown.CanGrow() || !lastViewedStory || lastViewedStory->cardID != shown.card->id) return;
    // After order 3 this looks for order 4 exactly; a gap in the numbering means no offer.
    const Episode next = LookUp::first(CharEventData::GetDataInfos(shown.card->id),
                                       &CharEventInformation::order, lastViewedStory->order + 1);
    if (!next || !next->CanWatch(*shown.card) || !autoReadNextStoryObject) return;
    autoReadNextStoryObject->setActive(true);
    if (autoReadNextStoryCard)
        autoReadNextStoryCard->Setup(next, shown.card, {this, &EpisodeViewing::ClickStoryCB}, {});
}

void EpisodeViewing::HideOffer() {
    OptionalWidgets::Show(autoReadNextStoryObject, false);
}

// -- Unlocking --

void EpisodeViewing::ClickStoryCB_unlock(Episode episode) {
    if (!shown.CanGrow()) return;
    // The list is copied into the handler, so the materials paid are the ones the dialog showed.
    const std::vector<Stuff> materials = RefineData::GetRefineRequire(episode->refineType_unlock, 0);
    ItemConsumer::OpenItemConsume("2_lobby_itemConsume",
                                  Caption::Get("2_lobby_memoryCard_story_unLock_title"),
                                  {Caption::Get("2_lobby_memoryCard_story_unLock_msg")}, materials,
                                  {this, [this, materials] { UnlockStory(materials); }});
}

void EpisodeViewing::UnlockStory(std::vector<Stuff> materials) {
    // A second confirmation finds the flag already set and leaves. Finally clears it again, so the
    // next unlocking can be sent.
    if (std::exchange(shown.isSendingUseItem, true)) return;
    const auto UnlockStoryCB = [this](const ShownCard::Reply&) {
        shown.RefreshUI();
        UIPopUpNoReply::Quick(Caption::Get("2_lobby_memoryCard_story_unLock_finish"));
    };
    shown.UseItems(std::move(materials),
                   shown.Asking(FailureDialog::Usual("unlockstory"))
                       .Finally([this] { shown.isSendingUseItem = false; })
                       .OnFailure([this](int, const std::string&) { shown.RefreshUI(); })
                       .Merge(UnlockStoryCB));
}
