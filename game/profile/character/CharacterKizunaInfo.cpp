/*
 * Extends the card profile with what belongs to a character as a whole. CardsOfCharacter picks the
 * player's cards of that character, and the expedition and gossip lists are both built from it
 * through ListCards. A tap on a gossip tile marks it and opens the gossip page for its card;
 * lastSelectedGossipEventCard remembers the tile so that the mark can be taken off again. The
 * nickname goes from UpdateKizunaValue, which unlocks the button, through the input of SetNickName
 * to SendNickName, and the screen is redrawn after the server's reply.
 */
#include "game/profile/character/CharacterKizunaInfo.h"

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/cards/tiles/UICard.h"
#include "game/expedition/errands/UIExpeditionEventCard.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/cards/CharGossipData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/records/Card.h"
#include "game/net/ServerAPI.h"
#include "game/net/apidata/UserInfoPrivate.h"
#include "game/profile/character/CharaGossip.h"
#include "game/profile/character/CharacterStory.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/BaseScrollViewObject.h"
#include "game/ui/screens/FailureDialog.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

void CharacterKizunaInfo::Close() {
    CancelSelectGossipEventCard();
    CharaProfile::Close();
}

// An origin card never grows: the player's furthest card of that character has earned the story.
void CharacterKizunaInfo::UpdateBaseInfo(const CharBaseInformation* charInfo) {
    // The shown card is added to the owned ones, so the list can't be empty and the result of
    // max_element can be dereferenced.
    Cards cards = CardsOfCharacter([](const CardInformation& row) { return row.cardType == 0; });
    cards.push_back(card);
    // The pair compares limit breaks first and stars second: limit 3 with 1 star beats limit 2
    // with 5 stars. On a tie the earlier card wins, so an owned card goes before the shown one.
    const auto furthest = std::ranges::max_element(
        cards, {}, [](const std::shared_ptr<Card>& one) { return std::pair(one->limit, one->rare); });
    person.ShowStory(*cardInfo, charInfo, **furthest);
}

// The lists are filled one after the other: each routine has to finish before the next one starts.
engine::Routine<> CharacterKizunaInfo::UpdateStoryList() {
    co_await CharaProfile::UpdateStoryList();
    co_await UpdateExpeditionEventList();
    co_await UpdateGossipEventList();
}

// Compares originIDBind with the id of the shown card, so it finds the character's cards only
// while that card is the origin card. Owned cards without a master data row are left out before
// isWanted is asked.
CharacterKizunaInfo::Cards CharacterKizunaInfo::CardsOfCharacter(
    const std::function<bool(const CardInformation&)>& isWanted) const {
    return LookUp::all(ClientData::instance().myCards, [&](const std::shared_ptr<Card>& owned) {
        const Row<CardInformation> row = CardData::GetDataInfo(owned->id);
        return row && row->originIDBind == card->id && isWanted(*row);
    });
}

// Not a coroutine itself: hiding and sorting happen at the call, and the caller awaits the routine
// that ShowList returns. Whether there are cards must be read before they are moved into it.
engine::Routine<> CharacterKizunaInfo::ListCards(BaseScrollView& list, Cards cards,
                                                 BaseScrollView::SetupFunction<std::shared_ptr<Card>> setup) {
    list.object()->setActive(!cards.empty());
    list.SetSort(BaseScrollView::SortByNumericNameAscending);
    return list.ShowList(std::move(cards), std::move(setup), {}, episodes.PlaceForLists());
}

engine::Routine<> CharacterKizunaInfo::UpdateExpeditionEventList() {
    if (!expeditionEventScrollView) co_return;
    // A card needs both a start and an end story to be listed; one of the two isn't enough.
    const auto hasStories = [](const CardInformation& row) {
        return !row.expeditionEventStart.empty() && !row.expeditionEventEnd.empty();
    };
    const auto setup = [](int, const std::shared_ptr<Card>& owned, BaseScrollViewObject* row, bool& res) {
        auto* widget = row->object()->get<UIExpeditionEventCard>();
        res = widget != nullptr;
        if (!widget) return engine::logWarning("Didn't attach UIExpeditionEventCard script.");
        const Row<CardInformation> info = CardData::GetDataInfo(owned->id);
        widget->Setup(owned, *info, [](const std::string& name) { PlayCharacterStory({name}); });
        // The order comes first, padded to three digits, and the id tells cards of equal order
        // apart: order 7 and id 1203 give 007_1203.
        row->SetupUID(engine::compose("{0:000}_{1}", info->order, info->id));
    };
    co_await ListCards(*expeditionEventScrollView, CardsOfCharacter(hasStories), setup);
}

