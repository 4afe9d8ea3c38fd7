/*
 * Answers what a card would be like after an upgrade, or at its very best. Each preview changes a
 * new or copied Card, so the usual getters can then be asked about it. StatusInput gathers what
 * the stat calculation needs, and StatsAsJson runs it and turns the result into text for display.
 */
#include "game/profile/rules/CardPreview.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/userdata/ClientData.h"

namespace CardPreview {

int LevelsGained(const Card& card, const std::vector<Stuff>& books) {
    // Summed in 64 bits, since large amounts of books could overflow an int; the sum is cut to the
    // largest int before it goes back into the card. Books without an item row add nothing.
    int64_t experience = card.experience;
    for (const Stuff& book : books)
        if (const Row<ItemInformation> item = ItemData::GetDataInfo(book.id))
            experience += int64_t{item->param2} * book.amount;
    Card after = card;
    after.experience = static_cast<int>(std::min<int64_t>(experience, std::numeric_limits<int>::max()));
    // The cap is that of the card as it is now. From level 38 with a cap of 40, books worth level
    // 45 gain 2 levels, not 7.
    return std::min(after.GetLevel(), CardData::GetMaxLevel(card, false)) - card.GetLevel();
}

std::shared_ptr<Card> AfterLimitBreak(const Card& card) {
    const auto after = std::make_shared<Card>(card);
    ++after->limit;
    return after;
}

std::shared_ptr<Card> AfterRareUp(const Card& card) {
    const auto after = std::make_shared<Card>(card);
    ++after->rare;
    return after;
}

std::vector<std::string> GainsOfRareUp(const Card& card) {
    // The key names the star count to be reached: a card with 3 stars reads the entry for 4.
    const int levels =
        ConfigIntData::GetConfig("2_rareUp_cardLevelMaxExtra_toRare" + std::to_string(card.rare + 1));
    // The second entry is there even without extra levels, as an empty text, so callers can rely
    // on two entries.
    return {std::to_string(ClientData::cardPerRareProvideGuildPoint()),
            levels < 1 ? "" : std::to_string(levels)};
}

std::shared_ptr<Card> FullyGrown(const CardInformation& row) {
    // Stars and limit breaks go in first, because both the highest level and the list of skills
    // below are worked out from them.
    const auto card = std::make_shared<Card>("", row.id, row.GetRareMax(), row.limit, 0, row.cardType);
    card->SetLevel(CardData::GetMaxLevel(*card, true), &row);
    for (const CardSkillLimited& known : row.GetAllSkill(card->limit)) {
        const Row<SkillInformation> skill = SkillData::GetDataInfo(known.id);
        card->attribute[engine::compose("skill@{0}", known.id)] = skill->GetEnhanceMax();
        // Skills without awakened levels get no awakenSkill entry at all, rather than one of 0.
        if (skill->enhanceMax_awaken >= 1)
            card->attribute[engine::compose("awakenSkill@{0}", known.id)] = skill->enhanceMax_awaken;
    }
    // One point below the total for the highest bond level, which is the figure
    // CardGifts::LargestAmount counts up to.
    card->attribute[AttributeKey::Card::kizuna] =
        ExpCurveData::GetTotalExpByLevel(row.GetKizunaMax(), row.GetKizunaCurve()) - 1;
    return card;
}

CardInformation::GetStatusInput StatusInput(const std::shared_ptr<Card>& card, bool countsRunes) {
    CardInformation::GetStatusInput input(card, true, ClientData::instance().myProfile);
    // `worn` is a local result, so its lists can be moved into the input. The same flag chooses
    // the equipment here and is passed on as isShowIsntEquip, which keeps the two in step.
    Card::EquipList worn = card->GetEquipList(countsRunes);
    input.equips = std::move(worn.equips);
    input.equips_info = std::move(worn.equips_info);
    input.isShowIsntEquip = countsRunes;
    return input;
}

std::string StatsAsJson(const std::shared_ptr<Card>& card, const CardInformation& row) {
    const auto input = StatusInput(card, ProjectConfig::DEFAULT_PROFILE_SHOW_ISNTEQUIP_ABILITY);
    return engine::writeJson(AbilityStatus::ParseToInt(row.GetStatus_all(input)));
}

}  // namespace CardPreview
