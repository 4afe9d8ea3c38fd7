/*
 * Does the arithmetic on stat blocks and turns them into texts. Two tables pair each name with its
 * field in ForInt and in ForDouble, and most functions loop over them instead of naming fields.
 * Stored ForInt blocks are widened to ForDouble, summed by MergeAbility, and then shown, ranked by
 * GetBP or brought back by ParseToInt. hitRate and fleeRate stand in neither table, so sums,
 * conversions and lookups pass them by. A new statistic needs a table entry and also a place in
 * the constructors, GetBP and GetConfig, which spell the fields out.
 */
#include "game/masterdata/cards/AbilityStatus.h"

#include <algorithm>
#include <numeric>
#include <strings.h>

#include "engine/base/Rounding.h"
#include "engine/base/Text.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/language/Caption.h"

namespace {

using ForInt = AbilityStatus::ForInt;
using ForDouble = AbilityStatus::ForDouble;

// Number is the field's type in ForInt: int for base statistics, double for rates. In ForDouble
// both kinds are double, so one loop body can serve either table.
template <class Number>
struct Ability {
    const char* name;
    Number ForInt::* ofInt;
    double ForDouble::* ofDouble;
};

constexpr Ability<int> baseStatistics[] = {
    {"hp", &ForInt::hp, &ForDouble::hp},       {"mp", &ForInt::mp, &ForDouble::mp},
    {"atk", &ForInt::atk, &ForDouble::atk},    {"def", &ForInt::def, &ForDouble::def},
    {"agi", &ForInt::agi, &ForDouble::agi},    {"mag", &ForInt::mag, &ForDouble::mag},
    {"mdef", &ForInt::mdef, &ForDouble::mdef},
};

constexpr Ability<double> rates[] = {
    {"criRate", &ForInt::criRate, &ForDouble::criRate},
    {"criRateReduce", &ForInt::criRateReduce, &ForDouble::criRateReduce},
    {"criDamageRate", &ForInt::criDamageRate, &ForDouble::criDamageRate},
    {"criDamageRateReduce", &ForInt::criDamageRateReduce, &ForDouble::criDamageRateReduce},
    {"skillPowerRate", &ForInt::skillPowerRate, &ForDouble::skillPowerRate},
    {"skillPowerRateReduce", &ForInt::skillPowerRateReduce, &ForDouble::skillPowerRateReduce},
    {"damageReduceRate", &ForInt::damageReduceRate, &ForDouble::damageReduceRate},
    {"damageReduceRateReduce", &ForInt::damageReduceRateReduce, &ForDouble::damageReduceRateReduce},
    {"penetrationReduce", &ForInt::penetrationReduce, &ForDouble::penetrationReduce},
};

// The order in which texts list the base statistics.
constexpr const char* listOrder[] = {"hp", "mp", "atk", "def", "mag", "mdef", "agi"};

// Keeps two decimals of a percent: 0.1234 gives 12.34.
double percent(double rate) {
    return engine::roundTo(rate * 100, 2);
}

bool isName(const char* name, const std::string& key) {
    return strcasecmp(name, key.c_str()) == 0;
}

// Returns the field itself, so the caller can assign through it. Unlike GetAbility it insists on
// exact case and throws on an unknown name.
double& fieldOf(ForDouble& status, const std::string& name) {
    for (const auto& ability : baseStatistics)
        if (ability.name == name) return status.*ability.ofDouble;
    for (const auto& ability : rates)
        if (ability.name == name) return status.*ability.ofDouble;
    throw std::invalid_argument("no ability " + name);
}

std::string joinAbilities(const std::vector<std::string>& entries) {
    std::string text;
    for (const std::string& entry : entries) {
        if (!text.empty()) text += Caption::Get("ability_link_symbol");
        text += entry;
    }
    return text;
}

std::string incrementText(double increment) {
    if (increment == 0) return "";
    // A negative number brings its own sign, so only the plus is added: 3 gives "+3" and -2 gives
    // "-2".
    return (increment > 0 ? "+" : "") + engine::plainText(increment);
}

}  // namespace

