/*
 * Shows how far a card's bond has come and spends gifts to raise it. Opening the page starts
 * SettleBondPage, which waits two frames and then fills the gift selector and the experience bar
 * through UpdateKizunaValue. A pick in the selector leads through a question or an amount dialog
 * to GiveGifts and UseItems, and the reply refreshes the profile. Two members tie this together:
 * lastKizuna, from which the bar's gain is computed, and isSendingUseItem, which is raised while a
 * gift is being confirmed or sent so that a second one cannot start.
 */
#include "game/profile/card/CharaProfile.h"

#include <utility>

#include "game/equipment/items/BondAbilities.h"
#include "game/equipment/items/ItemSelector_kizuna.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/net/apidata/UseItemCache.h"
#include "game/net/apidata/UserDataResponse.h"
#include "game/profile/rules/CardGifts.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIQualitySelection.h"
#include "game/ui/effects/values/ExpAnimation.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUp_.h"

// The page of the bond, and the gifts that raise it.

void CharaProfile::WatchStory() {
    OptionalWidgets::Show(storyGO, true);
    if (storyScrollView) storyScrollView->Refresh(PlaceForLists());
    // PlaceForLists compares AssetID with this member, so it is updated after the scroll. Set
    // earlier, a newly chosen card would keep the scroll position of the one before.
    lastSelectAsset = AssetID;
    CoRoutineHub::GetInstance()->start(SettleBondPage());
}

engine::Routine<> CharaProfile::SettleBondPage() {
    const Hold overlay = UILoading::Open();
    co_await engine::nextFrame();
    if (kizunaAbilityScrollView) kizunaAbilityScrollView->Refresh(ScrollTarget::Start);
    co_await engine::nextFrame();
    // The profile may have lost its card during the two frames, and UpdateKizunaValue reads both
    // pointers unchecked.
    if (card && cardInfo) UpdateKizunaValue();
}

void CharaProfile::CloseStory() {
    OptionalWidgets::Show(storyGO, false);
    ForgetBondGain();
    if (kizunaItemPanel) kizunaItemPanel->ResetData();
}

void CharaProfile::ForgetBondGain() {
    // A negative value means that no earlier experience is known, so the next RefreshKizunaExp
    // reports a gain of 0 instead of a difference to an old visit.
    lastKizuna = -1;
    if (card && cardInfo && kizuna_exp)
        kizuna_exp->Setup(card->GetAttribute(AttributeKey::Card::kizuna), 0, cardInfo->GetKizunaCurve(),
                          cardInfo->GetKizunaMax());
}

// Needs card and cardInfo to be set, since neither is tested. The values follow once the list of
// abilities has been filled.
engine::Routine<> CharaProfile::UpdateKizunaContent() {
    OptionalWidgets::Write(kizuna_cardName, cardInfo->GetName());
    OptionalWidgets::Write(kizuna_cardTitle, cardInfo->GetTitle());
    if (kizunaAbilityScrollView) co_await ShowBondAbilities(*kizunaAbilityScrollView, *card);
    UpdateKizunaValue();
}

void CharaProfile::UpdateKizunaValue() {
    if (ItemSelector_kizuna* gifts = kizunaItemPanel) {
        gifts->charData = cardInfo;
        gifts->charInfo = CardGifts::LikingsOf(*cardInfo);
        gifts->charCard = card;
        gifts->kizunaMax = cardInfo->GetKizunaMax();
        gifts->kizunaMine = card->GetKizunaLevel(cardInfo.get());
        gifts->PresetSelector({this, &CharaProfile::ClickKizunaItemsCB}, {});
        // Read before InitializeSelector runs, so that Initialize follows just for a panel that
        // was already on screen.
        const bool wasShown = gifts->isActive();
        gifts->InitializeSelector("ItemKizuna", {this, &CharaProfile::ClickKizunaItemCB},
                                  [](const Item* item) {
                                      if (item) ShowWhereToGet(item->id);
                                  },
                                  {});
        if (wasShown) gifts->Initialize();
    }
    RefreshKizunaExp(card->GetAttribute(AttributeKey::Card::kizuna));
}

