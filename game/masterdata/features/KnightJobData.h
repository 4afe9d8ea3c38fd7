/*
 * Ties guild actions to the positions that may perform them. Callers either fetch the row of an
 * action, with a warning if there is none, or ask for a yes or no, for a given position or for the
 * player's own.
 */
#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/records/KnightPosition.h"

// The numbers matter: GetDataInfo(int) casts straight to them, so renumbering would make callers
// that pass a number get another action's row.
enum class KnightJob {
    Undefined = 0,
    ChangeKnightPresident = 1,
    ChangeKnightVicePresident = 2,
    KickOutFromKnight = 3,
    UpdateKnightApply = 4,
    SendKnightInvitation = 5,
    ChangeRecruitment = 6,
    ChangeBulletinBoard = 7,
    ChangeKnightMember1 = 20,
    ChangeKnightMember2 = 21,
    ChangeKnightMember3 = 22
};
ENUM_NAMES(KnightJob, Undefined, ChangeKnightPresident, ChangeKnightVicePresident, KickOutFromKnight,
           UpdateKnightApply, SendKnightInvitation, ChangeRecruitment, ChangeBulletinBoard,
           ChangeKnightMember1, ChangeKnightMember2, ChangeKnightMember3)

class KnightJobInformation {
  public:
    KnightJob job = KnightJob::Undefined;
    // Permission means being in this list; positions aren't compared by rank, and an empty list
    // permits nobody.
    std::vector<KnightPosition> position;

    FIELDS(KnightJobInformation, void, job, position)
};

// Who in a guild may do what. An action without a row is for nobody.
class KnightJobData : public MasterTable<KnightJobData, KnightJobInformation> {
  public:
    static constexpr auto fileName = "KnightJob.json";

    static Row<KnightJobInformation> GetDataInfo(KnightJob job) { return rowOrWarning(job, job); }
    // A number outside the enum simply matches no row. It is passed on as shownAs, so that the
    // warning shows the number the caller gave.
    static Row<KnightJobInformation> GetDataInfo(int job) {
        return rowOrWarning(static_cast<KnightJob>(job), job);
    }

    static bool CheckPermission(KnightPosition permission, KnightJob job);
    static bool CheckPermission(KnightJob job);  // of the player

  private:
    static Row<KnightJobInformation> rowOf(KnightJob job);
    static Row<KnightJobInformation> rowOrWarning(KnightJob job, const engine::Value& shownAs);
};
