/*
 * Fights a whole lane battle in the constructor of a trial and sums up how it went. A party is
 * turned into a player with cards, a line-up is made of them, and the battle is built from the
 * quest, the line-up and a seed. Ultimates are either left to the battle, which then runs through
 * in one go, or cast from here while the battle is moved on frame by frame. The outcome is read
 * afterwards from the log and the last state, and outcomes can be added up over several trials.
 */
#pragma once

#include <algorithm>
#include <fmt/format.h>
#include <vector>

#include "game/battle/core/BattleSystemVer2.h"
#include "game/battle/core/BuildBattle.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "tests/game/battle/core/BattleStage.h"

// The fights know cards and quests of the sample world by their ids, which another world may lack.
inline Row<CardInformation> cardOf(int id) {
    // A missing row throws here, with its id, so callers may dereference what they get.
    const auto card = CardData::GetDataInfo(id);
    return card ? card : throw std::runtime_error(fmt::format("the world has no card {}", id));
}

inline Row<BattleMapInformation> questOf(int area, int id) {
    const auto quest = BattleMapData::GetDataInfo(area, id);
    return quest ? quest : throw std::runtime_error(fmt::format("area {} has no quest {}", area, id));
}

// With WhenReady the battle casts by itself. With WellTimed a trial decides every few frames who
// should.
enum class Ultimates { WhenReady, WellTimed };

// Who goes into a trial: cards as they are drawn, of an experience, and how their ultimates are used.
struct Party {
    std::vector<int> cards;
    int experience = 0;
    Ultimates ultimates = Ultimates::WhenReady;

    // Makes a new player at each call, so trials share no cards. The rarity is the one in the
    // card's row, and a card that the world lacks throws.
    std::shared_ptr<PlayerData> player() const {
        const auto player = std::make_shared<PlayerData>();
        player->profile = std::make_shared<UserInfo>();
        for (const int id : cards)
            player->cards.push_back(
                std::make_shared<Card>(std::to_string(id), id, cardOf(id)->rare, 0, experience));
        return player;
    }
};

// What a party makes of a quest: one battle, or the sum of several.
struct Outcome {
    // 0 or 1 for one battle; in a sum, the number of battles won.
    int won = 0;
    int fallen = 0;  // companions
    double seconds = 0;
    // From 0 to 1 for one battle. Sums are not averaged: 0.5 and 0.7 add up to 1.2, to be divided
    // by the number of battles.
    double health = 0;  // the share that the party has left
    int damage = 0;     // done to the foes

    Outcome& operator+=(const Outcome& other) {
        won += other.won;
        fallen += other.fallen;
        seconds += other.seconds;
        health += other.health;
        damage += other.damage;
        return *this;
    }
};

// A lane battle without a screen, fought at once.
class Trial {
  public:
    Trial(const BattleMapInformation& quest, const Party& party, int seed,
          std::shared_ptr<PlayerData> rival = nullptr)
        : battle(stage.host) {
        BattleLineUp lineUp;
        lineUp.player = party.player();
        lineUp.enemy = std::move(rival);
        for (const auto& card : lineUp.player->cards) lineUp.team.member.push_back(card->assetID);
        battle.Initialize(RBattleSystem::BuildBattle(quest, lineUp, seed).value().battleData);
        // The foes cast by themselves in both modes; only the party's side differs.
        battle.SetEnemyAutoUseUltimateSkill(true);
        if (party.ultimates == Ultimates::WhenReady) {
            battle.SetAutoUseUltimateSkill(true);
            battle.GenerateBattleLog();
        } else {
            fightInStep();
        }
    }

    Outcome outcome() const {
        Outcome outcome;
        // The last entry of the log is looked at only if there is a result, so a battle without
        // one counts as not won.
        outcome.won = battle.GetBattleResult() && battle.GetBattleLog().back()->isAllyWin;
        // Times are frames, 60 to a second, and start anew with each wave. A time lower than the
        // one before therefore closes a wave: entries at 300, 600, 120 and 240 give 600/60 +
        // 240/60 = 14 seconds. The last wave has no successor and is added after the loop.
        int latest = 0;
        for (const auto& entry : battle.GetBattleLog()) {
            if (entry->time < latest) outcome.seconds += latest / 60.0;  // each wave begins at 0
            latest = entry->time;
        }
        outcome.seconds += latest / 60.0;
        double left = 0, all = 0;
        for (const auto& unit : battle.GetCurrentBattleState().units) {
            if (unit->Faction() != 0) {
                // Faction 0 is the party, all others are foes. Damage is the health that a foe
                // lacks at the end, so what it has healed is not counted.
                outcome.damage += unit->MaxHP() - unit->HP();
                continue;
            }
            outcome.fallen += !isStanding(*unit);
            // Health below 0 counts as 0, or one companion's heavy fall would eat into the share
            // of the others.
            left += std::max(unit->HP(), 0);
            all += unit->MaxHP();
        }
        // The party needs at least one unit, for without any this divides 0 by 0.
        outcome.health = left / all;
        return outcome;
    }

  private:
    using Unit = RBattleSystem::Data::BattleUnit;

    static bool isStanding(const Unit& unit) { return unit.HP() > 0; }

    // Keeps the battle from running ahead: it may simulate only up to a given frame of a given
    // wave, and both bounds are raised bit by bit, so that a cast can answer what has just
    // happened.
    void fightInStep() {
        int wave = 0;
        // The bounds have to be set before the log is begun, else nothing would hold it back.
        battle.SetSimulateTillTime(0);
        battle.SetSimulateWave(0);
        battle.GenerateBattleLog();
        for (int time = 1; battle.IsGeneratingBattleLog(); time++) {
            // The battle has gone on to its next wave, whose time starts anew, so the bound must
            // follow and the frames are counted from 1 again.
            if (battle.GetCurrentBattleState().wave != wave) {
                battle.SetSimulateWave(++wave);
                time = 1;
            }
            battle.SetSimulateTillTime(time);
            stage.runtime.step(1.0 / 60);
            // Looks at the battle every 6 frames, a tenth of a second: at 6, 12, 18 and so on.
            constexpr int reaction = 6;
            if (time % reaction == 0) castInTime(time);
        }
    }

    // Help once somebody is hurt; blows for a boss or a crowd.
    void castInTime(int time) {
        // Both questions are answered once, before anybody casts, so all companions decide on the
        // same state. Hurt means below 85 percent: 849 of 1000 will do, 850 will not. A crowd is
        // three foes or more.
        const auto& units = battle.GetCurrentBattleState().units;
        const bool isSomebodyHurt = std::ranges::any_of(units, [](const auto& unit) {
            return unit->Faction() == 0 && isStanding(*unit) && unit->HP() < 0.85 * unit->MaxHP();
        });
        const auto isFoe = [](const auto& unit) { return unit->Faction() != 0 && isStanding(*unit); };
        const bool isWorthABlow =
            std::ranges::count_if(units, isFoe) > 2 ||
            std::ranges::any_of(units, [&](const auto& unit) { return isFoe(unit) && unit->IsBoss(); });
        for (const auto& unit : units) {
            if (unit->Faction() != 0 || !isStanding(*unit)) continue;
            // An ultimate with target 0 is taken for help, any other for a blow.
            const bool isHelp = unit->data->ultimateSkill->sdo->target == 0;
            if (isHelp ? isSomebodyHurt : isWorthABlow) battle.AddUltimateSkill(unit->actorIndex, time);
        }
    }

    // Must stand before the battle, whose constructor is given the stage's host and which has to
    // be destroyed first.
    BattleStage stage;
    RBattleSystem::BattleSystemVer2 battle;
};
