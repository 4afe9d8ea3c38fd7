/*
 * Puts a battle's record together in the constructor and writes it in keep(), so that a caller can
 * decide later whether it is kept without the text changing meanwhile.
 */
#include "server/rules/BattleRecord.h"

#include "engine/base/Files.h"
#include "game/battle/core/BattleLog.h"

namespace server {

BattleRecord::BattleRecord(Call& call, const EnteredBattle& battle, const Team& team) {
    // Leaves `file` empty, which keep() takes as having nothing to write.
    if (call.deployment.recordFolder.empty()) return;
    const Player& player = call.player();
    // The logs and the result are what the client reports; quest, rival and seed come from the
    // battle as it was entered.
    BattleLog record{.UID = player.uid(),
                     .type = battle.type,
                     .areaID = battle.areaID,
                     .questID = battle.questID,
                     .teamID = battle.teamID,
                     .targetUID = battle.rivalUID,
                     .member = team.member,
                     .memoryCard = team.memoryCard,
                     .card = player.card,
                     .item = player.item,
                     .asset = {},
                     .battleReplayLog = call.text("battleReplayLog"),
                     .battleLog = call.text("battleLog"),
                     .result = call.integer("result"),
                     .randomSeed = battle.randomSeed};
    for (const auto& [assetID, asset] : player.asset) record.asset.push_back(asset);
    text = engine::writeJson(record);
    // The seed tells battles of the same quest apart: player u1 in area 3, quest 12 with seed 777
    // gets u1-3-12-777.json.
    file = call.deployment.recordFolder /
           fmt::format("{}-{}-{}-{}.json", player.uid(), battle.areaID, battle.questID, battle.randomSeed);
}

void BattleRecord::keep() const {
    if (!file.empty()) engine::writeFile(file, text);
}

}  // namespace server
