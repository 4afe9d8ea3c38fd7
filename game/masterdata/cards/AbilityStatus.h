#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/base/Fields.h"

// The stat block in which every bonus of the game is expressed: growth, equipment, builds, titles … are
// blocks that are summed into a card's full statistics. Rates are fractions.
class AbilityStatus {
  public:
    // How master rows store bonuses.
    class ForInt {
      public:
        int hp = 0, mp = 0, atk = 0, def = 0, agi = 0, mag = 0, mdef = 0;
        double criRate = 0, criRateReduce = 0;
        double criDamageRate = 0, criDamageRateReduce = 0;
        double skillPowerRate = 0, skillPowerRateReduce = 0;
        double damageReduceRate = 0, damageReduceRateReduce = 0;
        double penetrationReduce = 0;

        ForInt() = default;
        ForInt(int hp, int mp, int atk, int def, int agi, int mag, int mdef, double criRate,
               double criRateReduce, double criDamageRate, double criDamageRateReduce, double skillPowerRate,
               double skillPowerRateReduce, double damageReduceRate, double damageReduceRateReduce,
               double penetrationReduce);

        // By name in any case; a rate as whole percent.
        int GetAbility(const std::string& key) const;
        // The values above 0, rates as percent.
        engine::Dictionary<std::string, int> GetAbilityList() const;
        std::string GetAbilityString() const;

        FIELDS(ForInt, void, hp, mp, atk, def, agi, mag, mdef, criRate, criRateReduce, criDamageRate,
               criDamageRateReduce, skillPowerRate, skillPowerRateReduce, damageReduceRate,
               damageReduceRateReduce, penetrationReduce)
    };

    // How sums are built.
    class ForDouble {
      public:
        double hp = 0, mp = 0, atk = 0, def = 0, agi = 0, mag = 0, mdef = 0;
        double criRate = 0, criRateReduce = 0;
        double criDamageRate = 0, criDamageRateReduce = 0;
        double skillPowerRate = 0, skillPowerRateReduce = 0;
        double damageReduceRate = 0, damageReduceRateReduce = 0;
        double penetrationReduce = 0;
        double hitRate = 0, fleeRate = 0;  // kept out of sums

        ForDouble() = default;
        ForDouble(const ForInt& status);
        ForDouble(double hp, double mp, double atk, double def, double agi, double mag, double mdef,
                  double criRate, double criRateReduce, double criDamageRate, double criDamageRateReduce,
                  double skillPowerRate, double skillPowerRateReduce, double damageReduceRate,
                  double damageReduceRateReduce, double penetrationReduce);

        // By name in any case, as it is.
        double GetAbility(const std::string& key) const;
        // The values above 0, rates as percent.
        engine::Dictionary<std::string, double> GetAbilityList() const;
        std::string GetAbilityString() const;

        FIELDS(ForDouble, void, hp, mp, atk, def, agi, mag, mdef, criRate, criRateReduce, criDamageRate,
               criDamageRateReduce, skillPowerRate, skillPowerRateReduce, damageReduceRate,
               damageReduceRateReduce, penetrationReduce, hitRate, fleeRate)
    };

    static ForInt ParseToInt(const ForDouble& status);
    static engine::Dictionary<std::string, double> ParseToDictionary(const ForDouble& status);

    // Adds b into res. The base statistics are rounded at every addition, so the order of a sum counts.
    static ForDouble& MergeAbility(ForDouble& res, const ForDouble& b, bool needClampToOne = false);
    static ForDouble& MergeAbility(ForDouble& res, const ForInt& b, bool needClampToOne = false);

    static ForInt& AddAbility(ForInt& res, const ForInt& b);

    // Turns the rates into percent, in place: never for a block that is kept.
    static ForInt& ParseForView(ForInt& status);
    static ForDouble& ParseForView(ForDouble& status);

    // Battle power, by which cards and teams are ranked. It takes what it gets: most callers pass rates as
    // fractions, the profile and the reported total pass them as percent.
    static int GetBP(double hp, double mp, double atk, double def, double agi, double mag, double mdef,
                     double criRate, double criRateReduce, double criDamageRate, double criDamageRateReduce,
                     double skillPowerRate, double skillPowerRateReduce, double damageReduceRate,
                     double damageReduceRateReduce, double penetrationReduce);
    static int GetBP_Int(const ForInt& status);
    static int GetBP_Double(const ForDouble& status);

    // Another block, each value passed through a function.
    using Conversion = std::function<double(const std::string& ability, double value, bool isInt)>;
    static ForDouble ConvertEach(const ForDouble& status, const Conversion& convert);

    // The block that the configuration lists under key_hp, key_atk …, each value passed through one of two
    // functions.
    using Check = std::function<bool(const std::string& ability, double value)>;
    using Convert = std::function<double(const std::string& ability, double value)>;
    static ForDouble GetConfig(const std::string& key, const Check& CheckFunc, const Convert& YesFunc,
                               const Convert& NoFunc);

    // A base value and two increments in colours.
    static std::string ValueChangeProcess(bool invisibleZero, const std::vector<double>& change);
    static bool IsTargetAbilityDouble(const std::string& abilityName);
};
