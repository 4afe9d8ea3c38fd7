/*
 * Shows the skills of the shown card and leads the player through raising or awakening one.
 * UpdateSkillList fills the special, fixed and scrolled widgets, all through SetupSkill, which
 * also hangs the refine and awaken callbacks on them. Such a callback makes a SkillOffer, and
 * OfferSkill turns it into a cost dialog or a message. Its OK sends the action through ShownCard,
 * and after the refresh RefreshSkillDetail renews an open detail. RefreshSkillRefineList is a
 * second way to the same refine action, with the costs laid out in the rows.
 */
#include "game/profile/card/SkillPage.h"

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/widgets/ScrollView.h"
#include "game/cards/dialogs/ItemConsumerForCard.h"
#include "game/cards/skills/UISkillFlow.h"
#include "game/cards/skills/UISkillInfo.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/lobby/ScreenName.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/profile/card/ShownCard.h"
#include "game/profile/rules/SkillOffer.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollViewObject.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/LookUp.h"

namespace {

constexpr int PASSIVE_INDEX = 9999;

// Wraps a bare id for SetupSkill, which wants a CardSkillLimited. Level 1 and break 0 stand in for
// learning conditions that the callers don't have.
CardSkillLimited KnownFromTheStart(int id) {
    return {.learnLV = 1, .learnBreak = 0, .id = id};
}

}  // namespace

bool SkillPage::SetupSkill(UISkillInfo& widget, const CardSkillLimited& skill, int index) {
    widget.Setup(shown.screen.object(), shown.card, shown.cardInfo, skill, index, true,
                 {this, &SkillPage::RefineSkillCB}, {this, &SkillPage::AwakenSkillCB});
    return widget.canEnhance;
}

// Needs a card and its cardInfo to be there, as neither is checked. The lists and the hint follow
// from the card's present limit, so run it again when that changes.
engine::Routine<> SkillPage::UpdateSkillList() {
    const std::vector<CardSkillLimited> all = shown.cardInfo->GetAllSkill(shown.card->limit);
    ShowSpecialSkills(all);
    if (skillFlow)
        skillFlow->Setup(shown.card, shown.cardInfo, true, {this, &SkillPage::RefineSkillCB},
                         {this, &SkillPage::AwakenSkillCB});
    if (skillFlowScrollView) skillFlowScrollView->resetPosition();
    OptionalWidgets::Enable(skillBtn, !all.empty());
    OptionalWidgets::Show(empty_skill, all.empty());

    // ShowFixedSkills stands on the left so that it runs in either case. Its answer counts only
    // when there is no scroll list; otherwise canEnhance starts as false and the rows decide.
    bool canEnhance = ShowFixedSkills(all) && !skillScrollView;
    if (skillScrollView) {
        const auto setup = [&](int index, const CardSkillLimited& skill, BaseScrollViewObject* row,
                               bool& res) {
            auto* widget = row->object()->get<UISkillInfo>();
            // Tells the list whether this row could be filled; one without the widget is logged
            // and adds nothing to the hint.
            res = widget != nullptr;
            if (!widget)
                return engine::logWarning(
                    engine::compose("Didn't attach UISkillInfo script. (skill id: {0})", skill.id));
            canEnhance |= SetupSkill(*widget, skill, index);
        };
        skillScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
        // The exchange stores the new AssetID and yields the old one. Listing card A twice keeps
        // the scroll position, while going from A to B, or listing for the first time, begins at
        // the start. An empty AssetID never counts as the same card.
        const bool isSameCard =
            std::exchange(skillsListedOf, shown.AssetID) == shown.AssetID && !shown.AssetID.empty();
        co_await skillScrollView->ShowList(all, setup, {},
                                           isSameCard ? ScrollTarget::Stay : ScrollTarget::Start);
    }
    // Must wait until the list is done, because the rows set canEnhance while they are being
    // filled.
    OptionalWidgets::Show(hint_enhanceSkill, canEnhance && !ProfileState::isOtherPlayerData);
}

void SkillPage::ShowSpecialSkills(const std::vector<CardSkillLimited>& all) {
    const int passive = shown.cardInfo->GetPassiveSkill(shown.card->limit);
    OptionalWidgets::Show(passiveSkillInfo, passive > 0);
    // The answer of SetupSkill is dropped here and for the ultimate, so these two widgets don't
    // light the hint by themselves.
    if (passiveSkillInfo && passive > 0)
        SetupSkill(*passiveSkillInfo, KnownFromTheStart(passive), PASSIVE_INDEX);

    const auto ultimate =
        std::ranges::find(all, shown.cardInfo->GetUltimateSkill(shown.card->limit), &CardSkillLimited::id);
    // The id is tested as well, so that an ultimate of 0 that happens to match an entry with id 0
    // still counts as none.
    const bool hasUltimate = ultimate != all.end() && ultimate->id > 0;
    OptionalWidgets::Show(ultimateSkillInfo, hasUltimate);
    if (ultimateSkillInfo && hasUltimate)
        SetupSkill(*ultimateSkillInfo, *ultimate, static_cast<int>(ultimate - all.begin()));
}

