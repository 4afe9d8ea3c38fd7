#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "game/battle/core/Buff.h"

// Holds every buff of the running battle: on which combatant it is, how often it is stacked and when it ends.
// What a buff does stands in its row of the buff table. Combatants are known by their owner id.
class BuffManager {
  public:
    // A buff on a stretch of the lane.
    class FieldBuff {
      public:
        int buffID = 0;
        int pos = 0;
        int radius = 0;
        std::string giverID;
        uint32_t fieldID = 0;  // the action that made it
        int faction = -1;      // on whom it acts; -1: both

        bool Covers(int position, int ofFaction) const;
    };
    struct Added {
        bool added = false;
        bool stacked = false;  // it took the place of an earlier one
    };

    static BuffManager& GetInstance();

    void Reset();
    // Buffs that every combatant has all the time.
    void SetGlobalBuff(std::vector<int> buffIDs) { globalBuffs = std::move(buffIDs); }
    const std::vector<int>& GetGlobalBuff() const { return globalBuffs; }

    // The combatant's own buffs, then the global ones, then, with a place, those of the field there.
    std::vector<Buff> GetBuff(std::string_view ownerID) const;
    std::vector<Buff> GetBuff(std::string_view ownerID, int faction, int pos) const;
    // The same without a list: calls use(buff id, stack) until it returns false. False when it did.
    template <class Use>
    bool ForEachBuff(std::string_view ownerID, Use use) const;
    template <class Use>
    bool ForEachBuff(std::string_view ownerID, int faction, int pos, Use use) const;

    std::vector<FieldBuff> GetFieldBuff(int pos, int faction) const;
    void AddFieldBuff(std::string giverID, uint32_t fieldID, int buffID, int pos, int radius, int faction);
    void RemoveFieldBuffByGiver(std::string_view giverID);
    void RemoveFieldBuffByField(uint32_t fieldID);

    // Adds one stack, unless another buff of the owner keeps it off. `turn` is the tick at which it ends.
    Added AddBuff(const std::string& ownerID, int buffID, const std::string& giverID, int maxStack, int turn);
    bool AddBuff(const std::string& ownerID, int buffID, const std::string& giverID, int maxStack, int turn,
                 int addStack);
    bool RemoveBuff(std::string_view ownerID, int buffID);
    void RemoveBuff(std::string_view ownerID);
    bool RemoveBuffStack(std::string_view ownerID, int buffID, int stack);
    int GetBuffCount(std::string_view ownerID, int buff_id) const;

    // Lane battle: drops the owner's buffs that have run out.
    void UpdateTime(std::string_view ownerID, int time);
    // Turn battle: takes a turn off all buffs, or off the owner's, and drops those that have none left.
    void UpdateTurn();
    void UpdateTurn(std::string_view ownerID);
    void UpdateTurn(std::string_view ownerID, int buffID, int turn);

  private:
    std::vector<Buff>::iterator find(std::string_view ownerID, int buffID, int originID);
    template <class Matches>
    bool isResisted(std::string_view ownerID, Matches matches) const;

    std::vector<Buff> buffs;  // in the order of their last addition
    std::vector<FieldBuff> fieldBuffs;
    std::vector<int> globalBuffs;
};

template <class Use>
bool BuffManager::ForEachBuff(std::string_view ownerID, Use use) const {
    for (const Buff& buff : buffs)
        if (buff.OwnerID == ownerID && !use(buff.BuffID, buff.Stack)) return false;
    for (int buffID : globalBuffs)
        if (!use(buffID, 1)) return false;
    return true;
}

template <class Use>
bool BuffManager::ForEachBuff(std::string_view ownerID, int faction, int pos, Use use) const {
    if (!ForEachBuff(ownerID, use)) return false;
    for (const FieldBuff& field : fieldBuffs)
        if (field.Covers(pos, faction) && !use(field.buffID, 1)) return false;
    return true;
}
