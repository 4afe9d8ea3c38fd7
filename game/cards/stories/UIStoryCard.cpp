/*
 * Fills a row with one episode, returns whether something waits there for the player, and decides
 * what a tap does. Setup works out canWatch before anything is drawn, because the lock, the result
 * and WatchStory all rest on it. The tags are set before the lock, whose cover depends on them,
 * and the reward before the remaining plays, which give way to it.
 */
#include "game/cards/stories/UIStoryCard.h"

#include "engine/base/Text.h"
#include "engine/widgets/Picture.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIStuff.h"
#include "game/ui/cards/UITag.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace {

// The result ends a caption key, as in "2_lobby_character_story_gossip". The order of the tests
// matters: an adult episode with "gossip" in its name is still "isAdult", and a gossip of type
// STORY is not "normal". A type with the value 4 that matches no test gives "hintType4".
std::string KindOf(const CharEventInformation& episode) {
    if (episode.isAdult == EVENT_TYPE::ADULT) return "isAdult";
    if (episode.eventName.find("gossip") != std::string::npos) return "gossip";
    if (episode.type == CHAR_EVENT_TYPE::STORY) return "normal";
    return "hintType" + std::to_string(static_cast<int>(episode.type));
}

bool IsReadyToRareUp(const Card& card) {
    const ClientData& player = ClientData::instance();
    const Row<CardInformation> row = CardData::GetDataInfo(card.id);
    const auto materials = row ? row->GetRareUpRequire(card.rare) : std::nullopt;
    const auto isHeld = [&](const Stuff& material) {
        return player.IsItemEnough(material.id, material.amount);
    };
    // The check for an empty list is needed because all_of is true for one, which would make a
    // card without listed materials look ready.
    return materials && !materials->empty() && std::ranges::all_of(*materials, isHeld) &&
           player.CanRareUpCard(card);
}

}  // namespace

bool UIStoryCard::Setup(Row<CharEventInformation> episode, std::shared_ptr<Card> ofCard,
                        ClickCallback onWatch, ClickCallback onUnlock, bool isNotOwned) {
    info = std::move(episode);
    card = std::move(ofCard);
    cb = std::move(onWatch);
    unlockCB = std::move(onUnlock);
    notOwn = isNotOwned;
    canWatch = !notOwn && card && info->CanWatch(*card);

    if (hint) hint->setText(Caption::Get("2_lobby_character_story_" + KindOf(*info)));
    OptionalWidgets::Write(title, info->GetTitle());
    ShowPreview();
    ShowLock(ShowTags());
    const auto mapInfo = BattleMapData::GetDataInfo(info->cardID, info->id);
    const bool hasReward = ShowReward(mapInfo.get());
    const int restTimes = ShowRestTimes(hasReward ? nullptr : mapInfo.get());
    // A reward counts only if the episode can be watched, while a possible rare-up or plays left
    // count even when it is locked.
    return (canWatch && hasReward) || (card && IsReadyToRareUp(*card)) || restTimes > 0;
}

// That of the first time.
bool UIStoryCard::ShowReward(const BattleMapInformation* mapInfo) {
    const ClientData& player = ClientData::instance();
    Stuff gift;
    // The two kinds of episode are looked up differently: a battle is passed under its card and
    // episode IDs and takes its gift from the map row, any other is passed under its own ID with 0
    // and brings its own reward.
    if (info->type != CHAR_EVENT_TYPE::BATTLE) {
        if (!player.IsPassedBattle(info->id, 0)) gift = {info->rewardID, info->rewardAmount};
    } else if (mapInfo && !player.IsPassedBattle(info->cardID, info->id)) {
        gift = {mapInfo->id_gift1, mapInfo->amount_gift1};
    }
    const bool isShown = reward && gift.id > 0;
    if (isShown) reward->Setup(gift);
    OptionalWidgets::Show(reward, isShown);
    return isShown;
}

int UIStoryCard::ShowRestTimes(const BattleMapInformation* mapInfo) {
    const bool isShown = restTimesLabel && mapInfo && mapInfo->HasDailyLimit(true);
    OptionalWidgets::Show(restTimesLabel, isShown);
    if (!isShown) return 0;
    // A limit of 3 with 1 logged play leaves 2, which also makes Setup return true.
    const int rest = mapInfo->GetPlayLogLimit() - ClientData::instance().GetPlayLogCount(mapInfo->playLogKey);
    restTimesLabel->setText(engine::compose(Caption::Get("2_lobby_btSettle_restQuestTimes"), rest));
    return rest;
}

bool UIStoryCard::ShowTags() {
    const bool isAdultContentOn = ClientData::instance().clientInfo && ProjectConfig::isAdult;
    const Rows<TagInformation> tags =
        isAdultContentOn ? TagData::GetVisibleDataInfos(info->tag) : Rows<TagInformation>();
    if (uiTag) uiTag->Setup(tags);
    return !tags.empty();
}

void UIStoryCard::ShowPreview() {
    if (!preview) return;
    const bool hasOwn = !info->previewBundle.empty() && !info->previewAsset.empty() &&
                        (info->isAdult != EVENT_TYPE::ADULT || ProjectConfig::isAdult);
    const auto own = hasOwn ? FileManager::LoadTexture(info->previewBundle, info->previewAsset) : nullptr;
    // The stock picture also steps in when the episode's own one fails to load.
    preview->setTexture(own ? own : FileManager::LoadTexture("eventpreview", "0000"));
    if (previewMakePixelPerfect) preview->sizeToPicture();
}

// The tags stay readable below the lock.
void UIStoryCard::ShowLock(bool hasTags) {
    // The anchor is set on every call, so a row that is set up again for an episode without tags
    // gets its full cover back.
    if (auto* cover = invalidHint ? invalidHint->get<engine::Widget>() : nullptr) {
        engine::Anchors anchors = cover->anchors();
        anchors.bottom.target = hasTags && invalidBottomAnchor ? invalidBottomAnchor.get() : object();
        cover->setAnchors(anchors);
    }
    OptionalWidgets::Show(invalidHint, !canWatch);
    OptionalWidgets::Show(invalidHintLabel, !canWatch);
    if (!canWatch)
        OptionalWidgets::Write(invalidHintLabel,
                               Caption::Get("2_lobby_character_story_cantWatch") + Conditions());
}

// Without a card, the episode's own cardID finds the character row, so the conditions can still be
// named.
std::string UIStoryCard::Conditions() const {
    const Row<CardInformation> row = CardData::GetDataInfo(card ? card->id : info->cardID);
    return row ? info->GetCannotWatchCondition(*row, card.get(), notOwn) : "";
}

void UIStoryCard::WatchStory() {
    if (!info) return;
    if (canWatch) return cb(info);
    // Payment comes before the explanation: an episode that has to be bought and is not paid for
    // goes to unlockCB, even if other conditions are unmet too. With no card it counts as unpaid.
    if (info->refineType_unlock >= 1 && !(card && info->IsPaid(*card))) return unlockCB(info);
    if (!card) return engine::logWarning("No card data, cannot check detail condition.");
    UIPopUp_::Open(Caption::Get("2_lobby_character_story_cantWatch_title"),
                   engine::compose(Caption::Get("2_lobby_character_story_cantWatch_msg"), Conditions()),
                   UIPopUp_::Action());
}