void CharaProfile::RefreshKizunaExp(int experience) {
    if (!kizuna_exp) return;
    // The gain is the difference to the last value shown: with lastKizuna 120 and experience 150
    // the bar gets 150 and 30. The first call after a reset passes 0.
    kizuna_exp->Setup(experience, lastKizuna < 0 ? 0 : experience - lastKizuna, cardInfo->GetKizunaCurve(),
                      cardInfo->GetKizunaMax());
    if (kizuna_exp->isActive()) kizuna_exp->UpdateUI();
    lastKizuna = experience;
}

void CharaProfile::ShowWhereToGet(int itemID) {
    uiHooks.lobby.ExecuteCommand(LobbyServices::SPEED_ACCESS, itemID, 1, {});
}

// -- Giving --

void CharaProfile::ClickKizunaItemsCB(const std::vector<Stuff>& gifts) {
    // The flag is raised last in this chain, so an empty choice or a card that cannot grow leaves
    // it untouched. If it was already up, the click is dropped.
    if (gifts.empty() || !CanGrow() || std::exchange(isSendingUseItem, true)) return;
    const Action yes(this, [this, gifts] {
        KizunaSuccesCB();
        GiveGifts(gifts);
    });
    const Action no(this, &CharaProfile::MultiSelectKizunaItem_No);
    const AwaitedAnswer answer(no);
    UIPopUp_::Open(Caption::Get("uipop_system"),
                   Caption::Get("2_lobby_character_attribute_kizuna_enhanceMsg"), answer.Then(yes),
                   answer.Then(no));
}

void CharaProfile::ClickKizunaItemCB(const Item* item) {
    if (!item || !CanGrow() || isSendingUseItem) return;
    LobbyMode* lobby = LobbyMode::instance();
    auto* dialog = lobby ? lobby->OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection2") : nullptr;
    if (!dialog) return uiHooks.PlaySound("ui_no");
    // Raised once the dialog is known to exist. Raised before, a dialog that fails to open would
    // block later gifts.
    isSendingUseItem = true;
    const Stuff one(item->id, 1);
    const auto MultiSelectKizunaItem_Ok = [this, one](int amount) {
        // An amount of 0 or less counts as a refusal, while 3 gives a single stack of three. The
        // one in the capture just carries the item's id.
        amount > 0 ? GiveGifts({Stuff(one.id, amount)}) : MultiSelectKizunaItem_No();
    };
    dialog->Setup(one, one, CardGifts::LargestAmount(item->id, *card, *cardInfo),
                  "2_lobby_character_attribute_kizuna_selectMsg", "", {this, MultiSelectKizunaItem_Ok},
                  {this, &CharaProfile::MultiSelectKizunaItem_No});
}

void CharaProfile::GiveGifts(std::vector<Stuff> gifts) {
    const auto UseItemCB_CardAttribute = [this](const Reply& reply) {
        // The asset name in the reply serves as a sign that there is something to show. The screen
        // itself is a fixed one, taken from the bundle of the reply.
        if (!reply->responsePrefab_uiAsset.empty())
            OpenResultScreen(reply->responsePrefab_uiBundle, "SuccessPanel_kizuna");
        RefreshUI();
    };
    UseItems(std::move(gifts), Request(this, ClosingIfLost({}))
                                   .WithoutOverlay()
                                   .Finally([this] { isSendingUseItem = false; })
                                   .Merge(UseItemCB_CardAttribute));
}

// ServerAPI::UseItem receives no items and no card, so both travel through the static
// UseItemCache. It has to be cleared and filled before the call. Gifts, feeding and the unlocking
// of episodes all pass through here.
void CharaProfile::UseItems(std::vector<Stuff> items, ServerAPI::callback_sro cb) {
    UseItemCache::Clear();
    UseItemCache::stuffs = std::move(items);
    UseItemCache::assetID = AssetID;
    ServerAPI::UseItem(UseItemType::USE, std::move(cb));
}