bool SkillPage::ShowFixedSkills(const std::vector<CardSkillLimited>& all) {
    // Leaves out skills whose enhanceMax is 1 or less, and the passive one, which has its own
    // widget.
    const std::vector<CardSkillLimited> growing = LookUp::all(all, [this](const CardSkillLimited& skill) {
        return SkillData::GetDataInfo(skill.id)->enhanceMax > 1 &&
               skill.id != shown.cardInfo->GetPassiveSkill(shown.card->limit);
    });
    bool canEnhance = false;
    // With four places and two growing skills, places 0 and 1 are filled and 2 and 3 hidden.
    // Skills beyond the last place are not shown here. The index passed on counts within
    // `growing`, not within `all`.
    for (int i = 0; i < std::ssize(skills); ++i) {
        if (skills[i] && i < std::ssize(growing)) canEnhance |= SetupSkill(*skills[i], growing[i], i);
        OptionalWidgets::Show(skills[i], i < std::ssize(growing));
    }
    if (skillsGrid) {
        skillsGrid->order = BaseScrollView::SortByNumericNameAscending;
        skillsGrid->layOut();
    }
    return canEnhance;
}

void SkillPage::ScrollToStart() {
    if (skillScrollView) skillScrollView->Refresh(ScrollTarget::Start);
}

// A skill at its cap keeps its row, without costs and without OK.
engine::Routine<> SkillPage::RefreshSkillRefineList() {
    if (!skillRefineScrollView) co_return;
    const auto setup = [this](int index, int id, BaseScrollViewObject* row, bool& res) {
        auto* dialog = row->object()->get<ItemConsumerForCard>();
        const SkillOffer offer = SkillOffer::Refining(shown.card, *shown.cardInfo, id);
        // An offer that failed for a reason other than the cap gets no row.
        res = dialog && (offer.failedReason.empty() || offer.IsAtCap());
        if (!res) return;
        // The id is captured by value because OK is pressed long after this function has returned.
        dialog->Setup(shown.AssetID, offer.materials, {this, [this, id] { DoRefineSkill(id); }}, {},
                      offer.title, {}, offer.description, offer.askTitle, offer.askContent);
        dialog->SetOKVisible(offer.failedReason.empty());
        row->SetupUID(std::to_string(index));
    };
    std::vector<int> refinable = SkillOffer::RefinableSkills(*shown.card, *shown.cardInfo);
    // Has to come before the list is moved into ShowList, after which it can't be asked whether it
    // was empty.
    OptionalWidgets::Show(skillBtn, !refinable.empty());
    skillRefineScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await skillRefineScrollView->ShowList(std::move(refinable), setup);
}

void SkillPage::RefreshSkillDetail() {
    UISkillInfo* detail = ProfileState::uiSkillInfoCache;
    // The detail may be open from an earlier tap and still hold the old card, so it is set up
    // again with the same id. A closed one is left alone.
    if (detail && detail->isActive()) SetupSkill(*detail, KnownFromTheStart(detail->id), 0);
}

void SkillPage::RefineSkillCB(int id) {
    // This check also makes sure that card and cardInfo exist before the offer dereferences them.
    if (shown.CanGrow())
        OfferSkill(SkillOffer::Refining(shown.card, *shown.cardInfo, id),
                   {this, [this, id] { DoRefineSkill(id); }});
}

void SkillPage::AwakenSkillCB(int id) {
    if (shown.CanGrow())
        OfferSkill(SkillOffer::Awakening(shown.card, *shown.cardInfo, id),
                   {this, [this, id] { DoAwakenSkill(id); }});
}

void SkillPage::OfferSkill(const SkillOffer& offer, engine::Handler<> ok) {
    // failedReason is a caption key. If it is set, the player reads the reason and no cost dialog
    // opens.
    if (!offer.failedReason.empty())
        return ServerAPI::ShowSystemMessage(Caption::Get(offer.failedReason), {});
    const auto [bundle, asset] = ScreenName::ByConfig("2_lobby_itemConsume_enhance");
    ItemConsumerForCard::OpenItemConsume(bundle, asset, shown.AssetID, offer.materials, std::move(ok), {},
                                         offer.title, {}, offer.description, offer.askTitle,
                                         offer.askContent);
}

void SkillPage::DoRefineSkill(int id) {
    shown.DoCardAction(ShownCard::EnhanceType::Skill, "refine", {{"id", id}},
                       {this, &SkillPage::RefreshSkillDetail});
}

void SkillPage::DoAwakenSkill(int id) {
    shown.DoCardAction(ShownCard::EnhanceType::AwakenSkill, "awakenSkill", {{"id", id}},
                       {this, &SkillPage::RefreshSkillDetail});
}
