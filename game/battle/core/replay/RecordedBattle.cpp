/*
 * Turns a stored battle record into what a replay needs, and brings the outcome of that replay
 * into a form that can be held against the record. OpenRecord unpacks the replay log, fills the
 * shared BattleDataCache from it and returns the line-up. Once the battle has been fought again,
 * UltimateSkillsOf extracts its casts and IsSameCourse compares the two logs, if need be after
 * giving their actions new numbers.
 */
#include "game/battle/core/replay/RecordedBattle.h"

#include <unordered_map>

#include "engine/base/Json.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/GZip.h"

namespace RBattleSystem {

namespace {

// The seed comes from the replay log, not from the record, so that a caller can still compare the
// two. The resources are passed on only if the log says that they were overwritten.
void fillCache(const std::shared_ptr<BattleLog>& record, const std::shared_ptr<BattleReplayLog>& log) {
    BattleDataCache::Start({.areaID = record->areaID,
                            .questID = record->questID,
                            .type = record->type,
                            .enemyUID = record->targetUID,
                            .overwriteRes = log->isOverwriteRes ? log->overwriteRes : nullptr,
                            .randomSeed = log->randomSeed,
                            .battleMode = BATTLE_MODE::REPLAY,
                            .replayRawData = record});
    BattleDataCache::battleReplayLog = log;
}

// Records come from the players' devices, and their lists may hold anything.
std::shared_ptr<PlayerData> withoutGaps(std::shared_ptr<PlayerData> owner) {
    // Null stays null, which is how a battle without an enemy or supporter is told. Otherwise the
    // lists are cleaned in place and the same object is returned.
    if (!owner) return nullptr;
    std::erase(owner->cards, nullptr);
    std::erase(owner->assets, nullptr);
    return owner;
}

// A cast that was ordered for the tick at which time runs out is refused and ends the battle in place of
// TimeUp. It stands in no record, so a replay tells TimeUp.
void dropTimeUpBeforeResult(std::vector<Data::BattleLogEntry>& log) {
    using enum Data::BattleActionType;
    if (log.size() >= 2 && log.back().actType == BattleResult && log[log.size() - 2].actType == TimeUp)
        log.erase(log.end() - 2);
}

// Numbers the actions by first appearance. Both ids of an entry go through one map, so links
// between actions survive: the pairs (5, 0) and (8, 5) become (0, 1) and (2, 0).
std::optional<std::string> renumbered(std::string_view logText) {
    std::vector<Data::BattleLogEntry> log;
    if (!engine::readJson(logText, log).hasValue()) return std::nullopt;
    // Has to come before the numbering, or the dropped entry would use up numbers and shift those
    // of the result.
    dropTimeUpBeforeResult(log);
    std::unordered_map<uint32_t, uint32_t> numbers;
    for (Data::BattleLogEntry& entry : log)
        for (uint32_t* id : {&entry.uniqueActionID, &entry.sourceActionID})
            *id = numbers.try_emplace(*id, numbers.size()).first->second;
    return engine::writeJson(log);
}

}  // namespace

std::optional<BattleLineUp> OpenRecord(const std::shared_ptr<BattleLog>& record) {
    const auto log = std::make_shared<BattleReplayLog>();
    if (!engine::readJson(GZip::DecompressString(record->battleReplayLog).value_or(""), *log).hasValue())
        return std::nullopt;
    // Only reached with a readable log, so a record that fails above doesn't get into the cache.
    fillCache(record, log);

    const auto player = std::make_shared<PlayerData>();
    player->profile = log->userInfo.ToUserInfo();
    player->knightInfo = std::make_shared<KnightInfo>(log->userKnightInfo);
    player->cards = record->card;
    player->items = record->item;
    player->assets = record->asset;
    return BattleLineUp{.player = withoutGaps(player),
                        .team = Team(record->teamID, record->member, record->memoryCard),
                        .enemy = withoutGaps(log->enemyData),
                        .supporter = withoutGaps(log->supportData),
                        .supportLevelMax = player->profile->GetLevel()};
}

// Keeps the order of the log, because the casts are later compared place by place.
std::vector<RBattleReplayLogCommand> UltimateSkillsOf(const Data::BattleLogEntries& log) {
    std::vector<RBattleReplayLogCommand> casts;
    for (const Data::BattleLogEntry* entry : log)
        if (entry->actType == Data::BattleActionType::UltimateSkill)
            casts.push_back({entry->time, entry->isAutoUlt ? 1 : 0, entry->actorIdx});
    return casts;
}

bool IsSameCourse(std::string_view logText, std::string_view otherLogText) {
    if (logText == otherLogText) return true;
    // An unreadable log has no course and equals nothing but its own exact text, which the line
    // above has already accepted.
    const std::optional<std::string> course = renumbered(logText);
    return course && course == renumbered(otherLogText);
}

}  // namespace RBattleSystem
