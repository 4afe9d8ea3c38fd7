/*
 * Raises a card's level, limit, stars and awakening, and resets its level. A step begins with
 * CanGrow, most often tests a cap or condition, and then opens a dialog for the cost or a
 * question; the request goes out on confirmation. Feeding is sent through UseItems and answered by
 * UpgradeCard_APICB, while limit breaks, stars and awakenings share EnhanceCardCB. Both answers
 * show the result screen, refresh the profile and may enter the same step again, so the tests at
 * the start of a step are also what ends the chain.
 */
#include "game/profile/card/CharaProfile.h"

#include "engine/base/Text.h"
#include "game/cards/ScreenOfKey.h"
#include "game/cards/dialogs/ItemConsumer.h"
#include "game/cards/dialogs/ItemConsumerForCard.h"
#include "game/cards/dialogs/ItemConsumerForCardAwaken.h"
#include "game/cards/dialogs/ItemConsumerForCardExp.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/ScreenName.h"
#include "game/lobby/tutorial/TutorialButtonEvent.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/ItemData.h"
#include "game/net/Params.h"
#include "game/net/apidata/UseItemCache.h"
#include "game/net/apidata/UserDataResponse.h"
#include "game/profile/rules/CardPreview.h"
#include "game/profile/rules/GrowthStanding.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

// Levels, limit breaks, stars and awakenings. The server decides; the profile asks and shows.

namespace {

void RefuseGrowth(const std::string& captionKey) {
    ServerAPI::ShowSystemMessage(Caption::Get(captionKey), {});
}

// The second question of a cost dialog, if the configuration wants one.
std::pair<std::string, std::string> GrowthQuestion(const std::string& switchKey,
                                                   const std::string& captionKey,
                                                   const CardInformation& row) {
    // Any setting but 1 gives two empty strings, which are handed on to the dialog in place of a
    // question.
    if (ConfigIntData::GetConfig(switchKey) != 1) return {};
    // The text of the question lives under the caption key with a suffix:
    // "2_lobby_character_rareUp" leads to "2_lobby_character_rareUp_ask", filled with the card's
    // title and name.
    return {Caption::Get(captionKey),
            engine::compose(Caption::Get(captionKey + "_ask"), row.GetTitle(), row.GetName())};
}

// What sets one kind of growth apart in the shared cost dialog. titleKey serves twice, as the
// dialog's title and as the root of the question's captions. after is a preview from which the new
// stats are computed; it is not sent to the server.
struct GrowthStep {
    std::string dialogKey, titleKey, askSwitch;
    std::vector<Stuff> materials;
    std::shared_ptr<Card> after;
    ItemConsumer::Texts texts;
};

void OfferStep(const std::shared_ptr<Card>& card, const CardInformation& row, const GrowthStep& step,
               engine::Handler<> ok) {
    const auto [bundle, asset] = ScreenName::ByConfig(step.dialogKey);
    const auto [askTitle, askContent] = GrowthQuestion(step.askSwitch, step.titleKey, row);
    ItemConsumerForCard::OpenItemConsume(
        bundle, asset, card->assetID, step.materials, std::move(ok), {}, Caption::Get(step.titleKey),
        {CardPreview::StatsAsJson(card, row), CardPreview::StatsAsJson(step.after, row)}, step.texts,
        askTitle, askContent);
}

// The word completes a caption key in EnhanceCardCB, so Rare yields "2_lobby_character_RareUp".
// Types without a case of their own share the word of the limit break.
const char* ActionWord(CharaProfile::EnhanceType type) {
    using enum CharaProfile::EnhanceType;
    switch (type) {
        case Skill:
            return "EnhanceSkill";
        case Equip:
            return "EnhanceEquipment";
        case Awaken:
            return "AwakenCard";
        case Rare:
            return "RareUp";
        default:
            return "LimitBreak";
    }
}

}  // namespace

// The gate for spending anything on the card: the profile is open, it has a card with an assetID,
// and it does not show another player. Answers from the server ask again, because the profile may
// have been closed or turned to another card while the request was under way.
bool CharaProfile::CanGrow() const {
    return isActive() && card && cardInfo && !card->assetID.empty() && !ProfileState::isOtherPlayerData;
}

void CharaProfile::OpenResultScreen(const std::string& bundle, const std::string& asset) {
    LobbyMode* lobby = LobbyMode::instance();
    // A reply that names no screen is normal and simply shows none.
    if (!lobby || bundle.empty() || asset.empty()) return;
    OptionalWidgets::Show(lobby->GetUI(bundle, asset), false);  // the last one may not have ended
    lobby->OpenUI(bundle, asset, true);
}

