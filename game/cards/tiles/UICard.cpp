/*
 * Fills the widgets of one card tile from the data that the base class has looked up. Setup
 * handles what follows from the card's master data, such as sprites and role icon; RefreshUI adds
 * what depends on the player's own card, and turns to ResetUI when there is no info_card. Gains
 * take two steps: SetExpAdder and SetAttributeAdder store them, and the next refresh hands them to
 * the animations in ShowGains.
 */
#include "game/cards/tiles/UICard.h"

#include "engine/base/Text.h"
#include "game/cards/CardHooks.h"
#include "game/cards/tiles/RoleIconDisplayer.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/net/NetHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/values/ExpAnimation.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

// An index from zero, so this is the fifth member of a team.
constexpr int HERO_PLACE = 4;

// Gives the index from zero, or -1 if the team or card is missing. A card with an empty assetID
// counts as absent, since it would otherwise match an empty entry among the members.
int PlaceInTeam(const Team* team, const Card* card) {
    if (!team || !card || card->assetID.empty()) return -1;
    const auto found = std::ranges::find(team->member, card->assetID);
    return found == team->member.end() ? -1 : static_cast<int>(found - team->member.begin());
}

// Place 0 is the leader, and later places have their number put into the caption. The text for -1
// is empty, which UpdateCorrectTeamHint takes as the sign to hide the label.
std::string NameOfTeamPlace(int idx) {
    if (idx == -1) return "";
    if (idx == 0) return Caption::Get("2_lobby_choose_team_leader");
    const bool isHero = idx == HERO_PLACE && ProjectConfig::HERO;
    return engine::compose(Caption::Get(isHero ? "2_hero_chooseHero" : "2_lobby_choose_team_teaammate"), idx);
}

// The share of the present level that is done: with bounds of 100 and 300, an experience of 150
// gives 50 / 200 = 0.25. The result is not clamped. The curve is tested before the card, so a
// level that needs no experience shows a full bar even without a card.
float PartOfLevel(const Card* card, int level, int curve) {
    const int lower = ExpCurveData::GetTotalExpByLevel(level - 1, curve);
    const int upper = ExpCurveData::GetTotalExpByLevel(level, curve);
    if (upper < 1) return 1;
    if (!card) return 0;
    // Equal bounds would divide by zero, so they count as a finished level.
    return upper > lower ? static_cast<float>(card->experience - lower) / static_cast<float>(upper - lower)
                         : 1;
}

}  // namespace

bool UICard::Setup(const std::string& specifyUUID) {
    if (!UITemplateCard::Setup(specifyUUID)) return false;
    // A missing info_card is no failure: Setup still succeeds, and RefreshUI then empties the
    // tile.
    if (!info_card) return true;
    InitializeSpriteContent(elemB, elemB_prefix + std::to_string(info_card->elem));
    InitializeSpriteContent(elemS, elemS_prefix + std::to_string(info_card->elem));
    InitializeSpriteContent(jobS, jobS_prefix + std::to_string(info_card->job));
    if (roleIconDisplayer) roleIconDisplayer->Show(info_card->role);

    const bool isInTutorial = netHooks.lobby.InTutorial();
    if (isInTutorial) OfferToTutorial();
    OptionalWidgets::Show(doubleClickForCharaProfile, !isInTutorial);
    // Without checkOwnThisCard the hint is left as it is, neither shown nor hidden.
    if (checkOwnThisCard)
        OptionalWidgets::Show(notOwnHint, !LookUp::first(ClientData::instance().myCards, &Card::id, id));
    return true;
}

// Gives the tile's button an ID made from the card, such as "GetCharaProfileUI_12" for id 12, and
// registers it. An ID that is already set stays, so a repeated Setup does not register again. The
// ID has to be set before RegisterID, which gets no argument.
void UICard::OfferToTutorial() {
    if (clickContainer && !clickContainer->buttonID.empty()) return;
    if (!clickContainer) clickContainer = object()->get<UIButton>();
    if (!clickContainer) return;
    clickContainer->buttonID = "GetCharaProfileUI_" + std::to_string(id);
    clickContainer->RegisterID();
}

void UICard::RefreshUI(const std::string& specifyUUID) {
    // The Show methods below read info_card without a test of their own, so this has to come
    // first.
    if (!info_card) return ResetUI(specifyUUID);
    ShowLevel();
    OptionalWidgets::Show(spriteBG, true);
    ShowTeamMarks();
    ShowGains();
    ShowTags();
    UITemplateCard::RefreshUI(specifyUUID);
}

void UICard::ResetUI(const std::string& specifyUUID) {
    using OptionalWidgets::Show;
    UITemplateCard::ResetUI(specifyUUID);
    ResetSpriteContent(elemB, elemB_emptyName);
    ResetSpriteContent(elemS, elemS_emptyName);
    ResetSpriteContent(jobS, jobS_emptyName);
    Show(roleIconDisplayer, false);
    Show(levelLabel, false);
    Show(isTeamMemberHint, false);
    Show(spriteBG, false);
    if (expBar) expBar->setValue(0);
    // -1 yields an empty name, which also hides the label.
    UpdateCorrectTeamHint(-1);
    // The arguments stand in the order that ShowGains uses: present value, gain, curve and
    // maximum.
    for (ExpAnimation* gain : {ExpAdder.get(), AttributeKizunaAdder.get()})
        if (gain) gain->Setup(0, 0, 0, 1);
    for (engine::Label* label : abilityList) OptionalWidgets::Write(label, "");
}