// The order is agi, mag, mdef, unlike the order in which texts list them. All parameters are
// numbers that convert into one another, so swapped arguments still compile.
ForInt::ForInt(int hp, int mp, int atk, int def, int agi, int mag, int mdef, double criRate,
               double criRateReduce, double criDamageRate, double criDamageRateReduce, double skillPowerRate,
               double skillPowerRateReduce, double damageReduceRate, double damageReduceRateReduce,
               double penetrationReduce)
    : hp(hp),
      mp(mp),
      atk(atk),
      def(def),
      agi(agi),
      mag(mag),
      mdef(mdef),
      criRate(criRate),
      criRateReduce(criRateReduce),
      criDamageRate(criDamageRate),
      criDamageRateReduce(criDamageRateReduce),
      skillPowerRate(skillPowerRate),
      skillPowerRateReduce(skillPowerRateReduce),
      damageReduceRate(damageReduceRate),
      damageReduceRateReduce(damageReduceRateReduce),
      penetrationReduce(penetrationReduce) {}

int ForInt::GetAbility(const std::string& key) const {
    for (const auto& ability : baseStatistics)
        if (isName(ability.name, key)) return this->*ability.ofInt;
    for (const auto& ability : rates)
        if (isName(ability.name, key)) return BattleFormula::ToInt(percent(this->*ability.ofInt));
    // An unknown name gives 0, just like a statistic that isn't set.
    return 0;
}

engine::Dictionary<std::string, int> ForInt::GetAbilityList() const {
    engine::Dictionary<std::string, int> list;
    for (const char* name : listOrder)
        if (GetAbility(name) > 0) list[name] = GetAbility(name);
    // The test looks at the fraction, not at the whole percent: a rate of 0.001 is listed although
    // it is only 0.1 percent before it is made whole.
    for (const auto& ability : rates)
        if (this->*ability.ofInt > 0)
            list[ability.name] = BattleFormula::ToInt(percent(this->*ability.ofInt));
    return list;
}

std::string ForInt::GetAbilityString() const {
    std::vector<std::string> entries;
    // Leaves out rates that are above 0 but come to less than one whole percent.
    for (const auto& [name, value] : GetAbilityList())
        if (value >= 1) entries.push_back(Caption::GetAbility(name) + Caption::GetAbilityEnhance(value));
    return joinAbilities(entries);
}

ForDouble::ForDouble(double hp, double mp, double atk, double def, double agi, double mag, double mdef,
                     double criRate, double criRateReduce, double criDamageRate, double criDamageRateReduce,
                     double skillPowerRate, double skillPowerRateReduce, double damageReduceRate,
                     double damageReduceRateReduce, double penetrationReduce)
    : hp(hp),
      mp(mp),
      atk(atk),
      def(def),
      agi(agi),
      mag(mag),
      mdef(mdef),
      criRate(criRate),
      criRateReduce(criRateReduce),
      criDamageRate(criDamageRate),
      criDamageRateReduce(criDamageRateReduce),
      skillPowerRate(skillPowerRate),
      skillPowerRateReduce(skillPowerRateReduce),
      damageReduceRate(damageReduceRate),
      damageReduceRateReduce(damageReduceRateReduce),
      penetrationReduce(penetrationReduce) {}

// The constructor isn't explicit, so a ForInt can be passed wherever a ForDouble is expected.
// hitRate and fleeRate keep their 0.
ForDouble::ForDouble(const ForInt& status) {
    for (const auto& ability : baseStatistics) this->*ability.ofDouble = status.*ability.ofInt;
    for (const auto& ability : rates) this->*ability.ofDouble = status.*ability.ofInt;
}

double ForDouble::GetAbility(const std::string& key) const {
    for (const auto& ability : baseStatistics)
        if (isName(ability.name, key)) return this->*ability.ofDouble;
    for (const auto& ability : rates)
        if (isName(ability.name, key)) return this->*ability.ofDouble;
    return 0;
}

engine::Dictionary<std::string, double> ForDouble::GetAbilityList() const {
    engine::Dictionary<std::string, double> list;
    // GetAbility returns values unchanged here, so base statistics may keep a fraction; the rates
    // below become percent with two decimals.
    for (const char* name : listOrder)
        if (GetAbility(name) > 0) list[name] = GetAbility(name);
    for (const auto& ability : rates)
        if (this->*ability.ofDouble > 0) list[ability.name] = percent(this->*ability.ofDouble);
    return list;
}

std::string ForDouble::GetAbilityString() const {
    std::vector<std::string> entries;
    // Rates keep their decimals, so 0.1234 is shown from 12.34, while base statistics are made
    // whole. There is no lower limit of 1 as in the ForInt text.
    for (const auto& [name, value] : GetAbilityList())
        entries.push_back(Caption::GetAbility(name) +
                          (AbilityStatus::IsTargetAbilityDouble(name)
                               ? Caption::GetAbilityEnhance(value)
                               : Caption::GetAbilityEnhance(BattleFormula::ToInt(value))));
    return joinAbilities(entries);
}

