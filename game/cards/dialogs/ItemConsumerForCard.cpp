/*
 * Confirms the growth of a card or piece and previews its result. Prepare reads the stats before
 * and after, decides whether the id means a card or a piece, and hands the later stats on to the
 * skill list. Both ways of saying OK pass through AskBefore, which may put a second question
 * first; only one of them closes the dialog. The rarity dialog adds its level cap text and the
 * blinking star on top.
 */
#include "game/cards/dialogs/ItemConsumerForCard.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "game/cards/ScreenOfKey.h"
#include "game/cards/skills/UISkillInfo.h"
#include "game/cards/tiles/UICard.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/net/NetHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/lists/Rows.h"
#include "game/ui/screens/UIPopUp_.h"

namespace {

constexpr float BLINK_SECONDS = 0.5f;

std::string StatChangesAsJson(const AbilityStatus::ForInt& before, const AbilityStatus::ForInt& after) {
    engine::Dictionary<std::string, std::string> texts;
    for (const char* stat : {"hp", "mp", "atk", "mag", "def", "mdef", "agi"}) {
        const int gain = after.GetAbility(stat) - before.GetAbility(stat);
        // A loss brings its own minus sign, so only a gain gets a plus: 120 growing to 150 becomes
        // 120[FFD95F]+30[-]. Without a change the coloured part is empty.
        const std::string change = gain == 0 ? "" : (gain > 0 ? "+" : "") + std::to_string(gain);
        texts[stat] = engine::compose("{0}[FFD95F]{1}[-]", before.GetAbility(stat), change);
    }
    return engine::writeJson(texts);
}

void Blink(engine::Sprite& overlay, bool blinks) {
    // The same star may still be fading from an earlier showing. Its tween goes first and the
    // alpha returns to full, so that a star that no longer blinks isn't left half faded.
    if (auto* old = overlay.object()->get<engine::TweenAlpha>()) old->destroy();
    overlay.setAlpha(1);
    if (!blinks) return;
    overlay.object()->setActive(true);
    engine::TweenAlpha* fade = engine::TweenAlpha::begin(overlay.object(), BLINK_SECONDS, 0);
    // Runs to transparent and back without end, half a second each way.
    fade->style = engine::TweenStyle::PingPong;
    fade->curve = engine::Curve::easeInOut();
}

}  // namespace

void ItemConsumerForCard::OpenItemConsume(const std::string& bundle, const std::string& asset,
                                          const std::string& CardAssetID, std::vector<Stuff> fixedConsume,
                                          Action okCB, Action noCB, const std::string& title,
                                          const Texts& ability_json, const Texts& str,
                                          const std::string& preAskTitle, const std::string& preAskContent,
                                          const std::string& hint) {
    auto* dialog = ScreenOfName<ItemConsumerForCard>(bundle, asset);
    if (!dialog) return;
    dialog->Setup(CardAssetID, std::move(fixedConsume), std::move(okCB), std::move(noCB), title, ability_json,
                  str, preAskTitle, preAskContent, hint);
    dialog->object()->setActive(true);
}

bool ItemConsumerForCard::Prepare(const std::string& CardAssetID, const Texts& ability_json, const Texts&) {
    ResetUI();
    AbilityStatus::ForInt before, after;
    // Both stats are needed for a comparison. With fewer, the panel is hidden and the skills are
    // described with default stats.
    const bool hasChanges = ability_json.size() >= 2;
    if (hasChanges) {
        engine::readJson(ability_json[0], before);
        engine::readJson(ability_json[1], after);
        if (changeAbility) changeAbility->SetSource(StatChangesAsJson(before, after));
    }
    OptionalWidgets::Show(changeAbility, hasChanges);
    // An id that is not among the player's cards is taken for a piece. An empty id keeps the card
    // of the last set-up, if there was one.
    const bool isForCard = TakeCard(CardAssetID);
    if (pieceUI && !isForCard) pieceUI->Setup(0, CardAssetID);
    OptionalWidgets::Show(pieceUI, !isForCard);
    if (!isForCard) return true;
    OptionalWidgets::Show(skillPowerGroupObj, card->cardType != static_cast<int>(CardData::Type::MemoryCard));
    ShowSkills(after);
    return true;
}

void ItemConsumerForCard::ShowSkills(const AbilityStatus::ForInt& after) {
    const Row<CardInformation> row = CardData::GetDataInfo(card->id);
    if (!skill_uiTable || !row) return;
    // The preview looks one limit break ahead: a card at limit 2 lists the skills of limit 3 and
    // describes them at that limit.
    const int nextLimit = card->limit + 1;
    // The table fills all its rows in its first step.
    const auto setup = [&](int index, const CardSkillLimited& skill, BaseUITableObject* listed, bool&) {
        auto* shown = listed->object()->get<UISkillInfo>();
        if (!shown) return;
        shown->Setup(object(), card, row, skill, index, true);
        // Enhancements are stored per skill under a composed key, such as skill@301 for skill 301.
        const int enhancements = card->GetAttribute("skill@" + std::to_string(skill.id));
        OptionalWidgets::Write(
            shown->extraLabel,
            shown->skillInfo->GetInfo(after.atk, after.mag, enhancements, after.skillPowerRate, nextLimit));
    };
    skill_uiTable->SetSort(NumericNameOrder{.isAscending = true});
    // The rows have to be filled before this method returns, because setup refers to its local
    // variables and to `after`.
    CoRoutineHub::GetInstance()->start(skill_uiTable->ShowListWithInfo(row->GetAllSkill(nextLimit), setup));
}

void ItemConsumerForCard::AskBefore(Action confirmed) {
    // Without a title, or during the tutorial, the action runs at once with no popup in between.
    if (preAskTitle.empty() || netHooks.lobby.InTutorial()) return confirmed();
    // Declining runs an empty action, so this dialog stays as it is and neither okCB nor noCB is
    // called.
    UIPopUp_::Open(preAskTitle, preAskContent, std::move(confirmed), Action());
}

void ItemConsumerForCard::Ok() {
    // The base class is named on purpose: a plain Ok() would come back to this override and ask
    // again.
    AskBefore({this, [this] { CardItemConsumer::Ok(); }});
}

void ItemConsumerForCard::Ok_withoutClose() {
    AskBefore({this, [this] {
                   ForgetShownCard();
                   // Runs a copy, since the callback may set this still open dialog up again and
                   // so replace okCB while it is running.
                   Action{okCB}();
               }});
}

// -- Rarity --

bool ItemConsumerForCardRareUp::Prepare(const std::string& CardAssetID, const Texts& ability_json,
                                        const Texts& str) {
    OptionalWidgets::Show(levelMaxRoot, str.size() > 1 && !str[1].empty());
    // Setup writes the messages only after Prepare, so the layout is put off until their sizes are
    // known.
    if (msgTable) msgTable->layOutLater();
    return ItemConsumerForCard::Prepare(CardAssetID, ability_json, str);
}

void ItemConsumerForCardRareUp::InitializeUI() {
    ItemConsumerForCard::InitializeUI();
    // Stars count from 0, so a card of rarity 3 blinks the fourth, the one it is about to gain.
    // The others are visited too, to stop a blink left from another card. For a piece without a
    // card nothing is touched.
    for (int i = 0; card && i < std::ssize(stars); ++i)
        if (stars[i] && stars[i]->reach_new) Blink(*stars[i]->reach_new, i == card->rare);
}
