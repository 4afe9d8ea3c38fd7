/*
 * Shows a friend's supporting card and memory card in a slot. Setup stores whose cards they are
 * and activates the object; enabled() then picks the cards from the friend's data, or closes the
 * slot if that data is missing. Close forgets the uid, which marks the slot as unused.
 */
#include "game/teams/slots/UIMember_friend.h"

#include "game/cards/tiles/UICard.h"
#include "game/masterdata/config/ProjectConfigRules.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/CardsOnShow.h"
#include "game/userdata/ClientData.h"

namespace {

void ShowFriendsCard(UICard* tile, const std::shared_ptr<Card>& card,
                     const std::shared_ptr<UserInfo>& owner) {
    if (!tile) return;
    if (card) tile->Setup(0, card, {}, owner);
    tile->setEnabled(true);
    tile->object()->setActive(card != nullptr);
}

}  // namespace

void UIMember_friend::Setup(const std::string& uid, int idx) {
    // Has to come first, since it clears the uid. Activation comes last, because enabled() reads
    // the uid and playerInfo.
    Close();
    UID = uid;
    teamIdx = idx;
    playerInfo = ClientData::instance().GetPlayerInfo(uid);
    object()->setActive(true);
}

void UIMember_friend::Close() {
    UID.clear();
    object()->setActive(false);
    OptionalWidgets::Show(uiMemoryCard, false);
}

void UIMember_friend::enabled() {
    if (UID.empty() || !playerInfo || !playerInfo->profile) return Close();
    const std::shared_ptr<UserInfo>& profile = playerInfo->profile;
    ShowFriendsCard(card, SupportCard(), profile);
    ShowFriendsCard(
        uiMemoryCard,
        CardsOnShow::GetRepresentCard(*profile, SupportTime::represents_memoryCard, &playerInfo->cards, true),
        profile);
}

// At the level at which it will fight; the friend's cached card keeps its own.
std::shared_ptr<Card> UIMember_friend::SupportCard() const {
    const std::shared_ptr<Card> lent = CardsOnShow::GetRepresentCard(
        *playerInfo->profile, SupportTime::represents_battle_normal, &playerInfo->cards);
    const int levelMax = ProjectConfig::GetSupportAllowLvMax(nullptr);
    // A limit of 0 or less means none. With a limit of 60, a card at level 50 is returned as it
    // is, one at 80 as a copy at 60.
    if (!lent || levelMax <= 0 || lent->GetLevel() <= levelMax) return lent;

    auto lowered = std::make_shared<Card>(*lent);
    lowered->SetLevel(levelMax);
    return lowered;
}
