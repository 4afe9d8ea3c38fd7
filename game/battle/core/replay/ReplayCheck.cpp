/*
 * Fights a recorded battle again and judges whether it comes out the same. InitializeSettings
 * loads the record into BattleDataCache and either builds the battle or names the kind of verdict
 * that ends the check early. BattleSimulationByLog then plays the battle with the recorded casts
 * and compares casts and log with the record. Both steps communicate through the static cache, so
 * a second check must not start before the first has ended.
 */
#include "game/battle/core/replay/ReplayCheck.h"

#include <variant>

#include "game/battle/core/BattleDataCache.h"
#include "game/battle/core/BattleSystemVer2.h"
#include "game/battle/core/BuildBattle.h"
#include "game/battle/core/replay/CastPlayer.h"
#include "game/battle/core/replay/RecordedBattle.h"
#include "game/foundation/GZip.h"
#include "game/masterdata/quests/BattleMapData.h"

namespace RBattleSystem {

namespace {

using Cache = BattleDataCache;
using Casts = std::vector<RBattleReplayLogCommand>;
using Kind = ReplayVerdict::Kind;

// Returns the kind so that a caller can log the reason and leave in one statement.
Kind skip(const std::string& reason) {
    engine::logWarning(reason);
    return Kind::Skipped;
}

// The battle to fight, or why there is none.
std::variant<Data::BattleData, Kind> InitializeSettings(const std::shared_ptr<BattleLog>& record) try {
    // Cleared before anything can fail, so that a record which is skipped doesn't leave the
    // settings of the previous battle behind.
    Cache::ClearSetting();
    const std::optional<BattleLineUp> lineUp = record ? OpenRecord(record) : std::nullopt;
    if (!lineUp) return skip("The record has no readable replay log.");
    // The cache holds the seed of the replay log by now. A record with seed 0 makes no claim and
    // passes with any seed.
    if (record->randomSeed != 0 && record->randomSeed != Cache::randomSeed)
        return skip("The battle wasn't fought with the seed that the server gave.");
    // Battles against players need both the opponent's id and the opponent's data from the log.
    if ((Cache::IsPvP() || Cache::Is3v3()) && (Cache::enemyUID.empty() || !lineUp->enemy))
        return skip("是PVP但卻沒有對手資料");

    const BattleMapData::Quest map = BattleMapData::GetDataInfo(Cache::areaID, Cache::questID);
    if (!map)
        return skip(engine::compose("找不到地圖檔（area:{0}, quest:{1}）", Cache::areaID, Cache::questID));
    if (!map->story.empty() && !map->hasBattle()) {
        engine::logInfo("驗證成功-劇情關卡");
        return Kind::Story;
    }
    std::optional<BuiltBattle> built = BuildBattle(*map, *lineUp, Cache::randomSeed);
    if (!built) return skip("不是RP關卡但也沒有隊友");
    // Asked only after the battle has been built, so a record that can't be built is Skipped even
    // if it has nothing to compare.
    if (Cache::battleReplayLog->rbattleUltLogs.empty() && record->battleLog.empty()) return Kind::Untold;
    return std::move(built->battleData);
} catch (const std::exception& error) {
    // Belongs to the function's try block: an exception from any step above skips this one record
    // instead of ending the whole run.
    return skip(std::string("The recorded battle can't be built: ") + error.what());
}

// Compares by position up to the longer list, with "null" for a missing cast. A cast lost at the
// front therefore counts at each place that shifts: A, B, C against B, C gives 3.
int countDifferences(const Casts& recorded, const Casts& repeated) {
    int differences = 0;
    for (size_t i = 0; i < std::max(recorded.size(), repeated.size()); i++) {
        const auto text = [i](const Casts& casts) {
            return i < casts.size() ? engine::writeJson(casts[i]) : "null";
        };
        const std::string line = "originLog:" + text(recorded) + "\n checkLog:" + text(repeated);
        if (text(recorded) == text(repeated)) {
            engine::logInfo(line);
        } else {
            engine::logError(line);
            differences++;
        }
    }
    return differences;
}

// The logs are compared unpacked, since equal texts need not be packed alike.
engine::Routine<ReplayVerdict> BattleSimulationByLog(Data::BattleData battleData,
                                                     engine::Ref<engine::Component> host) {
    const Casts recorded = Cache::battleReplayLog->rbattleUltLogs;
    // A log that can't be unpacked counts as an empty text.
    const std::string recordedLog = GZip::DecompressString(Cache::replayRawData->battleLog).value_or("");
    BattleSystemVer2 battleSystem(*host);
    CastPlayer player(battleSystem, recorded, recordedLog);
    co_await player.Play(std::move(battleData));

    // Read only after Play has finished, when the log is complete.
    const Data::BattleLogEntries& log = battleSystem.GetBattleLog();
    const ReplayVerdict verdict{.kind = Kind::Replayed,
                                .differingCasts = countDifferences(recorded, UltimateSkillsOf(log)),
                                .isSameLog = IsSameCourse(Data::BattleLogText(log), recordedLog)};
    engine::logInfo(verdict.isSameLog ? "True" : "False");
    engine::logInfo("BattleSimulationByLog End");
    co_return verdict;
}

}  // namespace

engine::Routine<ReplayVerdict> CheckReplay(std::shared_ptr<BattleLog> record,
                                           engine::Ref<engine::Component> host) {
    std::variant<Data::BattleData, Kind> battle = InitializeSettings(record);
    // No battle was fought, so the other fields keep their defaults. IsVerified then depends on
    // the kind: Story and Untold pass, Skipped doesn't.
    if (const Kind* kind = std::get_if<Kind>(&battle)) co_return ReplayVerdict{.kind = *kind};
    co_return co_await BattleSimulationByLog(std::get<Data::BattleData>(std::move(battle)), host);
}

}  // namespace RBattleSystem
