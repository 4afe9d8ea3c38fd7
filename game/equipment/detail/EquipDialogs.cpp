/*
 * Builds the confirmation dialogs for everything that can be done to a piece of equipment. An
 * action first checks that it is possible, then gathers price, title and before-and-after texts
 * into a Question and passes it to Ask or AskShowingPiece. The piece is never changed here: the
 * caller's handler does the work once the dialog calls it. ChooseCustomisation differs in that it
 * names no price and just settles which customisation is meant, which ReCustomize then takes as an
 * argument.
 */
#include "game/equipment/detail/EquipDialogs.h"

#include "engine/base/Text.h"
#include "game/cards/ScreenOfKey.h"
#include "game/cards/dialogs/ItemConsumerForCard.h"
#include "game/cards/dialogs/ItemConsumerForEquip.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveAbilityData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/BuildData.h"
#include "game/masterdata/things/RefineData.h"
#include "game/net/ServerAPI.h"
#include "game/ui/screens/UIPopUpOptions.h"

namespace EquipDialogs {
namespace {

using engine::compose;

// Title and text of a further confirmation; both stay empty where an action has none.
struct SecondQuestion {
    std::string title = {}, text = {};
};

// Everything a dialog needs, so that an action can name the parts it uses and leave the others at
// their defaults.
struct Question {
    std::string dialog;  // ends its configuration key
    std::string title;
    std::vector<Stuff> cost;
    ItemConsumer::Texts texts;
    std::string assetID = {};  // of the card that it shows
    SecondQuestion second = {};
    std::string hintKey = {};
};

void Ask(const Question& question, Action ok) {
    // "enhance" gives "2_lobby_itemConsume_enhance", and the two configuration entries ending in
    // _uiBundle and _uiAsset say which screen to load. A new dialog name therefore needs both
    // entries.
    const std::string key = "2_lobby_itemConsume_" + question.dialog;
    ItemConsumerForCard::OpenItemConsume(ConfigStringData::GetConfig(key + "_uiBundle"),
                                         ConfigStringData::GetConfig(key + "_uiAsset"), question.assetID,
                                         question.cost, std::move(ok), {}, question.title, {}, question.texts,
                                         question.second.title, question.second.text,
                                         question.hintKey.empty() ? "" : Caption::Get(question.hintKey));
}

// For dialogs whose answer carries an asset. The screen is found by the key itself instead of
// through the two configuration entries, and hintKey is not used.
void AskShowingPiece(const Question& question, ItemConsumerForEquip::OkCallback ok) {
    auto* dialog = ScreenOfKey<ItemConsumerForEquip>("2_lobby_itemConsume_" + question.dialog);
    if (!dialog) return;
    dialog->Setup(question.assetID, question.cost, std::move(ok), {}, question.title, {}, question.texts,
                  question.second.title, question.second.text);
    // Activated after Setup, so the dialog does not appear with the contents of an earlier
    // question.
    dialog->object()->setActive(true);
}

std::string Linked(const std::string& first, const std::string& second) {
    return first + Caption::Get("2_equip_customize_timesAndContent_link") + second;
}

std::string TitleOf(const std::string& actionKey, const Piece& piece) {
    return Linked(Caption::Get(actionKey), piece.info.GetName());
}

SecondQuestion IfConfigured(const std::string& switchKey, const std::string& captionKey) {
    // Any value other than 1 leaves both texts empty.
    if (ConfigIntData::GetConfig(switchKey) != 1) return {};
    return {Caption::Get(captionKey + "_askTitle"), Caption::Get(captionKey + "_askInfo")};
}

// What an action would add to the piece. The fields are differences, so the default describes the
// piece as it is now.
struct Gain {
    int enhance = 0, limit = 0, rare = 0, enhanceBonus = 0;
};

// One to a line.
std::string StatsOf(const Piece& piece, Gain gain = {}) {
    const std::string stats =
        piece.info.GetAbilityString(piece.enhance() + gain.enhance, piece.asset.limit + gain.limit,
                                    piece.asset.rare + gain.rare, piece.enhanceBonus() + gain.enhanceBonus);
    // The ability string parts its stats with this full-width comma; a string joined in another
    // way would stay on one line.
    return engine::replaceAll(stats, "、", "\n");
}

// The order is fixed: stats now, level now, stats after, level after. The level is passed in
// because actions count it differently, and the second one is always level + 1.
ItemConsumer::Texts BeforeAndAfter(const Piece& piece, Gain gain, const std::string& levelKey, int level) {
    const std::string format = Caption::Get(levelKey);
    return {StatsOf(piece), compose(format, level), StatsOf(piece, gain), compose(format, level + 1)};
}

void Refuse(const std::string& captionKey) {
    ServerAPI::ShowSystemMessage(Caption::Get(captionKey), {});
}

// Without a wearer the piece's own id stands for the card: an empty one would leave the last card in the
// dialog.
void AskForRefine(const Piece& piece, const std::string& actionKey, const Piece::Step& step,
                  ItemConsumer::Texts texts, Action ok) {
    Ask({.dialog = "enhance",
         .title = TitleOf(actionKey, piece),
         .cost = step.cost,
         .texts = std::move(texts),
         .assetID = piece.Wearer() ? piece.asset.bindingAssetID : piece.asset.assetID,
         .second = IfConfigured("charaProfile_AskForRefineEquipment", "2_lobby_character_equipRefine")},
        std::move(ok));
}

// Empty when these customisations give no bonus, which ReCustomize uses as its test for a valid
// one. Passing a single customisation gives the bonus of that one alone.
std::string BonusOf(const Piece& piece, const std::vector<EquipCustomize>& customisations) {
    const auto bonus = piece.info.GetCustomizeAbility(piece.asset.rare, customisations);
    return bonus ? bonus->GetAbilityString() : "";
}

// What the customisation of that number may turn out to be.
std::string PossibleAbilities(const Piece& piece, int number) {
    std::vector<std::string> outcomes;
    // Each curve is one possible outcome. Abilities within a curve are joined by the link symbol
    // and the curves by the conjunction, so {Attack, Defence} and {HP} read as two alternatives.
    for (const int curve : piece.info.curveAbility_customize) {
        const auto row = CurveAbilityData::GetDataInfo(curve, piece.asset.rare, number);
        // A curve without a row for this rarity and number cannot come up, so it is left out.
        if (!row) continue;
        std::vector<std::string> names;
        for (const auto& [name, value] : row->GetAbilityList()) names.push_back(Caption::GetAbility(name));
        outcomes.push_back(engine::join(names, Caption::Get("ability_link_symbol")));
    }
    return engine::join(outcomes, Caption::Get("ability_link_conjunction"));
}

std::string NameOfCustomisation(int number) {
    return compose(Caption::Get("2_equip_customize_times"), number);
}

std::string WhatIsRolled(const EquipmentInformation& info) {
    // Names just the parts that have a regacha id above 0, so the text promises no new suffix for
    // a piece that cannot roll one.
    std::vector<std::string> rolled;
    if (info.regachaID_prefix > 0) rolled.push_back(Caption::Get("2_equip_refreshBuild_hasPrefix"));
    if (info.regachaID_suffix > 0) rolled.push_back(Caption::Get("2_equip_refreshBuild_hasSuffix"));
    return Caption::Get("2_equip_refreshBuild") + "\n" + engine::join(rolled, Caption::Get("ui_plus"));
}

// The first that the player can pay, or else the last.
std::vector<Stuff> PriceOfNewBuild(const EquipmentInformation& info) {
    int option = 0;
    std::vector<Stuff> price = RefineTypeAction::GetReplaceStuff(info.refineType_regacha, option, 0);
    // at() throws if the piece lists no refine type at that option, so callers must first know
    // that the build can be refreshed; RefreshBuild checks this.
    return price.empty() ? RefineData::GetRefineRequire(info, info.refineType_regacha.at(option), 0) : price;
}

}  // namespace

void RefineEquipment(const Piece& piece, Action ok) {
    // A maximum of 0 means no limit here, so such a piece is not refused. The test comes before
    // the one for the refine type, so a finished piece is told that it is at its maximum.
    if (piece.enhanceMax() != 0 && piece.enhance() >= piece.enhanceMax())
        return Refuse("2_lobby_equip_max_enhance");
    if (piece.info.refineType_enhance == -1) return Refuse("2_lobby_enhance_cant_find_refineType");
    // The level shown is one above the stored count: a piece with enhance 4 reads 5 before and 6
    // after.
    AskForRefine(piece, "2_lobby_character_equipEnhance", piece.Refine(),
                 BeforeAndAfter(piece, {.enhance = 1}, "x_level_format", piece.enhance() + 1), std::move(ok));
}

void RefineBonusEquipment(const Piece& piece, Action ok) {
    // Here 0 is a real limit, unlike in RefineEquipment: a piece with max_enhanceBonus 0 is
    // refused at once.
    if (piece.enhanceBonus() >= piece.info.max_enhanceBonus) return Refuse("2_lobby_equip_max_enhanceBonus");
    if (piece.info.refineType_enhanceBonus == -1)
        return Refuse("2_lobby_equip_refineTypeInvalid_enhanceBonus");
    // The bonus is shown as it is stored, so 2 reads as 2 before and 3 after.
    AskForRefine(piece, "2_lobby_asset_equip_refineBonus", piece.RefineBonus(),
                 BeforeAndAfter(piece, {.enhanceBonus = 1}, "2_equip_level_type_2", piece.enhanceBonus()),
                 std::move(ok));
}

// Ends in one of two dialogs, depending on what the price asks for. The handler receives the
// duplicate picked to be spent, or null when the ordinary dialog was used.
void LimitBreak(const Piece& piece, engine::Handler<std::shared_ptr<Asset>> ok) {
    const Piece::Step step = piece.LimitBreak();
    // Gives up without a message, unlike the two refinements, so the caller gets no sign that
    // nothing was asked.
    if (!step.isPossible) return;
    Question question{.dialog = "enhance",
                      .title = TitleOf("2_lobby_asset_equip_limitBreak", piece),
                      .cost = step.cost,
                      .texts = BeforeAndAfter(piece, {.limit = 1}, "2_lobby_itemConsume_equip_limitBreak",
                                              piece.asset.limit),
                      .assetID = piece.asset.assetID,
                      .second = IfConfigured("equip_AskForLimitBreak", "2_lobby_equip_limitbreak")};
    // No particular piece has to be picked, so the plain dialog will do and the handler gets null.
    if (!RefineData::IsRequireHadOwn(piece.asset.id, step.cost)) return Ask(question, [ok] { ok(nullptr); });

    question.dialog = "equip_limitbreak";
    question.title = piece.info.GetName();
    AskShowingPiece(question, [ok](std::shared_ptr<Asset> duplicate) {
        // An answer without a duplicate is dropped here. Passed on, it would look like the null of
        // the ordinary dialog.
        if (duplicate) ok(duplicate);
    });
}

// Uses the dialog that shows the piece, but ignores the asset it answers with, as the handler
// needs none.
void RareUp(const Piece& piece, Action ok) {
    const Piece::Step step = piece.RareUp();
    if (!step.isPossible) return;
    const int rare = piece.asset.rare;
    // The texts are ordered differently from BeforeAndAfter: both rarities come first, then both
    // sets of stats. A piece of rarity 3 gives "3", "4", its present stats and those at rarity 4.
    AskShowingPiece({.dialog = "equip_rareup",
                     .title = TitleOf("2_lobby_asset_equip_rareUp", piece),
                     .cost = step.cost,
                     .texts = {std::to_string(rare), std::to_string(rare + 1), StatsOf(piece),
                               StatsOf(piece, {.rare = 1})},
                     .assetID = piece.asset.assetID},
                    [ok](std::shared_ptr<Asset>) { ok(); });
}

// Rolls a new build for the piece. The result is random, so the right side tells what will be
// rolled instead of showing stats.
void RefreshBuild(const Piece& piece, Action ok) {
    if (!piece.info.CanRefreshBuild()) return;
    const std::string build =
        BuildData::GetPrefixName(piece.asset.GetAttribute(AttributeKey::Equip::buildID),
                                 piece.asset.GetAttribute(AttributeKey::Equip::buildID_suffix));
    const std::string present = compose(Caption::Get("2_lobby_itemConsumer_combineBuild"), build) + "\n" +
                                BuildData::GetStatus(piece.asset).GetAbilityString();
    // The space belongs to the build's name, so a piece without a build does not start with a
    // blank.
    const std::string name = (build.empty() ? "" : build + " ") + piece.info.GetName();
    Ask({.dialog = "regacha",
         .title = Linked(Caption::Get("2_equip_refreshBuild"), name),
         .cost = PriceOfNewBuild(piece.info),
         .texts = {present, "", WhatIsRolled(piece.info), ""},
         .second = {name, Caption::Get("2_equip_refreshBuild_doubleCheckMsg")},
         .hintKey = "2_equip_refreshBuild_hint"},
        std::move(ok));
}

// Adds one more customisation. The outcome is not known yet, so the dialog lists the possible
// abilities for the next number.
void Customize(const Piece& piece, Action ok) {
    const Piece::Step step = piece.Customize();
    if (!step.isPossible) return;
    const std::vector<EquipCustomize> present = piece.Customisations();
    // With 1 used and a maximum of 3, the text before is given 1 used, 2 left and the present
    // bonus.
    const int used = static_cast<int>(present.size());
    const std::string before = Caption::Get(used > 0 ? "2_lobby_itemConsumer_customizeBefore"
                                                     : "2_lobby_itemConsumer_customizeBefore_empty");
    Ask({.dialog = "customize",
         .title = TitleOf("2_equip_customize", piece),
         .cost = step.cost,
         .texts = {compose(before, used, piece.info.max_customize - used, BonusOf(piece, present)),
                   Caption::Get("2_lobby_itemConsumer_customize_hint_before"),
                   compose(Caption::Get("2_lobby_itemConsumer_customizeAfter"),
                           PossibleAbilities(piece, piece.NextCustomisation())),
                   Caption::Get("2_lobby_itemConsumer_customize_hint_after")},
         .second = {piece.info.GetName(), Caption::Get("2_equip_customize_doubleCheckMsg")},
         .hintKey = "2_equip_customize_hint"},
        std::move(ok));
}

// Removes all customisations at once, so the text before shows their combined bonus. A piece that
// has none is passed over silently.
void ClearCustomize(const Piece& piece, Action ok) {
    const std::vector<EquipCustomize> present = piece.Customisations();
    if (present.empty()) return;
    const auto price =
        RefineData::GetDataInfo(ConfigIntData::GetConfig("equip_customize_refineID_clearAll"), 0, true);
    // A price that is not configured stops the action; going on would read through a null row.
    if (!price) return;
    Ask({.dialog = "customizeClear",
         .title = TitleOf("2_equip_customize_clear", piece),
         .cost = price->GetAllRequire(),
         .texts = {compose(Caption::Get("2_lobby_itemConsumer_customizeClearBefore"),
                           BonusOf(piece, present)),
                   Caption::Get("2_lobby_itemConsumer_customizeClear_hint_before"),
                   Caption::Get("2_lobby_itemConsumer_customizeClearAfter"),
                   Caption::Get("2_lobby_itemConsumer_customizeClear_hint_after")},
         .hintKey = "2_equip_customizeClear_hint"},
        std::move(ok));
}

// Offers one option for each customisation, labelled with its number and its own bonus. The
// options share one handler, so the answer must tell them apart.
void ChooseCustomisation(const Piece& piece, engine::Handler<int> chosen) {
    UIPopUpOptions::Options options;
    for (const EquipCustomize& present : piece.Customisations())
        options.push_back({Linked(NameOfCustomisation(present.slot), BonusOf(piece, {present})), chosen});
    if (options.empty()) return;
    // With a single customisation there is nothing to choose, so the handler runs at once. The 0
    // is its place in the list, not its slot number.
    if (options.size() == 1) return chosen(0);
    UIPopUpOptions::Open(piece.info.GetName(), Caption::Get("2_equip_customize_redo_choose_customize_times"),
                         std::move(options));
}

void ReCustomize(const Piece& piece, const EquipCustomize& customisation, Action ok) {
    const int number = customisation.slot;
    // A slot of 0 or less is not looked up and leaves the bonus empty, so one test below covers a
    // bad number and a missing bonus alike.
    const std::string bonus = number > 0 ? BonusOf(piece, {customisation}) : "";
    if (bonus.empty())
        return engine::logWarning(
            compose("Cannot find attribute({0}) or customize times({1})", bonus, number));
    // The slot number goes into the look-up, so redoing the second customisation may cost
    // something else than redoing the first; ClearCustomize passes 0 instead.
    const auto price =
        RefineData::GetDataInfo(ConfigIntData::GetConfig("equip_customize_refineID_redo"), number, true);
    if (!price) return;
    Ask({.dialog = "customizeReDo",
         .title = TitleOf("2_equip_customize_redo", piece),
         .cost = price->GetAllRequire(),
         .texts = {compose(Caption::Get("2_lobby_itemConsumer_customizeReDoBefire"),
                           NameOfCustomisation(number), bonus),
                   Caption::Get("2_lobby_itemConsumer_customize_hint_before"),
                   compose(Caption::Get("2_lobby_itemConsumer_customizeReDoAfter"),
                           PossibleAbilities(piece, number)),
                   Caption::Get("2_lobby_itemConsumer_customize_hint_after")},
         .hintKey = "2_equip_customizeReDo_hint"},
        std::move(ok));
}

}  // namespace EquipDialogs