// Only base statistics are made whole; a rate of 0.15 stays 0.15.
ForInt AbilityStatus::ParseToInt(const ForDouble& status) {
    ForInt parsed;
    for (const auto& ability : baseStatistics)
        parsed.*ability.ofInt = BattleFormula::ToInt(status.*ability.ofDouble);
    for (const auto& ability : rates) parsed.*ability.ofInt = status.*ability.ofDouble;
    return parsed;
}

// Contains zero and negative values too, and rates as fractions, which sets it apart from
// GetAbilityList.
engine::Dictionary<std::string, double> AbilityStatus::ParseToDictionary(const ForDouble& status) {
    engine::Dictionary<std::string, double> values;
    for (const auto& ability : baseStatistics) values[ability.name] = status.*ability.ofDouble;
    for (const auto& ability : rates) values[ability.name] = status.*ability.ofDouble;
    return values;
}

ForDouble& AbilityStatus::MergeAbility(ForDouble& res, const ForDouble& b, bool needClampToOne) {
    for (const auto& ability : baseStatistics) {
        double& sum = res.*ability.ofDouble;
        // Each side is made whole before the addition, so the fractions of two blocks never add up
        // to a further point. The cast makes it an addition of doubles, which can't overflow an
        // int.
        sum = double(BattleFormula::ToInt(sum)) + BattleFormula::ToInt(b.*ability.ofDouble);
    }
    for (const auto& ability : rates) res.*ability.ofDouble += b.*ability.ofDouble;
    if (!needClampToOne) return res;
    // hp 5 merged with -10 ends at 1, and mp 3 with -5 ends at 0. agi and the rates have no lower
    // limit here and may stay negative.
    for (double ForDouble::* least :
         {&ForDouble::hp, &ForDouble::atk, &ForDouble::def, &ForDouble::mag, &ForDouble::mdef})
        res.*least = std::max(1.0, res.*least);
    res.mp = std::max(0.0, res.mp);
    return res;
}

ForDouble& AbilityStatus::MergeAbility(ForDouble& res, const ForInt& b, bool needClampToOne) {
    // The explicit ForDouble picks the other overload; passing b itself would call this function
    // again without end. The flag is left out because the limits here differ.
    MergeAbility(res, ForDouble(b));
    // All seven base statistics are held at 1 or more, mp and agi included. The same bonus can
    // thus end differently by its type: mp 3 with -5 gives 1 here and 0 in the overload above.
    if (needClampToOne)
        for (const auto& ability : baseStatistics)
            res.*ability.ofDouble = std::max(1.0, res.*ability.ofDouble);
    return res;
}

// Adds the fields as they are, without rounding or lower limits; whole numbers need no rounding.
ForInt& AbilityStatus::AddAbility(ForInt& res, const ForInt& b) {
    for (const auto& ability : baseStatistics) res.*ability.ofInt += b.*ability.ofInt;
    for (const auto& ability : rates) res.*ability.ofInt += b.*ability.ofInt;
    return res;
}

// Keeps three decimals, one more than the lists do: 0.12345 becomes 12.345. A second call on the
// same block would multiply again and give 1234.5.
ForInt& AbilityStatus::ParseForView(ForInt& status) {
    for (const auto& ability : rates) status.*ability.ofInt = engine::roundTo(status.*ability.ofInt * 100, 3);
    return status;
}

ForDouble& AbilityStatus::ParseForView(ForDouble& status) {
    for (const auto& ability : rates)
        status.*ability.ofDouble = engine::roundTo(status.*ability.ofDouble * 100, 3);
    return status;
}

