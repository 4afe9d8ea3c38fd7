// Battles that the server sets up before they are entered: against another player's team in an arena, and
// against a boss whose hit points all players wear down together.
#pragma once

#include "server/rules/Campaigns.h"
#include "server/rules/OtherPlayers.h"

namespace server {

// The sender's opponents in an arena, until they are drawn anew.
struct Rivals {
    UIDs uids;
    engine::DateTime refreshedAt;  // on request

    FIELDS(Rivals, void, uids, refreshedAt)
};

Rivals& rivalsIn(Call& call, const Campaign& arena);
void drawRivals(Call& call, const Campaign& arena);

struct Boss {
    int wounds = 0;  // since it last got up again
    int timesBeaten = 0;

    FIELDS(Boss, void, wounds, timesBeaten)
};

Boss& bossOf(Call& call, const Campaign& campaign);

// The quest as the sender will meet it, with the rival's cards or the boss's present hit points.
Quest challengeRival(Call& call, const Campaign& arena, const Player& rival);
Quest challengeBoss(Call& call, const Campaign& campaign);

std::string rivalAt(Call& call, const Quest& quest);  // whom the sender has challenged there; "" for nobody

// Both do nothing for other quests. Each battle needs a challenge of its own, and in an arena takes a pass.
// Until it is reported it may be entered again, free of charge.
void enterContest(Call& call, const Quest& quest);
void settleContest(Call& call, const Quest& quest, const Team& team, BattleResult& result);

}  // namespace server
