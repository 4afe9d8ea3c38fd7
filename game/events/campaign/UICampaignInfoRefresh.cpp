// How a campaign's screen shows its campaign.
#include "game/events/campaign/UICampaignInfo.h"

#include "engine/base/Text.h"
#include "engine/widgets/Picture.h"
#include "game/assets/FileManager.h"
#include "game/events/EventScreens.h"
#include "game/events/campaign/BonusCards.h"
#include "game/foundation/BattleFormula.h"
#include "game/lobby/banners/BannerPicture.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerUtil.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

namespace {

// Gives 0 past the end, which callers treat like an empty slot: for {5, 0}, place 0 gives 5, and
// places 1 and 2 both give 0.
int IDAtPlace(const std::vector<int>& ids, size_t place) {
    return place < ids.size() ? ids[place] : 0;
}

void ShowButtonsWithID(const std::vector<engine::Ref<UIButton>>& buttons, const std::vector<int>& ids) {
    // Goes through the buttons rather than the IDs, so that surplus buttons are hidden. Three
    // buttons with the IDs {31, 0} leave only the first visible.
    for (size_t i = 0; i < buttons.size(); ++i) OptionalWidgets::Show(buttons[i], IDAtPlace(ids, i) > 0);
}

std::vector<BonusCard> BonusCardsOf(const CampaignInfo& campaign) {
    Benefit::List benefits;
    // An ID that ClientData does not know is skipped, so one missing benefit does not spoil the
    // list.
    for (const int id : campaign.benefits)
        if (auto benefit = ClientData::instance().GetBenefitByID(id)) benefits.push_back(std::move(benefit));
    return BonusCard::Of(benefits);
}

void SetupBonusRow(int index, const BonusCard& bonus, BaseUITableObject* row, bool&) {
    auto* card = row->object()->get<UICard>();
    // A row without a card, or whose card refuses the setup, is hidden rather than left showing
    // something else.
    row->object()->setActive(card && card->Setup(index, Stuff(bonus.cardID, 1)));
    // The padded index, such as "007" for 7, is the name by which the table sorts its rows.
    row->SetupUID(engine::compose("{0:000}", index));
    if (!card || !card->bonusIconHint) return;
    card->bonusIconHint->setActive(true);
    OptionalWidgets::Write(card->bonusIconHint->getBelow<engine::Label>(true),
                           Caption::Get("x_bonusHint", bonus.Percent()));
}

// The item comes from the last card alone. No cards, an item ID below 1 or an unknown item give an
// empty text. `bonusMax` is a fraction, so 0.5 is shown as 50.
std::string BonusHintText(const std::vector<BonusCard>& cards, float bonusMax) {
    const auto item =
        cards.empty() || cards.back().itemID < 1 ? nullptr : ItemData::GetDataInfo(cards.back().itemID);
    if (!item) return "";
    return engine::compose(Caption::Get("2a_worldboss_breakReward_hint_type3"),
                           BattleFormula::ToInt(bonusMax * 100), item->GetName());
}

}  // namespace

engine::Routine<> UICampaignInfo::RefreshUI() {
    co_await ShowCampaign();
    // Cleared only after everything is drawn, because UICampaignQuest::PVEToMap waits for this
    // flag before it moves on to the quests.
    isRefreshingByPlayer = false;
    SwitchFadeObject(false);
}

// Needs a campaign. It may be replaced during a wait, but it does not turn null, since a query
// stops this routine before its failure can clear it.
engine::Routine<> UICampaignInfo::ShowCampaign() {
    OptionalWidgets::Write(title, campaignInfo->GetName());
    ShowPictures();
    ShowItems();
    ShowButtons();
    // The first steps are drawn in this frame, and the rest follows in the next.
    co_await engine::nextFrame();

    // Setup runs only for a display ID above 0, and the card is shown only if Setup accepts it.
    if (displayCard)
        OptionalWidgets::Show(displayCard, campaignInfo->displayID > 0 &&
                                               displayCard->Setup(0, Stuff(campaignInfo->displayID, 1)));
    ShowRankings();
    ShowPoints();
    ShowTime();
    // Asked for after ShowButtons and ShowPoints, so that the layouts arrange the buttons that are
    // really visible.
    for (engine::Container* layout : {btnGrid.get(), btnTable.get()})
        if (layout) layout->layOutLater();
    co_await ShowBonusCards();
    SetupHelperAndInfo();
    ShowIntroductions();
}

void UICampaignInfo::ShowPictures() {
    // The texture is loaded only if the campaign names one. Otherwise the background is hidden.
    if (bgTex && !campaignInfo->bg.empty()) bgTex->setTexture(FileManager::LoadBG(campaignInfo->bg));
    OptionalWidgets::Show(bgTex, !campaignInfo->bg.empty());

    // A logo takes precedence over the banner. Its bundle and asset names must be set before
    // LoadLocalizer2D reads them.
    if (logo) {
        logo->bundleName = campaignInfo->bannerBundle;
        logo->assetName = campaignInfo->bannerAsset;
        logo->LoadLocalizer2D();
    } else if (!campaignInfo->bannerAsset.empty() || !campaignInfo->bannerURL.empty()) {
        banner = BannerPicture::SetBanner(campaignInfo->banner(), bannerTransform, banner, bannerTexture);
    }
}

void UICampaignInfo::ShowButtons() {
    // Entering a battle is offered only while the campaign is running, but the shops stay
    // reachable outside its time.
    OptionalWidgets::Show(btn_enterBattle, IsRunning());
    ShowButtonsWithID(btn_shop, campaignInfo->shops);
    ShowButtonsWithID(btn_gacha, campaignInfo->gachas);
    OptionalWidgets::Show(entrance_task, !campaignInfo->tasks.empty());
    OptionalWidgets::Show(entrance_taskGroup, !campaignInfo->taskGroups.empty());
}

