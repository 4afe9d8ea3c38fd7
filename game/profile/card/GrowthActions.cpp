/*
 * Offers the ways to grow a card: levels, level reset, limit break, rare up and awakening. Show
 * sets buttons, hints and locks from the card's standing. Each action first checks that the card
 * can grow and then opens a dialog or popup; the request to the server is sent from its
 * confirmation, which works with what was captured when it opened. Replies lead to a refresh
 * through the shown card. The feeding dialog is special, as it stays open across replies and is
 * kept in a member, so that it can be reused and closed.
 */
#include "game/profile/card/GrowthActions.h"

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
#include "game/profile/card/ShownCard.h"
#include "game/profile/rules/CardPreview.h"
#include "game/profile/rules/GrowthStanding.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/ClientData.h"

namespace {

// Shows why a step isn't possible. Callers return its void result to leave in one line.
void RefuseGrowth(const std::string& captionKey) {
    ServerAPI::ShowSystemMessage(Caption::Get(captionKey), {});
}

// The second question of a cost dialog, if the configuration wants one.
std::pair<std::string, std::string> GrowthQuestion(const std::string& switchKey,
                                                   const std::string& captionKey,
                                                   const CardInformation& row) {
    // Any setting but 1 yields two empty strings, which the callers pass on to the dialog as no
    // question.
    if (ConfigIntData::GetConfig(switchKey) != 1) return {};
    // The question's text is found under the title's key with _ask added: 2_lobby_character_rareUp
    // asks with 2_lobby_character_rareUp_ask.
    return {Caption::Get(captionKey),
            engine::compose(Caption::Get(captionKey + "_ask"), row.GetTitle(), row.GetName())};
}

// What differs between a limit break and a rare up; OfferStep does the rest. titleKey serves
// twice, for the dialog's title and for the question, and after is a previewed card, not the real
// one.
struct GrowthStep {
    std::string dialogKey, titleKey, askSwitch;
    std::vector<Stuff> materials;
    std::shared_ptr<Card> after;
    ItemConsumer::Texts texts;
};

// Opens the cost dialog with the stats before and after the step side by side. Nothing is spent
// here; that is left to ok.
void OfferStep(const std::shared_ptr<Card>& card, const CardInformation& row, const GrowthStep& step,
               engine::Handler<> ok) {
    const auto [bundle, asset] = ScreenName::ByConfig(step.dialogKey);
    const auto [askTitle, askContent] = GrowthQuestion(step.askSwitch, step.titleKey, row);
    ItemConsumerForCard::OpenItemConsume(
        bundle, asset, card->assetID, step.materials, std::move(ok), {}, Caption::Get(step.titleKey),
        {CardPreview::StatsAsJson(card, row), CardPreview::StatsAsJson(step.after, row)}, step.texts,
        askTitle, askContent);
}

}  // namespace

// Growth hints concern just the player's own cards, while the awakening state is shown on other
// players' profiles too.
void GrowthActions::Show() {
    if (!ProfileState::isOtherPlayerData) ShowGrowthHints();
    ShowAwakening();
}

void GrowthActions::ShowGrowthHints() {
    const GrowthStanding standing(*shown.card, *shown.cardInfo);
    OptionalWidgets::Enable(LimitBreakBtn, true);
    OptionalWidgets::Enable(upgradeBtn, true);
    // Level 1 has nothing to reset, so the button works from level 2 on, matching the check in
    // ResetCardLevel.
    OptionalWidgets::Enable(resetLevelBtn, shown.card->GetLevel() > 1);
    OptionalWidgets::Show(hint_upgradeLevel, standing.canLevelUp);
    OptionalWidgets::Show(hint_limitBreak, standing.canBreakLimit);
    OptionalWidgets::Show(hint_rareUp, standing.canRareUp);
    OptionalWidgets::Show(disableBtnReason_rareUp, !standing.meetsRareUpCondition);
}

void GrowthActions::ShowAwakening() {
    const AwakeningStanding standing(*shown.card, *shown.cardInfo);
    OptionalWidgets::Enable(awakenBtn, standing.first.isOpen);
    OptionalWidgets::Enable(awakenSPBtn, standing.special.isOpen);
    OptionalWidgets::Show(hint_awaken, standing.first.isReady);
    OptionalWidgets::Show(hint_awakenSP, standing.special.isReady);
    // An empty lockKey means there is no lock to explain: the text is cleared and its widget
    // hidden.
    OptionalWidgets::Write(hint_awakenLock, standing.lockKey.empty() ? "" : Caption::Get(standing.lockKey));
    OptionalWidgets::Show(hint_awakenLock, !standing.lockKey.empty());
    OptionalWidgets::Show(hint_awakenSPLock, false);
}