// -- Levels --

void CharaProfile::UpgradeCard() {
    if (!CanGrow()) return;
    if (GrowthStanding::IsAtLevelCap(*card))
        return UIPopUpNoReply::Quick(Caption::Get("2_lobby_character_level_lvMax"));
    UseItemCache::Clear();
    // The dialog is remembered so that UpgradeCard_APICB can close it when the cap is reached.
    handlingItemConsumerForCardExp = ItemConsumerForCardExp::OpenItemConsume_CardExp(
        AssetID, {this, &CharaProfile::AskForFeeding}, {this, &CharaProfile::RefreshUI},
        displayType == "CardPanel");
    TutorialSystem::Send(TutorialButtonEvent::UPGRADE_CARD);
}

void CharaProfile::AskForFeeding(const std::vector<Stuff>& consumer) {
    // The choice is copied into the action because the question may be answered long after the
    // reference has ended.
    const Action feed(this, [this, consumer] { UpgradeCard_SelectItemCB(consumer); });
    // The tutorial skips the question, as does any setting but 1. Otherwise the title tells how
    // many levels the chosen items bring, and a refusal spends nothing.
    if (TutorialSystem::InTutorial() || ConfigIntData::GetConfig("charaProfile_AskForUpgrate_chara") != 1)
        return feed();
    UIPopUp_::Open(engine::compose(Caption::Get("2_lobby_character_upgradeCard"),
                                   CardPreview::LevelsGained(*card, consumer)),
                   Caption::Get("2_lobby_character_upgradeCard_askInfo"), feed, Action());
}

void CharaProfile::UpgradeCard_SelectItemCB(std::vector<Stuff> consumer) {
    // Entries with nothing chosen are dropped before sending: amounts of 3, 0 and 2 leave two
    // stacks.
    std::erase_if(consumer, [](const Stuff& book) { return book.amount < 1; });
    UseItems(std::move(consumer),
             Request(this, ClosingIfLost({})).Merge({this, &CharaProfile::UpgradeCard_APICB}));
}

// The dialog stays for the next feeding until the cap is reached.
void CharaProfile::UpgradeCard_APICB(const Reply& reply) {
    OpenResultScreen(reply->responsePrefab_uiBundle, reply->responsePrefab_uiAsset);
    RefreshUI();
    if (!CanGrow()) return;
    // In the tutorial the way always leads back to UpgradeCard, even at the cap, where that method
    // shows its message instead of a dialog.
    if (TutorialSystem::InTutorial() || !GrowthStanding::IsAtLevelCap(*card)) return UpgradeCard();
    if (handlingItemConsumerForCardExp) handlingItemConsumerForCardExp->No();
}

void CharaProfile::ResetCardLevel() {
    if (!CanGrow()) return;
    // Level 1 is the lowest, so there is nothing to take back.
    if (card->GetLevel() < 2)
        return UIPopUpNoReply::Quick(Caption::Get("2_lobby_character_level_cannot_reset"));
    const int priceID = ConfigIntData::GetConfig("resetCardLevelConsume_id");
    // A price in paid gems is shown with the icon of the free gem. Name and amount still come from
    // the configured price.
    const int iconID = ItemData::IsPaidGem(priceID) ? ConfigIntData::GetConfig("itemIDForFreeGem") : priceID;
    const Row<ItemInformation> price = ItemData::GetDataInfo(priceID);
    UIPopUp_::Open(
        Caption::Get("2_lobby_character_level_reset_title"),
        engine::compose(Caption::Get("2_lobby_character_level_reset"), cardInfo->GetTitle(),
                        cardInfo->GetName(), engine::compose("<{0}>", iconID), price ? price->GetName() : "",
                        ConfigIntData::GetConfig("resetCardLevelConsume_amount")),
        Action(this, &CharaProfile::DoResetCardLevel), Action(),
        Caption::Get("2_lobby_character_level_reset_yes"));
}

void CharaProfile::DoResetCardLevel() {
    const auto showRefund = [this](const Reply& reply) {
        if (LobbyMode* lobby = LobbyMode::instance())
            lobby->rewards.ShowRewards("2_lobby_character_level_reset_success",
                                       reply->rewardList.value_or(std::vector<Stuff>()));
        RefreshUI();
    };
    ServerAPI::DoAction(
        "card", "resetLevel", AssetID, {}, {},
        Request(this, ClosingIfLost(FailureDialog::Usual("character_level_resetAPI"))).Merge(showRefund));
}

// -- Limit breaks, stars and awakenings --