void UICampaignInfo::ShowItems() {
    // Two lists of widgets show the same items, so the loop runs to the longer one: with sizes 2
    // and 3 it makes three passes, and the last serves only the second list.
    for (size_t i = 0; i < std::max(displayItem.size(), displayItem_updateSelfVer.size()); ++i) {
        const int id = IDAtPlace(campaignInfo->items, i), place = static_cast<int>(i);
        // An empty slot gets a blank item without a lookup. The widgets are given a pointer to
        // this local, which ends with the pass.
        const Item item = id > 0 ? ClientData::instance().GetItem(id) : Item();
        if (UITemplateCard* card = i < displayItem.size() ? displayItem[i].get() : nullptr)
            OptionalWidgets::Show(card, id > 0 && card->Setup(place, &item));
        if (UIItem* widget =
                i < displayItem_updateSelfVer.size() ? displayItem_updateSelfVer[i].get() : nullptr)
            OptionalWidgets::Show(widget, id > 0 && widget->PreSetup(&item, 0));
    }
}

void UICampaignInfo::ShowRankings() {
    const CampaignInfo& campaign = *campaignInfo;
    // A copy is kept, so the reward page and the mop-up question can use the ranking after this
    // refresh.
    myRanking =
        EventScreens::CopyOf(campaign.canRank ? ClientData::GetRanking(displayType, campaign.id) : nullptr);
    if (rankInfo && campaign.canRank) rankInfo->Setup(myRanking, campaign.rewardPointType);
    // The panel appears for any campaign that ranks, even if the player has no ranking yet, while
    // the reward button needs a ranking.
    OptionalWidgets::Show(rankInfo, campaign.canRank);
    OptionalWidgets::Show(btn_activityRankReward, myRanking.has_value());

    const std::string& guild = ClientData::instance().myProfile->knightUID;
    // This ranking is looked up by the `knightUID` of the player's profile, not by the player.
    knightRanking = EventScreens::CopyOf(
        campaign.knight_canRank ? ClientData::GetKnightRanking(displayType, campaign.id, guild) : nullptr);
    OptionalWidgets::Show(btn_campaignRankReward_knight, knightRanking.has_value());
}

void UICampaignInfo::ShowPoints() {
    const std::string& key = campaignInfo->defPointKey;
    const auto points = key.empty() ? nullptr : DefPointData::GetDataInfo(key);
    // Points can be bought only while the campaign runs, its key leads to known point data and the
    // template has the script.
    const bool isOnOffer = IsRunning() && points && btn_addPointScript;
    OptionalWidgets::Enable(btn_addPoint, isOnOffer);
    if (!btn_addPointScript) return;
    btn_addPointScript->isOnOffer = isOnOffer;
    if (points) {
        // The type must be set before InitializeData. Without point data, a button that is already
        // initialized only gets a general name.
        btn_addPointScript->type = static_cast<DefPointType>(points->id);
        btn_addPointScript->InitializeData();
    } else if (btn_addPointScript->checkInitializedFinished()) {
        btn_addPointScript->ShowName(Caption::Get("2_lobby_apTitle"));
    }
}

void UICampaignInfo::ShowTime() {
    const TimePeriod time = campaignInfo->time();
    // Used only when the campaign is not running, so a time that has not expired must still lie
    // ahead.
    const char* whyNot =
        time.IsExpiredTime(ServerUtil::serverTime()) ? "ui_time_isExpired" : "ui_time_hasNotStarted";
    OptionalWidgets::Write(activityTime, IsRunning() ? time.GetTC_DateEnd("", 0) : Caption::Get(whyNot));
}

engine::Routine<> UICampaignInfo::ShowBonusCards() {
    // Without a table the list stays empty, which also hides the entrance and blanks the hint.
    const std::vector<BonusCard> cards =
        bonusCard_table ? BonusCardsOf(*campaignInfo) : std::vector<BonusCard>();
    OptionalWidgets::Show(bonusCard_entrance, !cards.empty());
    OptionalWidgets::Write(bonusHint, BonusHintText(cards, campaignInfo->bonusMax));
    if (!bonusCard_table) co_return;
    // Set before the rows are made, to match the padded indexes that SetupBonusRow gives them.
    bonusCard_table->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await bonusCard_table->ShowListWithInfo(cards, SetupBonusRow);
}

void UICampaignInfo::SetupHelperAndInfo() {
    if (helperAndInfo) helperAndInfo->Setup(campaignInfo->infoFlag, "");
    OptionalWidgets::Show(helperAndInfo, !campaignInfo->infoFlag.empty());
}

void UICampaignInfo::ShowIntroductions() {
    // Entrances and pages are both matched to the flags by place. With one flag and three pages,
    // the first page gets the flag and the other two are closed.
    const std::vector<std::string>& flags = campaignInfo->extraFlag;
    for (size_t i = 0; i < intro_entrance.size(); ++i)
        OptionalWidgets::Show(intro_entrance[i], i < flags.size());
    for (size_t i = 0; i < intro_page.size(); ++i) {
        if (!intro_page[i]) continue;
        i < flags.size() ? intro_page[i]->SetPassiveFlag(flags[i]) : intro_page[i]->Close();
    }
    // The entrances may have changed since ShowCampaign asked for a layout, so the grid is
    // arranged once more.
    if (btnGrid) btnGrid->layOutLater();
}