// Can be called at any time, as missing and inactive dialogs are skipped. Dropping the feeding
// dialog afterwards keeps a late reply from calling No on it.
void GrowthActions::CloseDialogs() {
    for (ItemConsumer* dialog :
         std::initializer_list<ItemConsumer*>{handlingItemConsumerForCardExp, awakenUI})
        if (dialog && dialog->isActive()) dialog->Close();
    handlingItemConsumerForCardExp = nullptr;
}

// -- Levels --

void GrowthActions::UpgradeCard() {
    if (!shown.CanGrow()) return;
    // Checked on every call, so a feeding that reached the cap can't go on from here.
    if (GrowthStanding::IsAtLevelCap(*shown.card))
        return UIPopUpNoReply::Quick(Caption::Get("2_lobby_character_level_lvMax"));
    // Emptied before the dialog opens, so it doesn't start with what an earlier one left behind.
    UseItemCache::Clear();
    handlingItemConsumerForCardExp = ItemConsumerForCardExp::OpenItemConsume_CardExp(
        shown.AssetID, {this, &GrowthActions::AskForFeeding}, {&shown, &ShownCard::RefreshUI},
        shown.screen.displayType == DisplayTypeData::CARD);
    TutorialSystem::Send(TutorialButtonEvent::UPGRADE_CARD);
}

void GrowthActions::AskForFeeding(const std::vector<Stuff>& consumer) {
    // Holds its own copy of the chosen items, because the popup answers after this method has
    // returned.
    const engine::Handler<> feed(this, [this, consumer] { UpgradeCard_SelectItemCB(consumer); });
    // In the tutorial, or unless the setting is 1, feeding starts without a question.
    if (TutorialSystem::InTutorial() || ConfigIntData::GetConfig("charaProfile_AskForUpgrate_chara") != 1)
        return feed();
    UIPopUp_::Open(engine::compose(Caption::Get("2_lobby_character_upgradeCard"),
                                   CardPreview::LevelsGained(*shown.card, consumer)),
                   Caption::Get("2_lobby_character_upgradeCard_askInfo"), feed, engine::Handler<>());
}

void GrowthActions::UpgradeCard_SelectItemCB(std::vector<Stuff> consumer) {
    // Drops items that were listed but not chosen: amounts 3, 0 and 2 leave 3 and 2.
    std::erase_if(consumer, [](const Stuff& book) { return book.amount < 1; });
    shown.UseItems(std::move(consumer), shown.Asking({}).Merge({this, &GrowthActions::UpgradeCard_APICB}));
}

// The dialog stays for the next feeding until the cap is reached.
void GrowthActions::UpgradeCard_APICB(const ShownCard::Reply& reply) {
    ShownCard::OpenResultScreen(reply->responsePrefab_uiBundle, reply->responsePrefab_uiAsset);
    // Comes before the checks below, which decide by the shown card whether feeding goes on.
    shown.RefreshUI();
    if (!shown.CanGrow()) return;
    // Below the cap the dialog is opened again. The tutorial takes this way even at the cap, where
    // UpgradeCard answers with its message.
    if (TutorialSystem::InTutorial() || !GrowthStanding::IsAtLevelCap(*shown.card)) return UpgradeCard();
    if (handlingItemConsumerForCardExp) handlingItemConsumerForCardExp->No();
}

void GrowthActions::ResetCardLevel() {
    if (!shown.CanGrow()) return;
    if (shown.card->GetLevel() < 2)
        return UIPopUpNoReply::Quick(Caption::Get("2_lobby_character_level_cannot_reset"));
    const int priceID = ConfigIntData::GetConfig("resetCardLevelConsume_id");
    // Changes the icon alone: a price in paid gems is drawn with the free gem's icon, while name
    // and amount still come from the configured price.
    const int iconID = ItemData::IsPaidGem(priceID) ? ConfigIntData::GetConfig("itemIDForFreeGem") : priceID;
    // May find no row; the popup then shows an empty name.
    const Row<ItemInformation> price = ItemData::GetDataInfo(priceID);
    UIPopUp_::Open(Caption::Get("2_lobby_character_level_reset_title"),
                   engine::compose(Caption::Get("2_lobby_character_level_reset"), shown.cardInfo->GetTitle(),
                                   shown.cardInfo->GetName(), engine::compose("<{0}>", iconID),
                                   price ? price->GetName() : "",
                                   ConfigIntData::GetConfig("resetCardLevelConsume_amount")),
                   engine::Handler<>(this, &GrowthActions::DoResetCardLevel), engine::Handler<>(),
                   Caption::Get("2_lobby_character_level_reset_yes"));
}