// mp is accepted to keep the parameters in the order of the block, but adds nothing to the result.
int AbilityStatus::GetBP(double hp, double /*mp*/, double atk, double def, double agi, double mag,
                         double mdef, double criRate, double criRateReduce, double criDamageRate,
                         double criDamageRateReduce, double skillPowerRate, double skillPowerRateReduce,
                         double damageReduceRate, double damageReduceRateReduce, double penetrationReduce) {
    // The sum runs from left to right: its last bits decide ties.
    const double weighted[][2] = {{0.03, hp},
                                  {8.5, atk},
                                  {8.5, mag},
                                  {8, def},
                                  {8, mdef},
                                  {20, agi},
                                  {400, penetrationReduce},
                                  {400, criRate},
                                  {400, criRateReduce},
                                  {200, criDamageRate},
                                  {200, criDamageRateReduce},
                                  {400, skillPowerRate},
                                  {400, skillPowerRateReduce},
                                  {400, damageReduceRate},
                                  {400, damageReduceRateReduce}};
    // hp 1000, atk 100 and criRate 0.1 give 30 + 850 + 40 = 920; with the rate passed as 10
    // percent its share would be 4000 instead of 40. A negative value counts as 0 and doesn't
    // lower the power. Only the finished sum is made whole.
    double sum = 0;
    for (const auto& [weight, value] : weighted) sum += weight * std::max(0.0, value);
    return BattleFormula::ToInt(sum);
}

// Widening first lets both kinds of block share one set of weights; the rates stay fractions.
int AbilityStatus::GetBP_Int(const ForInt& status) {
    return GetBP_Double(ForDouble(status));
}

int AbilityStatus::GetBP_Double(const ForDouble& status) {
    // The arguments must follow GetBP's order, with agi before mag and penetrationReduce last. All
    // are doubles, so the compiler won't notice a swap.
    return GetBP(status.hp, status.mp, status.atk, status.def, status.agi, status.mag, status.mdef,
                 status.criRate, status.criRateReduce, status.criDamageRate, status.criDamageRateReduce,
                 status.skillPowerRate, status.skillPowerRateReduce, status.damageReduceRate,
                 status.damageReduceRateReduce, status.penetrationReduce);
}

// The flag passed to the function is true for base statistics and false for rates. What it returns
// is stored unrounded, even for base statistics, and the source block stays unchanged.
ForDouble AbilityStatus::ConvertEach(const ForDouble& status, const Conversion& convert) {
    ForDouble converted;
    for (const auto& ability : baseStatistics)
        converted.*ability.ofDouble = convert(ability.name, status.*ability.ofDouble, true);
    for (const auto& ability : rates)
        converted.*ability.ofDouble = convert(ability.name, status.*ability.ofDouble, false);
    return converted;
}

ForDouble AbilityStatus::GetConfig(const std::string& key, const Check& CheckFunc, const Convert& YesFunc,
                                   const Convert& NoFunc) {
    ForDouble status;
    // If any of the three functions is missing, the block stays all zero and the configuration
    // isn't asked.
    if (!CheckFunc || !YesFunc || !NoFunc) return status;
    // Names all sixteen statistics of the two tables. The functions are called in this order,
    // rates first, which matters to one that keeps state between calls.
    for (const char* ability : {"penetrationReduce", "skillPowerRate", "skillPowerRateReduce", "criRate",
                                "criRateReduce", "criDamageRate", "criDamageRateReduce", "damageReduceRate",
                                "damageReduceRateReduce", "hp", "mp", "atk", "def", "agi", "mag", "mdef"}) {
        // The fallback of -1 goes through CheckFunc like a configured value, so a check can send
        // missing entries to NoFunc. For key "a" the names are a_hp, a_atk and so on.
        double value = ConfigDoubleData::GetConfig(key + "_" + ability, -1);
        fieldOf(status, ability) = (CheckFunc(ability, value) ? YesFunc : NoFunc)(ability, value);
    }
    return status;
}

std::string AbilityStatus::ValueChangeProcess(bool invisibleZero, const std::vector<double>& change) {
    // The sum equals the base value when the increments cancel out, so {100, 0, 0} gives no text,
    // and neither does {100, 5, -5}. The vector must hold at least three values, as they are read
    // by index.
    if (invisibleZero && std::accumulate(change.begin(), change.end(), 0.0) == change[0]) return "";
    // {100, 5, -2} gives "100[92A8F3]+5[-][FFD95F]-2[-]". An increment of 0 leaves its pair of
    // colour tags empty.
    return engine::compose("{0}[92A8F3]{1}[-][FFD95F]{2}[-]", change[0], incrementText(change[1]),
                           incrementText(change[2]));
}

bool AbilityStatus::IsTargetAbilityDouble(const std::string& abilityName) {
    // penetrationReduce is the one rate in the table without "Rate" in its name, hence the second
    // test. Case matters here, unlike in GetAbility, so names must be spelt as in the tables.
    return abilityName.find("Rate") != std::string::npos ||
           abilityName.find("penetration") != std::string::npos;
}