void CharaProfile::LimitBreak() {
    if (!CanGrow()) return;
    const auto materials = cardInfo->GetLimitBreakRequire(card->limit);
    // The materials are looked up by the present limit and may be missing, so this line has to
    // come before they are dereferenced. A missing or empty list is treated like a reached cap.
    if (card->limit >= cardInfo->limit || !materials || materials->empty())
        return RefuseGrowth("2_lobby_character_limitBreak_max");
    OfferStep(card, *cardInfo,
              {.dialogKey = "2_lobby_itemConsume_limitbreak",
               .titleKey = "2_lobby_character_breakLimit",
               .askSwitch = "charaProfile_AskForBreakLimit",
               .materials = *materials,
               .after = CardPreview::AfterLimitBreak(*card),
               .texts = {std::to_string(card->limit), std::to_string(card->limit + 1)}},
              {this, [this, shown = card] {
                   ServerAPI::LimitBreakCard(shown->assetID, shown->cardType,
                                             EnhanceCardCB(EnhanceType::Limit));
               }});
}

void CharaProfile::RareUp() {
    if (!CanGrow()) return;
    // The condition is tested before the cap, so a card that fails both gets the text about the
    // condition.
    if (!ClientData::instance().CanRareUpCard(*card))
        return RefuseGrowth("2_lobby_character_rareUp_condition_detail");
    const auto materials = cardInfo->GetRareUpRequire(card->rare);
    if (card->rare >= cardInfo->GetRareMax() || !materials || materials->empty())
        return RefuseGrowth("2_lobby_character_rareUp_max");
    OfferStep(card, *cardInfo,
              {.dialogKey = "2_lobby_itemConsume_rareUp",
               .titleKey = "2_lobby_character_rareUp",
               .askSwitch = "charaProfile_AskForRareUp",
               .materials = *materials,
               .after = CardPreview::AfterRareUp(*card),
               .texts = CardPreview::GainsOfRareUp(*card)},
              {this, [this, shown = card] {
                   ServerAPI::RareUpCard(shown->assetID, EnhanceCardCB(EnhanceType::Rare));
               }});
}

void CharaProfile::OpenAwakenCheckUI(const std::string& qualify) {
    if (!CanGrow()) return;
    // Kept as a member because the answer arrives later and GoOnAfter has to close this dialog.
    awakenUI = ScreenOfKey<ItemConsumerForCardAwaken>("2_lobby_itemConsume_awaken");
    if (!awakenUI) return;
    const auto [askTitle, askContent] =
        GrowthQuestion("charaProfile_AskForAwaken", "2_lobby_character_AwakenCard", *cardInfo);
    const Action AwakenOkCB(
        this, [this, qualify] { DoCardAction(EnhanceType::Awaken, "awaken", {{"qualify", qualify}}); });
    awakenUI->Setup(AssetID, cardInfo->GetAwakenRequire(qualify), AwakenOkCB, {},
                    Caption::Get("2_lobby_character_awaken"), {}, {}, askTitle, askContent);
    // The dialog is made visible last, when the costs and the chosen qualification are already in
    // place.
    awakenUI->cardQualify = qualify;
    awakenUI->object()->setActive(true);
}

// -- Their answers, and those about skills --

void CharaProfile::DoCardAction(EnhanceType type, const std::string& action, Params json) {
    ServerAPI::DoAction("card", action, AssetID, {}, std::move(json), EnhanceCardCB(type));
}

// Builds the common answer for limit breaks, stars, awakenings and the actions sent by
// DoCardAction. The type picks the caption for a failure and what follows a success.
ServerAPI::callback_sro CharaProfile::EnhanceCardCB(EnhanceType type) {
    const FailureDialog failure =
        FailureDialog::Captioned(std::string("2_lobby_character_") + ActionWord(type));
    return Request(this, ClosingIfLost(failure)).Merge([this, type](const Reply& reply) {
        OpenResultScreen(reply->responsePrefab_uiBundle, reply->responsePrefab_uiAsset);
        RefreshUI();
        if (CanGrow()) GoOnAfter(type);
    });
}

// Limit breaks and stars go back to their own entry, which offers the next step or tells that the
// maximum is reached. Equip needs nothing further. The awakening dialog may have been closed by
// the player already, hence the test.
void CharaProfile::GoOnAfter(EnhanceType type) {
    using enum EnhanceType;
    if (type == Skill || type == AwakenSkill) RefreshSkillDetail();
    if (type == Limit) LimitBreak();
    if (type == Rare) RareUp();
    if (type == Awaken && awakenUI && awakenUI->isActive()) awakenUI->Close();
}
