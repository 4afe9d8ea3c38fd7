/*
 * Turns the builds of a piece of equipment into stats and into the text shown before its name. For
 * stats, GetStatus reads the two build ids of the piece, GetStatus_base lists the values of each
 * build, and BuildRandom rolls them with a generator seeded from the piece's id and the stat's
 * name. No roll is stored, so equal inputs must keep giving equal results. For text, the
 * SetPrefixName methods pass through GetPrefixName to showPrefix, which fills the label or hides
 * it.
 */
#include "game/masterdata/things/BuildData.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/Asset.h"
#include "game/masterdata/records/AttributeKey.h"

namespace {

// The hash that seeds the rolls. It takes the text's 16-bit units by turns into two sums.
uint32_t hashOf(const std::string& text) {
    // The sums wrap as unsigned numbers. Any change to the start values or steps gives other seeds
    // and so rerolls the stats of existing pieces.
    uint32_t sums[] = {5381, 5381};
    int turn = 0;
    for (char16_t unit : engine::toUtf16(text)) {
        if (unit == 0) break;
        uint32_t& sum = sums[turn];
        // Times 33, then mixed with the unit: 5381 and 'A' (65) give 177573 and then 177636.
        sum = ((sum << 5) + sum) ^ unit;
        turn = 1 - turn;
    }
    return sums[0] + sums[1] * 1566083941u;
}

uint32_t placeOf(const std::string& ability) {
    auto place = std::ranges::find(ProjectConfig::ABILITY_INDEX, ability);
    // The position goes into the seed, so reordering ABILITY_INDEX changes the rolls. A name
    // outside the list gives the largest unsigned value, which acts as minus one when added to the
    // hash.
    if (place == ProjectConfig::ABILITY_INDEX.end()) return UINT32_MAX;
    return static_cast<uint32_t>(place - ProjectConfig::ABILITY_INDEX.begin());
}

// Without a name the label is hidden.
bool showPrefix(engine::Label* label, const std::string& name) {
    if (!label) return false;
    label->setText(name.empty() ? "" : engine::compose(Caption::Get("2_lobby_build_hasTag"), name));
    label->object()->setActive(!name.empty());
    return !name.empty();
}

}  // namespace

double BuildInformation::BuildRandom(const std::string& ability, const std::string& hashKey, double origValue,
                                     bool isInt) const {
    if (ability.empty() || hashKey.empty() || grade < 0) return 0;
    if (grade == 0) return origValue;
    double factor = ConfigDoubleData::GetConfig("build_random_config_" + ability, -1);
    // Without a configured factor the change is 0 and the stat keeps its listed value.
    if (factor == -1) factor = 0;
    engine::SeededRandom random(static_cast<int32_t>(hashOf(hashKey) + placeOf(ability)));
    // The draw picks one of evenly spaced steps. With factor 0.5, value 100 and grade 4 a step is
    // 12.5: a draw of 1 gives -25 and so 75, a draw of 3 leaves 100.
    double change = factor * origValue / grade * (random.next(0, grade) - grade + 1);
    // Rounding follows the sign of the original value, so that negative stats mirror positive
    // ones: in the example a draw of 2 changes 100 by -12.5, rounded to -12, and -100 by 12.5,
    // rounded to 12.
    if (isInt) change = origValue >= 0 ? std::ceil(change) : std::floor(change);
    return change + origValue;
}

AbilityStatus::ForDouble BuildInformation::GetStatus_base(const std::string& hashKey) const {
    // The arguments go by position, so their order must match the constructor of ForInt.
    AbilityStatus::ForInt values(hp, mp, atk, def, agi, mag, mdef, criRate, criRateReduce, criDamageRate,
                                 criDamageRateReduce, skillPowerRate, skillPowerRateReduce, damageReduceRate,
                                 damageReduceRateReduce, penetrationReduce);
    return AbilityStatus::ConvertEach(values, [&](const std::string& ability, double value, bool isInt) {
        return BuildRandom(ability, hashKey, value, isInt);
    });
}

Row<BuildInformation> BuildData::GetDataInfo(int id) {
    return id <= 0 ? nullptr : MasterTable::GetDataInfo(id);
}

Rows<BuildInformation> BuildData::GetDataInfos(const std::vector<int>& builds) {
    return rowsWithID(builds);
}

AbilityStatus::ForDouble BuildData::GetStatus(const Asset& equip) {
    AbilityStatus::ForDouble status;
    int prefix = equip.GetAttribute(AttributeKey::Equip::buildID);
    int suffix = equip.GetAttribute(AttributeKey::Equip::buildID_suffix);
    if (prefix == 0 && suffix == 0) return status;
    for (const Row<BuildInformation>& build : GetDataInfos({prefix, suffix}))
        AbilityStatus::MergeAbility(status, build->GetStatus_base(equip.assetID));
    return status;
}

std::string BuildData::GetPrefixName(int buildID, int buildID_suffix) {
    std::string text = Caption::Get("2_lobby_build_prefix_combine");
    auto fillName = [&](const char* placeholder, int id) {
        if (id < 1)
            text = engine::replaceAll(text, placeholder, "");
        else if (Row<BuildInformation> build = GetDataInfo(id))
            text = engine::replaceAll(text, placeholder, build->GetName());
    };
    fillName("{0}", buildID);
    fillName("{1}", buildID_suffix);
    bool hasBoth = buildID >= 1 && buildID_suffix >= 1;
    // The joining text appears only between two builds; with a single one its placeholder is
    // emptied. This comes last because it depends on both ids.
    text = engine::replaceAll(text, "{2}", hasBoth ? Caption::Get("2_lobby_build_prefix_combine_tag") : "");
    return engine::compose(Caption::Get("2_lobby_build_hasTag"), text);
}

bool BuildData::SetPrefixName_byAsset(engine::Label* origName, engine::Label* prefixLabel,
                                      const Asset* equip) {
    if (!equip) return showPrefix(prefixLabel, "");
    return SetPrefixName_byID(origName, prefixLabel, equip->GetAttribute(AttributeKey::Equip::buildID),
                              equip->GetAttribute(AttributeKey::Equip::buildID_suffix));
}

bool BuildData::SetPrefixName_byID(engine::Label* origName, engine::Label* prefixLabel, int buildID,
                                   int buildID_suffix, bool zeroIsRandom) {
    if (!prefixLabel) return false;
    // The name is wrapped from the text the label holds now, so a caller has to set the plain name
    // again before each call, or the caption is applied twice.
    if (origName && HasBuildID(buildID, buildID_suffix, zeroIsRandom))
        origName->setText(engine::compose(Caption::Get("2_lobby_build_hasTag"), origName->text()));
    return showPrefix(prefixLabel, GetPrefixName(buildID, buildID_suffix));
}

bool BuildData::HasBuildID(int buildID, int buildID_suffix, bool zeroIsRandom) {
    // A 0 counts only with zeroIsRandom, and then one is enough: 0 and -1 give true, while -1 and
    // -1 give false either way.
    return buildID > 0 || buildID_suffix > 0 || (zeroIsRandom && (buildID == 0 || buildID_suffix == 0));
}
