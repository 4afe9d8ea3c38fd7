/*
 * Moves the calling player ahead to the state that a HeadStart describes. Company comes first,
 * then passed quests and granted things, then levels, flags and the profile. The player's totals
 * are summed up last, once everything that they could depend on is in place.
 */
#include "server/accounts/HeadStart.h"

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/quests/MainInfo.h"
#include "game/masterdata/skills/SkillData.h"
#include "server/accounts/Profile.h"
#include "server/accounts/Residents.h"
#include "server/game/WorldFiles.h"
#include "server/rules/AccountAttributes.h"
#include "server/rules/Benefits.h"
#include "server/rules/Friends.h"
#include "server/rules/Guilds.h"
#include "server/rules/Levels.h"
#include "server/rules/OriginCards.h"
#include "server/rules/Owning.h"
#include "server/rules/Quests.h"
#include "server/rules/RulesView.h"
#include "server/rules/Tasks.h"

namespace server {

namespace {

// Records the quest as done and also counts it as a battle for tasks, so that tasks and progress
// agree.
void pass(Call& call, int areaID, int questID) {
    call.player().myQuestProgress[std::to_string(areaID)][std::to_string(questID)] = {0};
    countForTasks(call, {.condition = "battle", .areaID = areaID, .questID = questID, .isBygone = true});
}

// With the scenes up to the next quest: they would play at once.
void passMainStory(Call& call, int lastQuest) {
    // 0 passes nothing, not even the scenes before the first quest.
    if (lastQuest == 0) return;
    const int mainStory = MainInfo::areaID();
    for (const auto& quest : BattleMapData::GetDataInfos(mainStory)) {
        const bool isScene = quest->displayRule == DisplayRule::FORCE_DISABLE;
        // Stops at the first playable quest beyond the limit, not at the limit itself. With
        // lastQuest 14, quest 14 passes, then the scenes listed after it, and the next playable
        // quest ends the loop. This relies on the table's order.
        if (!isScene && quest->questID > lastQuest) return;
        pass(call, mainStory, quest->questID);
    }
}

void finishTutorials(Player& player) {
    static const auto flags = readWorldFile<std::vector<std::string>>("TutorialFlags.json");
    player.flags.insert(player.flags.end(), flags.begin(), flags.end());
    if (const Rows<SkillInformation> skills = SkillData::GetGuildSkills(); !skills.empty())
        player.userdata.guildSkills = {skills.front()->id};
    // Drops whatever notices are waiting by now, so anything that should still be shown must be
    // added later.
    player.notices.clear();
}

void reachLevels(Player& player, const HeadStart& start) {
    // The experience is what the level before adds up to: for level 5, the total of level 4. Level
    // 1 needs none.
    if (start.level > 1)
        gainExperience(player, ExpCurveData::GetTotalExpByLevel(start.level - 1,
                                                                ConfigIntData::GetConfig("playerExpCurve")));
    for (const auto& card : player.card)
        if (start.cardLevel > 1 && card->cardType == 0 && !isOriginCard(*card))
            card->SetLevel(start.cardLevel);
}

// Befriends the residents that have no entry in mannerByUID, then joins the first guild with room.
// If all are full, the player stays without one.
void joinResidents(Call& call, Player& player) {
    const Residents& residents = settleResidents(call);
    for (const auto& [uid, points] : residents.pointsByUID)
        if (!residents.mannerByUID.contains(uid)) makeFriends(call, player, *call.findPlayer(uid));
    const std::vector<Guild*> guilds = allGuilds(call);
    const auto open = std::ranges::find_if(guilds, [](const Guild* guild) { return hasRoom(*guild); });
    if (open != guilds.end()) admit(call, **open, player);
}

}  // namespace

void giveHeadStart(Call& call, const HeadStart& start) {
    Player& player = call.player();
    if (start.hasCompany) joinResidents(call, player);

    const RulesView view(player);
    passMainStory(call, start.passedQuest);
    for (const auto& [area, questIDs] : start.passedElsewhere)
        for (const int questID : questIDs) pass(call, std::stoi(area), questID);
    // Must precede reachLevels, which raises only the cards that the player has by then.
    grant(call, start.things);
    reachLevels(player, start);
    player.flags.insert(player.flags.end(), start.flags.begin(), start.flags.end());
    if (start.tutorialsDone) finishTutorials(player);
    if (!start.name.empty()) {
        // Goes through the same checks as a name that a player types, so a name that is too long
        // is refused here too.
        setName(player, start.name);
        player.userdataprivate.isChangedProfileFirst = true;
    }
    // Logs each level up to the present one: at level 3 these are 1, 2 and 3. It follows the
    // grant, since granted things may count towards the level.
    for (int level = 1; level <= vipLevelOf(player); ++level)
        player.userdata.vipLevelGiftsLog.push_back(level);
    player.userdata.introduction = start.introduction;
    player.userdata.titleID = start.titleID;
    player.userdata.profileTagList = start.tags;
    sumUpAccount(player);
}

}  // namespace server