// -- Gossip --

engine::Routine<> CharacterKizunaInfo::UpdateGossipEventList() {
    if (!gossipEventCardScrollView) co_return;
    const auto hasGossip = [](const CardInformation& row) {
        return !CharGossipData::GetDataInfos(row.id).empty();
    };
    const auto setup = [this](int index, const std::shared_ptr<Card>& owned, BaseScrollViewObject* row,
                              bool& res) {
        auto* tile = row->object()->get<UICard>();
        // Without a UICard on the row, Setup is skipped and res is false; otherwise res is
        // whatever the tile's Setup answers.
        res = tile && tile->Setup(index, owned, {this, &CharacterKizunaInfo::ClickGossipEventCardCB});
    };
    co_await ListCards(*gossipEventCardScrollView, CardsOfCharacter(hasGossip), setup);
}

void CharacterKizunaInfo::ClickGossipEventCardCB(UITemplateCard* widget, std::shared_ptr<Asset>) {
    if (!charaGossip) return;
    // The old mark goes off before the new one goes on. In the opposite order, a second tap on the
    // same tile would leave it unmarked.
    if (lastSelectedGossipEventCard) lastSelectedGossipEventCard->SetSelector(false);
    lastSelectedGossipEventCard = widget;
    widget->SetSelector(true);
    charaGossip->Setup(true, widget->thisCard);
}

void CharacterKizunaInfo::CancelSelectGossipEventCard() {
    // The field is emptied in the same step that reads it, so a second call finds no tile and
    // merely hides the page again. Close relies on this, as the selection may have been cancelled
    // before.
    if (UITemplateCard* selected = std::exchange(lastSelectedGossipEventCard, nullptr))
        selected->SetSelector(false);
    OptionalWidgets::Show(charaGossip, false);
}

// -- The nickname --

void CharacterKizunaInfo::UpdateKizunaValue() {
    CharaProfile::UpdateKizunaValue();
    // This local row hides the member `person` that UpdateBaseInfo uses.
    const Row<CharBaseInformation> person = CharBaseData::GetDataInfo(cardInfo->originIDBind);
    // A threshold of 0, also used when the character has no row, means that there is no nickname
    // to set: both the hint and the button are hidden. With a threshold of 500, a bond of 499
    // shows the hint and a disabled button, while 500 hides the hint and enables the button.
    const int threshold = person ? person->unlock_nickNameForMain_kizuna : 0;
    const bool isUnlocked = person && card->GetAttribute(AttributeKey::Card::kizuna) >= threshold;
    OptionalWidgets::Write(
        nickNameHint, engine::compose(Caption::Get("2_lobby_charBase_unlockSetNickNameForMain"), threshold));
    OptionalWidgets::Show(nickNameHint, !isUnlocked && threshold > 0);
    OptionalWidgets::Enable(nickNameBtn, isUnlocked);
    OptionalWidgets::Show(nickNameBtn, threshold > 0);
}

void CharacterKizunaInfo::SetNickName() {
    const ClientData& player = ClientData::instance();
    if (!player.myProfilePrivate || !cardInfo) return;
    // The key is the id of the origin card as text, so all cards bound to the same origin share
    // one nickname. The current name goes into the message and is also the starting value of the
    // input.
    const std::string key = std::to_string(cardInfo->originIDBind), current = player.GetNickName(key);
    UIPopUpInput::Open(
        Caption::Get("2_lobby_character_nickname_pop_title"),
        Caption::Get("2_lobby_character_nickname_pop_msg", current),
        {this, [this, key](std::string text) { SendNickName(key, text); }}, Action(),
        {.value = current, .limit = ConfigStringData::GetConfigIntByLang("1_avatar_nickNameSize")});
}

// Only the copy has the name until the server has agreed.
void CharacterKizunaInfo::SendNickName(const std::string& key, const std::string& nickName) {
    const ClientData& player = ClientData::instance();
    // The request takes the whole private profile, so the copy carries the other settings along
    // unchanged and differs in this one entry.
    UserInfoPrivate changed = *player.myProfilePrivate;
    changed.nickName[key] = nickName;
    ServerAPI::ChangeProfile(*player.myProfile, changed,
                             Asking(FailureDialog::Captioned("2_profile_personal_changeProfile"))
                                 .Merge([this](const ServerAPI::UserDataReply&) { RefreshUI(); }));
}
