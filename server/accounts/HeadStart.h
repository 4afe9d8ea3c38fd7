#pragma once

#include <string>
#include <vector>

#include "game/masterdata/records/QuestProgress.h"
#include "game/masterdata/records/Stuff.h"

namespace server {

class Call;

// Where a new player begins instead of at the beginning: for tests, and for trying the later game.
struct HeadStart {
    int passedQuest = 14;            // of the main story, and all before it
    bool tutorialsDone = true;       // world/server/TutorialFlags.json are set, and the heroine knows a skill
    int level = 1;                   // of the player
    int cardLevel = 1;               // of every unit
    std::vector<Stuff> things = {};  // beside those of every new player
    std::vector<std::string> flags = {};
    std::string name = "Lumi";  // as if the first profile had been filled in; empty: it hasn't
    std::string introduction = {};
    int titleID = -1;                // worn
    std::vector<int> tags = {};      // of the profile
    bool hasCompany = false;         // in a guild with room, and a friend of those without a habit
    PreBattle passedElsewhere = {};  // quests by area, beside the main story

    FIELDS(HeadStart, void, passedQuest, passedElsewhere, tutorialsDone, level, cardLevel, things, flags,
           name, introduction, titleID, tags, hasCompany)
};

void giveHeadStart(Call& call, const HeadStart& start);

}  // namespace server