// Runs after the player has confirmed the price. The refund is shown if there is a lobby to show
// it, with an empty list when the reply has none; the refresh happens either way.
void GrowthActions::DoResetCardLevel() {
    const auto showRefund = [this](const ShownCard::Reply& reply) {
        if (LobbyMode* lobby = LobbyMode::instance())
            lobby->rewards.ShowRewards("2_lobby_character_level_reset_success",
                                       reply->rewardList.value_or(std::vector<Stuff>()));
        shown.RefreshUI();
    };
    ServerAPI::DoAction("card", "resetLevel", shown.AssetID, {}, {},
                        shown.Asking(FailureDialog::Usual("character_level_resetAPI")).Merge(showRefund));
}

// -- Limit breaks, stars and awakenings --

void GrowthActions::LimitBreak() {
    if (!shown.CanGrow()) return;
    // Materials depend on the current limit, so each further break can cost something else.
    const auto materials = shown.cardInfo->GetLimitBreakRequire(shown.card->limit);
    // A card at its maximum, a step without a cost entry and an empty cost list are all refused
    // with the same message, so no dialog opens without a price.
    if (shown.card->limit >= shown.cardInfo->limit || !materials || materials->empty())
        return RefuseGrowth("2_lobby_character_limitBreak_max");
    // A card at limit 2 shows the texts 2 and 3.
    OfferStep(shown.card, *shown.cardInfo,
              {.dialogKey = "2_lobby_itemConsume_limitbreak",
               .titleKey = "2_lobby_character_breakLimit",
               .askSwitch = "charaProfile_AskForBreakLimit",
               .materials = *materials,
               .after = CardPreview::AfterLimitBreak(*shown.card),
               .texts = {std::to_string(shown.card->limit), std::to_string(shown.card->limit + 1)}},
              {this, [this, card = shown.card] {
                   ServerAPI::LimitBreakCard(card->assetID, card->cardType,
                                             shown.EnhanceCardCB(ShownCard::EnhanceType::Limit,
                                                                 {this, &GrowthActions::LimitBreak}));
               }});
}

void GrowthActions::RareUp() {
    if (!shown.CanGrow()) return;
    const auto materials = shown.cardInfo->GetRareUpRequire(shown.card->rare);
    if (shown.card->rare >= shown.cardInfo->GetRareMax() || !materials || materials->empty())
        return RefuseGrowth("2_lobby_character_rareUp_max");
    // Asked after the maximum, so a card that can't rise further gets that message and not the one
    // about the condition.
    if (!ClientData::instance().CanRareUpCard(*shown.card))
        return RefuseGrowth("2_lobby_character_rareUp_condition_detail");
    OfferStep(shown.card, *shown.cardInfo,
              {.dialogKey = "2_lobby_itemConsume_rareUp",
               .titleKey = "2_lobby_character_rareUp",
               .askSwitch = "charaProfile_AskForRareUp",
               .materials = *materials,
               .after = CardPreview::AfterRareUp(*shown.card),
               .texts = CardPreview::GainsOfRareUp(*shown.card)},
              {this, [this, card = shown.card] {
                   ServerAPI::RareUpCard(card->assetID, shown.EnhanceCardCB(ShownCard::EnhanceType::Rare,
                                                                            {this, &GrowthActions::RareUp}));
               }});
}

void GrowthActions::OpenAwakenCheckUI(const std::string& qualify) {
    if (!shown.CanGrow()) return;
    // Kept in a member so that AwakenOkCB and CloseDialogs can reach the dialog later.
    awakenUI = ScreenOfKey<ItemConsumerForCardAwaken>("2_lobby_itemConsume_awaken");
    if (!awakenUI) return;
    const auto [askTitle, askContent] =
        GrowthQuestion("charaProfile_AskForAwaken", "2_lobby_character_AwakenCard", *shown.cardInfo);
    // qualify picks the cost here and is captured for the confirmation, so the awakening requested
    // is the one whose price was shown.
    awakenUI->Setup(shown.AssetID, shown.cardInfo->GetAwakenRequire(qualify),
                    {this, [this, qualify] { AwakenOkCB(qualify); }}, {},
                    Caption::Get("2_lobby_character_awaken"), {}, {}, askTitle, askContent);
    awakenUI->cardQualify = qualify;
    // Activated last, when content and cardQualify are set.
    awakenUI->object()->setActive(true);
}

void GrowthActions::AwakenOkCB(const std::string& qualify) {
    // The dialog may be gone or closed by the time this runs, hence the check on both.
    const auto closeDialog = [this] {
        if (awakenUI && awakenUI->isActive()) awakenUI->Close();
    };
    shown.DoCardAction(ShownCard::EnhanceType::Awaken, "awaken", {{"qualify", qualify}}, {this, closeDialog});
}
