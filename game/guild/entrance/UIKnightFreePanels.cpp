/*
 * Handles the entrance's two panels, each of which edits its own KnightInfo until the player
 * confirms. The search panel keeps its entries between openings, while the founding panel starts
 * afresh from configured values each time. Confirming a search switches to the search tab and
 * lists the reply there; confirming a founding sends the draft together with the flag taken from
 * its icon.
 */
#include "game/guild/entrance/UIKnightFree.h"

#include "engine/base/Text.h"
#include "game/guild/GuildRules.h"
#include "game/guild/entrance/UIKnightCard.h"
#include "game/guild/entrance/UIKnightFlagIcon.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/players/PlayerDialogs.h"
#include "game/social/players/PlayerTexts.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/behaviours/ConditionUIReach.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"

// The panels for searching guilds and for founding one.

using OptionalWidgets::Show;

namespace {

using Recruit = KnightInfo::Recruit;

// Sets the configured limit on the input field and checks it again on the text that comes back; a
// longer one doesn't reach ok. Length counts UTF-16 units, so an emoji outside the basic plane
// takes two. The comparison is by value even if one side is unsigned, so a negative limit would
// admit nothing.
void AskForFittingText(const std::string& titleKey, const std::string& messageKey, const std::string& sizeKey,
                       UIPopUpInputData field, PlayerDialogs::TextAction ok) {
    field.limit = ConfigIntData::GetConfig(sizeKey);
    PlayerDialogs::AskForText(titleKey, messageKey, field,
                              [ok, limit = field.limit](const std::string& text) {
                                  if (std::cmp_less_equal(engine::utf16Length(text), limit)) ok(text);
                              });
}

}  // namespace

void UIKnightFree::ChangeJoinWay(Recruit& recruitment, engine::Label* label) {
    // A mode that is none of the choices has no next one, so the cycle then begins at Auto.
    recruitment.mode = GuildRules::NextJoinWay(recruitment.mode).value_or(Recruit::Mode::Auto);
    // The null label leaves the policy's text alone.
    ShowJoinWayAndPolicy(recruitment, label, nullptr);
}

void UIKnightFree::ChangePolicy(Recruit& recruitment, engine::Label* label) {
    // The policy cycles backwards, unlike the way of joining: from the first choice it goes to the
    // last.
    recruitment.policy = GuildRules::NextPolicy(recruitment.policy, -1).value_or(Recruit::Policy::Free);
    ShowJoinWayAndPolicy(recruitment, nullptr, label);
}

// -- Searching --

void UIKnightFree::SearchKnightOpenUI() {
    // The labels are written from searchKnight, so what was entered before is shown again.
    Show(search_uiRoot, true);
    WritePlain(search_name, searchKnight.name);
    ShowJoinWayAndPolicy(searchKnight.recruitment, search_mode, search_policy);
}

void UIKnightFree::SearchKnightSetInputNameUI() {
    AskForFittingText("uipop_input", "2_lobby_knight_searchCondition_nameMsg", "2_lobby_knight_nameSize",
                      {.value = searchKnight.name}, {this, [this](const std::string& name) {
                                                         WritePlain(search_name, searchKnight.name = name);
                                                     }});
}

void UIKnightFree::SearhcKnightOk() {
    // An unticked condition is sent as None, while the choice itself stays in searchKnight for the
    // next time.
    const auto mode = search_useJoinWay->IsReach() ? searchKnight.recruitment.mode : Recruit::Mode::None;
    const auto policy = search_usePolicy->IsReach() ? searchKnight.recruitment.policy : Recruit::Policy::None;
    // At least one condition is needed: a name alone will do, and so will a ticked way of joining
    // without a name.
    if (searchKnight.name.empty() && mode == Recruit::Mode::None && policy == Recruit::Policy::None)
        return PlayerDialogs::Tell("uipop_system", "2_lobby_knight_empty_searchKnightCondition");

    // The tab must change before GetListCB is called, which takes the operation's name from it.
    // The reply then lists the guilds of this tab.
    Select(KnightFreeType::search);
    SearchKnightCancel();
    // A new search starts at the top, even if the last one was scrolled.
    isFirstTime = true;
    ServerAPI::SearchKnight(std::nullopt, searchKnight.name, mode, policy, GetListCB());
}

