/*
 * Builds the two battle commands that tell the server of a watched episode and sends them through
 * the common gate. Both name the same area, quest 0 and battle type, and the exit reports a fixed
 * victory with blank battle data.
 */
#include "game/net/EpisodeCommands.h"

#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/GZip.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/Command.h"

namespace ServerAPI {
namespace {

constexpr auto EPISODE = "branch";  // its type of battle; the episode's id is the area, and there is no quest

}  // namespace

bool EnterEpisode(int episodeID, callback_sro cb) {
    return SendGated(
        "EnterBattle",
        {{"areaID", episodeID}, {"questID", 0}, {"type", EPISODE}, {"teamID", -1}, {"supporterUID", ""}}, cb);
}

bool ExitEpisode(int episodeID, callback_sro cb) {
    // The replay log is a default-made one, written as JSON and compressed, so this field is not
    // an empty text as battleLog is.
    return SendGated("ExitBattle",
                     {{"areaID", episodeID},
                      {"questID", 0},
                      {"type", EPISODE},
                      {"result", BATTLE_RESULT::WIN},
                      {"starCondition", std::vector{StarCondition::Victory}},
                      {"battleReplayLog", GZip::CompressString(engine::writeJson(BattleReplayLog()))},
                      {"battleLog", ""},
                      {"battleTime", 0.0},
                      {"restPoint", std::vector<int>()}},
                     cb);
}

}  // namespace ServerAPI
