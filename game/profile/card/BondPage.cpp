/*
 * Fills the bond page of the shown card and sends the gifts chosen there. The gift panel reports
 * to two click handlers, one for a single kind of gift and one for several kinds; both ask the
 * player and then lead to GiveGifts or MultiSelectKizunaItem_No. They share
 * shown.isSendingUseItem, which stays up while a question or request is pending, so that further
 * clicks are dropped. The bar works out its gain from lastKizuna, the value of the refresh before.
 */
#include "game/profile/card/BondPage.h"

#include <utility>

#include "game/equipment/items/BondAbilities.h"
#include "game/equipment/items/ItemSelector_kizuna.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/net/apidata/UserDataResponse.h"
#include "game/profile/card/ShownCard.h"
#include "game/profile/rules/CardGifts.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIQualitySelection.h"
#include "game/ui/effects/values/ExpAnimation.h"
#include "game/ui/screens/UIPopUp_.h"

engine::Routine<> BondPage::UpdateKizunaContent() {
    OptionalWidgets::Write(kizuna_cardName, shown.cardInfo->GetName());
    OptionalWidgets::Write(kizuna_cardTitle, shown.cardInfo->GetTitle());
    if (kizunaAbilityScrollView) co_await ShowBondAbilities(*kizunaAbilityScrollView, *shown.card);
}

void BondPage::UpdateKizunaValue() {
    if (kizunaItemPanel) ShowGifts(*kizunaItemPanel);
    RefreshKizunaExp(shown.card->GetAttribute(AttributeKey::Card::kizuna));
}

void BondPage::ShowGifts(ItemSelector_kizuna& gifts) {
    const Row<CardInformation>& row = shown.cardInfo;
    gifts.charData = row;
    gifts.charInfo = CardGifts::LikingsOf(*row);
    gifts.charCard = shown.card;
    gifts.kizunaMax = row->GetKizunaMax();
    gifts.kizunaMine = shown.card->GetKizunaLevel(row.get());
    gifts.PresetSelector({this, &BondPage::ClickKizunaItemsCB}, {});
    // Read before InitializeSelector, so that nothing this call does to the panel can decide
    // whether Initialize runs below.
    const bool wasShown = gifts.isActive();
    const auto showWhereToGet = [](const Item* item) {
        if (item) uiHooks.lobby.ExecuteCommand(LobbyServices::SPEED_ACCESS, item->id, 1, {});
    };
    gifts.InitializeSelector("ItemKizuna", {this, &BondPage::ClickKizunaItemCB}, showWhereToGet, {});
    if (wasShown) gifts.Initialize();
}

// The gain is the distance from the value shown last: after 120, a call with 150 gives 30 and
// stores 150, and a repeat with 150 gives 0. While lastKizuna is -1 there is nothing to compare
// with, and the gain is 0. Without a bar the method returns before it stores the value.
void BondPage::RefreshKizunaExp(int experience) {
    if (!kizuna_exp) return;
    kizuna_exp->Setup(experience, lastKizuna < 0 ? 0 : experience - lastKizuna,
                      shown.cardInfo->GetKizunaCurve(), shown.cardInfo->GetKizunaMax());
    if (kizuna_exp->isActive()) kizuna_exp->UpdateUI();
    lastKizuna = experience;
}

void BondPage::ScrollToStart() {
    if (kizunaAbilityScrollView) kizunaAbilityScrollView->Refresh(ScrollTarget::Start);
}

void BondPage::ForgetBondGain() {
    lastKizuna = -1;
    // InitialData calls this before the new card is looked up, so the card may still be null or
    // the former one.
    if (shown.card && shown.cardInfo && kizuna_exp)
        kizuna_exp->Setup(shown.card->GetAttribute(AttributeKey::Card::kizuna), 0,
                          shown.cardInfo->GetKizunaCurve(), shown.cardInfo->GetKizunaMax());
}

void BondPage::ForgetChoice() {
    if (kizunaItemPanel) kizunaItemPanel->ResetData();
}

// -- Giving --

void BondPage::ClickKizunaItemsCB(const std::vector<Stuff>& gifts) {
    // The flag is tested and raised last, so an empty choice or a card that cannot grow leaves it
    // down. If it was up already, exchange returns true and the click is dropped.
    if (gifts.empty() || !shown.CanGrow() || std::exchange(shown.isSendingUseItem, true)) return;
    const engine::Handler<> yes(this, [this, gifts] {
        KizunaSuccesCB();
        GiveGifts(gifts);
    });
    const engine::Handler<> no(this, &BondPage::MultiSelectKizunaItem_No);
    const AwaitedAnswer answer(no);
    UIPopUp_::Open(Caption::Get("uipop_system"),
                   Caption::Get("2_lobby_character_attribute_kizuna_enhanceMsg"), answer.Then(yes),
                   answer.Then(no));
}

void BondPage::ClickKizunaItemCB(const Item* item) {
    if (!item || !shown.CanGrow() || shown.isSendingUseItem) return;
    LobbyMode* lobby = LobbyMode::instance();
    auto* dialog = lobby ? lobby->OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection2") : nullptr;
    if (!dialog) return uiHooks.PlaySound("ui_no");
    // Raised only after the dialog is known to exist. Without one, no answer would come to lower
    // the flag again.
    shown.isSendingUseItem = true;
    const Stuff one(item->id, 1);
    const auto MultiSelectKizunaItem_Ok = [this, one](int amount) {
        // Confirming an amount of 0 counts as a refusal: it sends nothing and lowers the flag.
        amount > 0 ? GiveGifts({Stuff(one.id, amount)}) : MultiSelectKizunaItem_No();
    };
    dialog->Setup(one, one, CardGifts::LargestAmount(item->id, *shown.card, *shown.cardInfo),
                  "2_lobby_character_attribute_kizuna_selectMsg", "", {this, MultiSelectKizunaItem_Ok},
                  {this, &BondPage::MultiSelectKizunaItem_No});
}

void BondPage::MultiSelectKizunaItem_No() {
    shown.isSendingUseItem = false;
}

void BondPage::GiveGifts(std::vector<Stuff> gifts) {
    const auto UseItemCB_CardAttribute = [this](const ShownCard::Reply& reply) {
        // The reply decides whether a result screen opens; the refresh below follows in both
        // cases.
        if (!reply->responsePrefab_uiAsset.empty())
            ShownCard::OpenResultScreen(reply->responsePrefab_uiBundle, "SuccessPanel_kizuna");
        shown.RefreshUI();
    };
    shown.UseItems(std::move(gifts), shown.Asking({})
                                         .WithoutOverlay()
                                         .Finally([this] { shown.isSendingUseItem = false; })
                                         .Merge(UseItemCB_CardAttribute));
}
