/*
 * Adds a player's texts, buttons and cool-down to a card tile. The Setup overloads store the
 * callbacks and the timing and choose the card; ShowWith passes it to UICard, whose refresh comes
 * back through RefreshUI to ShowPlayer. The state must therefore be complete before the base
 * set-up starts. A redraw repeats all of ShowPlayer, which also ends multi-select mode.
 */
#include "game/social/players/UISocialCard.h"

#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Container.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/net/ServerUtil.h"
#include "game/social/players/PlayerTexts.h"
#include "game/social/players/UIPlayerTitle.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/behaviours/ConditionUIReach.h"
#include "game/ui/effects/time/RefreshButton.h"
#include "game/userdata/CardsOnShow.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

using OptionalWidgets::Show;
using OptionalWidgets::Write;

void UISocialCard::Setup(std::shared_ptr<PlayerData> player, Callbacks given, SupportTime occasion) {
    callbacks = std::move(given);
    timing = occasion;
    // `player` is copied and not moved, because the other argument reads it too and the order of
    // evaluation isn't fixed.
    ShowWith(player, CardsOnShow::GetRepresentCard(*player->profile, timing, &player->cards));
}

void UISocialCard::Setup(std::shared_ptr<PlayerData> player, const std::string& cardAssetID) {
    // A tile may have been used before, so old handlers are dropped, which hides their buttons.
    callbacks = {};
    timing = SupportTime::none;
    ShowWith(player, LookUp::first(player->cards, &Card::assetID, cardAssetID));
}

void UISocialCard::SetupOwn(Callbacks given, SupportTime occasion) {
    // Wrapping the own data in a PlayerData lets the own tile take the same path as any other
    // player's.
    auto self = std::make_shared<PlayerData>();
    self->profile = ClientData::instance().myProfile;
    self->cards = ClientData::instance().myCards;
    Setup(std::move(self), std::move(given), occasion);
}

void UISocialCard::ShowWith(std::shared_ptr<PlayerData> player, std::shared_ptr<Card> card) {
    // Set before UICard::Setup, because RefreshUI, which that call can reach, draws the player
    // from it.
    playerInfo = std::move(player);
    myUID = playerInfo->profile->UID;
    // Without a card there is no refresh, and the row would lose its name.
    if (!UICard::Setup(-1, std::move(card), {}, playerInfo->profile, std::string(uid))) ShowPlayer();
}

void UISocialCard::RefreshUI(const std::string& specifyUUID) {
    UICard::RefreshUI(specifyUUID);
    // A refresh can come before the first set-up, when there is no player to draw.
    if (playerInfo) ShowPlayer();
}

void UISocialCard::ShowPlayer() {
    const UserInfo& profile = *playerInfo->profile;
    // With "" the badge reads the title from the own profile instead of looking the uid up among
    // the known players.
    if (playerTitle) playerTitle->SetUID(IsOwnUID(myUID) ? "" : myUID);
    ShowProfile(profile);
    WritePlain(applyMsg, playerInfo->applyMsg);
    Show(applyMsg, !playerInfo->applyMsg.empty());
    ShowButtons();
    if (selectCDBtn) ShowCoolDown();
    if (memoryCard)
        memoryCard->Setup(0, CardsOnShow::GetRepresentCard(profile, SupportTime::represents_memoryCard,
                                                           &playerInfo->cards, true));
    // An owner that wants multi-select has to open it again after a set-up or refresh.
    SwitchMultiSelectMode(false);
}

void UISocialCard::ShowProfile(const UserInfo& profile) {
    // Name, introduction and request message are written by players and so go through WritePlain;
    // the numbers don't need it.
    WritePlain(playerName, profile.name);
    Write(playerLevel, std::to_string(profile.GetLevel()));
    // Measured against the server's time, so a wrong device clock doesn't shift it.
    if (loginTime) loginTime->setText(LastSeenText(ServerUtil::serverTime() - profile.updatedAt));
    Write(amount_charLvSum, std::to_string(profile.GetAttribute(AttributeKey::Account::cardLvSum)));
    Write(amount_friend, std::to_string(profile.GetAttribute(AttributeKey::Account::friend_)));

    Write(knightContribute, std::to_string(profile.knightContribution));
    if (knightPosition) knightPosition->setText(Caption::GetKnight_Position(profile.knightPosition));
    if (knightJoinTime)
        knightJoinTime->setText(
            engine::compose(Caption::Get("2_lobby_knight_joinTimeFormat"),
                            profile.GetLastUpdate(UserInfo::LAST_UPDATE_KEY::KNIGHT_JOIN)));

    // Without a `noIntroductionKey` in the template, an empty introduction stays empty.
    const bool isSilent = profile.introduction.empty() && !noIntroductionKey.empty();
    WritePlain(introduction, isSilent ? Caption::Get(noIntroductionKey) : profile.introduction);
}

// The tap methods call their handlers without a check, so hiding the button is what keeps a
// missing handler from being called.
void UISocialCard::ShowButtons() {
    const ClientData& data = ClientData::instance();
    Show(applyBtn, callbacks.apply != nullptr);
    Show(rejectBtn, callbacks.reject != nullptr);
    Show(sendMsgBtn, callbacks.send != nullptr);
    Show(watchDetailBtn, callbacks.detail != nullptr);
    Show(sendGift_wasSended, std::ranges::count(data.social_giftsender, myUID) > 0);
    Show(sendGift_wasReceived, std::ranges::count(data.social_giftreceiver, myUID) > 0);
    // Comes last, so that the layout sees which buttons are left.
    if (btnGrid) btnGrid->layOut();
}

// The button counts by the device's clock, and the time of use is the server's.
void UISocialCard::ShowCoolDown() {
    selectCDBtn->UpdateRefreshTime(ServerUtil::OnDevicesClock({playerInfo->GetLastUseTime(timing)}).ticks);
    // It watches for as long as the rest lasted at the set-up, so that it sees the end and uncovers the
    // button.
    const bool rests = playerInfo->IsCDing(timing);
    // The lambda copies `rests`, as the local is gone when the button asks. The timing completes
    // the caption key: represents_profile gives "5_represents_profile_supportCD".
    selectCDBtn->Setup([rests] { return rests; }, [] { return false; }, [] {}, rests,
                       "5_" + engine::enumName(timing) + "_supportCD");
}

void UISocialCard::SetCBButtonLabel(const std::string& apply, const std::string& reject) {
    // A skipped label keeps its former text, even on a reused tile. UISocialPanel passes "" only
    // for a button that it gave no handler.
    if (!apply.empty()) Write(applyLabel, apply);
    if (!reject.empty()) Write(rejectLabel, reject);
}

void UISocialCard::SwitchMultiSelectMode(bool open) {
    // Old ticks are cleared on opening, not on closing, so each selection starts empty.
    if (open) SetTicked(false);
    Show(multiSelecter, open);
}

void UISocialCard::SetTicked(bool isTicked) {
    if (multiSelecter) multiSelecter->Setup(isTicked, "");
}

void UISocialCard::ClickMultiSelector() {
    // The tick changes before the owner is told. An owner that opens the mode must have given a
    // `multiSelect` handler.
    if (multiSelecter) multiSelecter->ChangeStatus();
    callbacks.multiSelect(myUID, this);
}
