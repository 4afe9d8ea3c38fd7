/*
 * Holds a guild's data as exchanged through FIELDS, along with values computed from its
 * contribution. SetContribution stores the number and refreshes the level and both progress values
 * in one go, so the four always belong together; until it first runs they are all 0. Learned
 * skills are kept as a plain list of ids, from which skill levels and spent points are counted.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"

// A guild with its emblem and the settings by which it recruits.
class KnightInfo {
  public:
    struct Recruit {
        // Auto is 0 and Max comes right after the last real mode, so a new one belongs before Max.
        enum class Mode { None = -1, Auto, Manully, Max };
        enum class Policy { None = -1, Free, Fun, Normal, Seriously, Max };

        std::string message;
        bool isOpening = true;
        Mode mode = Mode::Auto;
        Policy policy = Policy::Free;

        // Memberwise, so a field added here takes part in the comparison by itself.
        bool operator==(const Recruit&) const = default;

        FIELDS(Recruit, void, message, isOpening, mode, policy)
    };

    struct Flag {
        int iconID = 0;
        int iconColor = 0;
        int backgroundID = 0;
        int backgroundColor = 0;

        bool operator==(const Flag&) const = default;

        FIELDS(Flag, void, iconID, iconColor, backgroundID, backgroundColor)
    };

    std::string knightUID;
    std::string name;
    std::string presidentName;
    int memberCount = 0;
    int rank = 0;
    Recruit recruitment;
    Flag flag;
    std::string bulletinBoard;
    // An id that occurs twice means that skill is at level 2.
    std::vector<int> knightSkills;  // one entry for each learned level

    int GetContribution() const { return contribution; }
    void SetContribution(int value);
    // What follows from the contribution
    int level() const { return _level; }
    int nowLevelContribution() const { return _nowLevelContribution; }
    int nextLevelContribution() const { return _nextLevelContribution; }

    int GetRestKnightPoint(int usedPoint) const;  // below 0: what the learned skills took
    bool IsLearnedKnightSkill(int id) const { return GetKnightSkillLevel(id) > 0; }
    int GetKnightSkillLevel(int id) const;

  private:
    // Assign only through SetContribution, or the three values below go stale.
    int contribution = 0;
    int _level = 0;
    int _nowLevelContribution = 0;
    int _nextLevelContribution = 0;

    // Contribution is written through its setter, which recomputes the rest; the derived values
    // name no setter.
    FIELDS(KnightInfo, void, knightUID, name, presidentName, memberCount, rank, recruitment, flag,
           bulletinBoard, (contribution, GetContribution, SetContribution), (level, level, none),
           (nowLevelContribution, nowLevelContribution, none),
           (nextLevelContribution, nextLevelContribution, none), knightSkills)
};
