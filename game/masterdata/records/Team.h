#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"

// A formation: the cards in its slots by unique id, empty for none.
class Team {
  public:
    int id = 0;  // number of this team within its type
    std::vector<std::string> member;
    std::vector<std::string> memoryCard;
    std::string UID_origin;  // the account that owns the cards, if it is another one

    Team() = default;
    Team(int id, std::vector<std::string> member, std::vector<std::string> memoryCard = {})
        : id(id),
          member(std::move(member)),
          memoryCard(std::move(memoryCard)) {}

    // "normal", "worldboss" …; once set it stays.
    const std::string& GetTeamType() const { return type; }
    void SetTeamType(const std::string& value);
    int GetTotalCost() const;  // of the player's own cards

  private:
    std::string type;

    FIELDS(Team, void, (type, GetTeamType, SetTeamType), id, member, memoryCard, UID_origin)
};