void UIKnightFree::SearchKnightCancel() {
    Show(search_uiRoot, false);
}

// -- Founding --

void UIKnightFree::CreateKnightOpenUI() {
    const auto configured = [](const std::string& part) {
        return ConfigIntData::GetConfig("2_lobby_knight_create_" + part);
    };
    // Clearing the draft drops whatever an earlier, cancelled founding left in it.
    knightInfo = {};
    knightInfo.recruitment.mode = Recruit::Mode::Manully;
    knightInfo.recruitment.policy = Recruit::Policy::Normal;
    knightInfo.bulletinBoard = Caption::Get("2_lobby_knight_create_recruitMsg");

    Show(create_uiRoot, true);
    // The label shows a prompt, but the draft's name stays empty until the player enters one.
    WritePlain(create_name, Caption::Get("2_lobby_knight_Condition_tapEditName"));
    WritePlain(create_recruitmentMsg, knightInfo.bulletinBoard);
    ShowJoinWayAndPolicy(knightInfo.recruitment, create_mode, create_policy);
    create_isOpening->Setup(true, "");
    // The flag's choices live in the icon, not in the draft, and are fetched from there on
    // confirming.
    create_flag->Setup(
        {configured("iconID"), configured("iconColor"), configured("bgID"), configured("bgColor")});
    ShowConditions();
}

void UIKnightFree::ShowConditions() {
    const std::vector<GuildRules::Condition> conditions = GuildRules::FoundingConditions();
    // Every condition must be met for the button's state to be true. Without conditions all_of is
    // true as well, so founding is then open, and the empty list is hidden below.
    create_btn->SetStateCustom(std::ranges::all_of(conditions, &GuildRules::Condition::isReached));
    const auto setup = [](int index, const GuildRules::Condition& condition, BaseScrollViewObject* row,
                          bool&) {
        // The padded index, such as 0003 for the fourth condition, is the name by which the rows
        // are sorted, which keeps them in the order of FoundingConditions.
        row->SetupUID(engine::compose("{0:0000}", index));
        if (auto* line = row->object()->get<ConditionUIReach>())
            line->Setup(condition.isReached, condition.text);
    };
    Show(create_conditionScrollView, !conditions.empty());
    create_conditionScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    conditionListing.Start(create_conditionScrollView->ShowList(conditions, setup, {}, ScrollTarget::Start));
}

void UIKnightFree::CreateKnightSetInputNameUI() {
    // The field opens with a name made from the player's own. It enters the draft only when
    // confirmed.
    const std::string proposal = engine::compose(Caption::Get("2_lobby_knight_createCondition_name"),
                                                 ClientData::instance().myProfile->name);
    const auto take = [this](const std::string& name) {
        // An empty text is ignored, so the earlier name and its label stay.
        if (!name.empty()) WritePlain(create_name, knightInfo.name = name);
    };
    AskForFittingText("2_lobby_knight_createCondition_nameTitle", "2_lobby_knight_createCondition_nameMsg",
                      "2_lobby_knight_nameSize",
                      {.value = proposal, .changeHint = UIPopUpInputData::CannotChange}, {this, take});
}

// What the founder writes here becomes the bulletin board.
void UIKnightFree::CreateKnightSetInputRecruitmentMsgUI() {
    const auto take = [this](const std::string& text) {
        WritePlain(create_recruitmentMsg, knightInfo.bulletinBoard = text);
    };
    AskForFittingText("2_lobby_knight_createCondition_recuitTitle",
                      "2_lobby_knight_createCondition_recuitMsg", "2_lobby_knight_hireBoardSize",
                      {.value = knightInfo.recruitment.message, .changeHint = UIPopUpInputData::CanChange},
                      {this, take});
}

void UIKnightFree::CreateKnightOk() {
    // The tick is read only now, so the draft's isOpening is not current before this point.
    knightInfo.recruitment.isOpening = create_isOpening->IsReach();
    ServerAPI::CreateKnight(knightInfo.name, knightInfo.recruitment, create_flag->GetFlag(),
                            knightInfo.bulletinBoard, JoinKnightSuccessCB("CreateKnight", "CreateKnight"));
}

void UIKnightFree::CreateKnightCancel() {
    Show(create_uiRoot, false);
}