// A card that nobody owns shows the highest level that it could have.
void UICard::ShowLevel() {
    if (!levelLabel && !expBar) return;
    // The temporary Card serves only to ask GetMaxLevel, with the highest rarity and the limit
    // from the master data.
    const int level =
        thisCard ? thisCard->GetLevel(info_card.get())
                 : CardData::GetMaxLevel(Card("", id, info_card->GetRareMax(), info_card->limit, 0), false);
    OptionalWidgets::Write(levelLabel, std::to_string(level));
    OptionalWidgets::Show(levelLabel, true);
    if (expBar) expBar->setValue(PartOfLevel(thisCard.get(), level, info_card->expCurve));
}

// The two marks look at different teams: the text at the one in the editor, the hint at the first
// "normal" one. The leader has place 0, so membership is tested with >= 0.
void UICard::ShowTeamMarks() {
    if (correctTeamHint) UpdateCorrectTeamHint(PlaceInTeam(cardHooks.GetEditedTeam().get(), thisCard.get()));
    if (isTeamMemberHint)
        isTeamMemberHint->setActive(
            PlaceInTeam(ClientData::instance().GetTeam("normal", 0).get(), thisCard.get()) >= 0);
}

void UICard::UpdateCorrectTeamHint(int idx) {
    if (!correctTeamHint) return;
    correctTeamHint->setText(NameOfTeamPlace(idx));
    OptionalWidgets::Show(correctTeamHint, !correctTeamHint->text().empty());
}

// Hides the animation so that the next ShowGains sets it up while inactive and then starts it by
// showing it. Without an ExpAdder the gain is not stored.
void UICard::SetExpAdder(int gained) {
    if (!ExpAdder) return;
    addExp = gained;
    OptionalWidgets::Show(ExpAdder, false);
}

// Stores the gain for any key, replacing an earlier one, but only kizuna has an animation to hide.
void UICard::SetAttributeAdder(const std::string& key, int add) {
    addAttribute[key] = add;
    if (key == AttributeKey::Card::kizuna) OptionalWidgets::Show(AttributeKizunaAdder, false);
}

void UICard::ShowGains() {
    if (thisCard && ExpAdder)
        ExpAdder->Setup(thisCard->experience, addExp, info_card->expCurve,
                        CardData::GetMaxLevel(*thisCard, false));
    if (thisCard && AttributeKizunaAdder) {
        // A null pointer means that no gain was stored for this key, which counts as 0.
        const int* gain = addAttribute.get(AttributeKey::Card::kizuna);
        AttributeKizunaAdder->Setup(thisCard->GetAttribute(AttributeKey::Card::kizuna), gain ? *gain : 0,
                                    info_card->GetKizunaCurve(), info_card->GetKizunaMax());
    }
    for (ExpAnimation* bar : {ExpAdder.get(), AttributeKizunaAdder.get()}) {
        // The order matters: both bars have their values by now. One that is already active would
        // not notice being shown again, so it is updated directly.
        if (bar && bar->isActive() && thisCard) bar->UpdateUI();  // else showing it does
        OptionalWidgets::Show(bar, thisCard != nullptr);
    }
}

void UICard::ShowTags() {
    if (tagPrefab && tagTable) TagLabels::Show(info_card->GetTag(), *tagPrefab, *tagTable, tagList, infoList);
}

void UICard::WatchInfo(engine::Object* go) {
    if (go) TagLabels::WatchInfoAction(go->name, infoList, infoLabel, infoBtn);
}

// Writes the stats that are at least 1 into the labels without gaps, in the order of the
// dictionary. With HP 120, ATK 0 and DEF 30 in that order, the first two labels get HP and DEF.
// Keys outside shownStats count as 0, and stats beyond the last label are dropped. Labels that are
// not reached keep their text.
void UICard::SetMemoryCardAbility(const engine::Dictionary<std::string, int>& abilityKeyList,
                                  const AbilityStatus::ForInt& status_all) {
    static constexpr std::string_view shownStats[] = {"HP", "ATK", "DEF", "AGI", "MAG", "MDEF"};
    size_t next = 0;
    for (const auto& [key, unused] : abilityKeyList) {
        if (next >= abilityList.size()) return;
        const int stat = std::ranges::count(shownStats, key) ? status_all.GetAbility(key) : 0;
        if (stat >= 1) OptionalWidgets::Write(abilityList[next++], key + "：\n" + std::to_string(stat));
    }
}

void UICard::InitializeSpriteContent(engine::Sprite* target, const std::string& spriteName) {
    if (!target) return;
    target->setSpriteName(spriteName);
    // isValid is asked after the new name is set, so it judges the new sprite.
    target->object()->setActive(target->isValid());  // memory cards have neither element nor job
    target->sizeToPicture();
}

// An empty name hides the object; InitializeSpriteContent activates it again once it has a valid
// sprite.
void UICard::ResetSpriteContent(engine::Sprite* target, const std::string& spriteName) {
    if (!target) return;
    if (spriteName.empty())
        target->object()->setActive(false);
    else
        target->setSpriteName(spriteName);
    target->sizeToPicture();
}
