// From a campaign's screen into a battle or a mop-up, on the map that the server sets up.
#include "game/events/campaign/UICampaignInfo.h"

#include "game/battle/core/BattleDataCache.h"
#include "game/events/EventScreens.h"
#include "game/masterdata/language/Caption.h"
#include "game/quests/prepare/QuestPrepareUIForNormal.h"
#include "game/quests/rules/QuestPlays.h"
#include "game/quests/selector/QuestSelector.h"
#include "game/ui/screens/UIPopUp_.h"

Request UICampaignInfo::EntryRequest(const std::string& failedKey) {
    isEnteringBattle = true;
    Request request(this, EventScreens::Failure(failedKey));
    // Clears the flag when the request is over, so that the player can try again after a failure
    // too.
    request.Finally([this] { isEnteringBattle = false; });
    return request;
}

void UICampaignInfo::EnterPVE(int questID) {
    // The campaign's ID goes into the request, so nothing is sent before a campaign is known.
    if (isEnteringBattle || !campaignInfo) return;
    ServerAPI::EnterPVE(
        displayType, campaignInfo->id, questID, false,
        EntryRequest("2a_pve_EnterPVE_failed").MergeAndRead<StageReply>({this, &UICampaignInfo::EnterPVECB}));
}

void UICampaignInfo::EnterPVECB(StageReply& reply) {
    const ServerMap::Reply map = reply.Map();
    // The player may have left while the request was running. Because the active check comes
    // first, a late answer neither applies its map nor changes `stage`.
    if (!isActive() || !TakeStage(map, ServerMap::ApplyNamedQuest(map))) return;
    auto* page = EventScreens::Fetch<QuestPrepareUI>("2a_pve_questPrepare", "_" + displayType);
    if (!page) return;

    preparation = page;
    // Closing this page is to run no handler, so one it may carry is dropped.
    page->closeCB = nullptr;
    // Only the normal preparation page offers mopping up and continuous battles. Other kinds just
    // get the start handler below.
    if (auto* normal = dynamic_cast<QuestPrepareUIForNormal*>(page)) {
        normal->mopUpCB = {this, &UICampaignInfo::AskMopUp};
        normal->autoContinuousCB = {this, [this](int battles) {
                                        // The count is set before the battle starts, as
                                        // PrepareBattleOkCB itself does not pass it on.
                                        BattleDataCache::autoContinuousCounter = battles;
                                        PrepareBattleOkCB();
                                    }};
    }
    // The formation opens only if the page accepts the quest that TakeStage has just stored.
    if (page->Setup(stage.quest, {this, &UICampaignInfo::PrepareBattleOkCB}, nullptr, myRanking))
        page->OpenFormation(displayType);
}

bool UICampaignInfo::TakeStage(const ServerMap::Reply& map, const ServerMap& applied,
                               const std::string& enemyUID) {
    if (!applied.quest) {
        // Nothing of an earlier battle's setting is left behind when this map is refused.
        BattleDataCache::ClearSetting();
        ServerAPI::ShowSystemMessage(applied.failure, {});
        return false;
    }
    // Stored before the next line, because BattleOnStage reads it.
    stage = {map, applied.quest, enemyUID};
    BattleDataCache::Start(BattleOnStage());
    return true;
}

// Needs a quest in `stage`. The type is left out here and added by PrepareBattleOkCB.
BattleStart UICampaignInfo::BattleOnStage() const {
    return {.areaID = stage.quest->areaID,
            .questID = stage.quest->questID,
            .enemyUID = stage.enemyUID,
            .overwriteRes = stage.map};
}

void UICampaignInfo::PrepareBattleOkCB() {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby || !stage.quest) return;
    BattleStart battle = BattleOnStage();
    battle.type = displayType;
    lobby->questEntry.EnterBattleInit(std::move(battle));
}

// -- Mopping up --

void UICampaignInfo::AskMopUp(const BattleMapData::Quest& quest, int count, const Action& endCB) {
    // The quest is captured by value, since the reference passed in may be gone by the time the
    // mop-up ends. The page's own handler runs before the screen asks for new data.
    const Action after(this, [this, quest, endCB] {
        endCB();
        AfterMopUp(quest);
    });
    // With a ranking, its type chooses the text and its highest point is filled in, so a best of
    // 1200 passes 1200. Without one, the screen's key and 0 are used.
    const std::string question =
        Caption::Get("2a_campaign_mopup_message_" + (myRanking ? myRanking->type : displayType),
                     myRanking ? myRanking->highestPoint : 0);
    UIPopUp_::Open(
        Caption::Get("uipop_system"), question,
        [quest, count, after] { QuestSelector::MopUpCB({{quest, count}}, quest->teamType(), after); },
        UIPopUp_::Action());
}

// The server sets no quest up whose plays are used up.
void UICampaignInfo::AfterMopUp(const BattleMapData::Quest& quest) {
    // The old `campaignInfo` stays until the answer comes, so EnterPVE can still read its ID.
    // Entering again makes the server set up a new stage for the next try.
    UpdateCampaign();
    if (QuestPlays::CanPlay(*quest))
        EnterPVE(quest->questID);
    else if (preparation)
        preparation->Close();
    // Called whether or not plays are left, so the host's list of quests is refreshed either way.
    moppedUpCB();
}
