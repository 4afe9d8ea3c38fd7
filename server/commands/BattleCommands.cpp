// Into a battle and out of it. The client fights it; a quest's price is taken with the victory, so that a
// defeat or a lost connection costs nothing. Contests have their own rules for that.
#include <limits>

#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "server/game/Commands.h"
#include "server/game/NamedCollections.h"
#include "server/rules/BattleRecord.h"
#include "server/rules/Contests.h"
#include "server/rules/Friends.h"
#include "server/rules/Owning.h"

namespace server {

namespace {

constexpr int victory = 2;

void getAreaListAndProgress(Call& call) {
    std::vector<int> open;
    // An area id may stand in several rows of the table, but is sent once.
    for (const Row<BattleAreaInformation>& area : BattleAreaData::GetTable())
        if (BattleAreaData::IsAvailableArea(area->id) && std::ranges::count(open, area->id) == 0)
            open.push_back(area->id);
    call.send("openArea", open);
    call.send("progress", call.player().myQuestProgress);
}

// An episode is reported like a battle: its id is the area, and there is no quest and no team.
bool isEpisode(const std::string& type, int questID) {
    return type == "branch" && questID == 0;
}

void enterEpisode(Call& call) {
    const Row<CharEventInformation> episode = CharEventData::GetDataInfo(call.integer("areaID"));
    requireValid(episode && episode->type == CHAR_EVENT_TYPE::STORY);
    const auto canWatch = [&](const auto& card) {
        return card->id == episode->cardID && episode->CanWatch(*card);
    };
    require(std::ranges::any_of(call.player().card, canWatch), "server_cardNotReady");
    // Quest and team keep their defaults, since settle tells an episode by its type and quest id
    // and never looks up a team for it.
    EnteredBattle entered;
    entered.areaID = episode->id;
    entered.type = call.text("type");
    call.player().battle = entered;
    call.send("randomSeed", 0);
}

void settleEpisode(Call& call, int id) {
    const Row<CharEventInformation> episode = requireRow<CharEventData>(id);
    QuestProgress& progress = call.player().myQuestProgress;
    BattleResult result;
    // The reward comes with the first viewing only. The entry under quest "0" records it, so
    // watching again sends an empty result.
    if (!IsPassedBattle(progress, id, 0)) {
        progress[std::to_string(id)]["0"] = {0};
        if (episode->rewardID > 0) result.loots = grant(call, {{episode->rewardID, episode->rewardAmount}});
    }
    call.send("finalRewards", result);
    call.send("updateList", namesOfChangedCollections(call));
}

void enterBattle(Call& call) {
    // Has to come before findQuest, because an episode has no quest to be found.
    if (isEpisode(call.text("type"), call.integer("questID"))) return enterEpisode(call);
    const Row<Quest> quest = findQuest(call.integer("areaID"), call.integer("questID"));
    requirePlayable(call, *quest);
    enterContest(call, *quest);
    borrowSupporter(call, *quest);
    const Team& team = ownTeam(call.player(), quest->teamType(), call.integer("teamID"));
    // One filled place is enough for a team. Role play quests are let through even with an empty
    // one.
    require(quest->IsRolePlay() || !std::ranges::all_of(team.member, &std::string::empty),
            "server_emptyTeam");
    // Replaces whatever battle was entered before, finished or not. The loots are drawn now and
    // kept here, so that a victory pays out what the client was shown on entering. The empty
    // report marks the battle as not yet settled.
    call.player().battle = {.areaID = quest->areaID,
                            .questID = quest->questID,
                            .type = call.text("type"),
                            .teamID = team.id,
                            .loots = drawLoots(*quest),
                            .report = {},
                            .randomSeed = Call::random(0, std::numeric_limits<int>::max()),
                            .rivalUID = rivalAt(call, *quest)};

    BattleResult rewards;
    rewards.loots = call.player().battle->loots;
    call.send("randomSeed", call.player().battle->randomSeed);
    call.send("rewards", rewards);
}

std::vector<int> claimedStars(const Call& call, const Quest& quest) {
    // The client says which stars it earned, but those that the quest doesn't offer are dropped: a
    // claim of 1, 2 and 3 for a quest with 1 and 3 leaves 1 and 3.
    auto stars = call.get<std::vector<int>>("starCondition");
    std::erase_if(stars, [&](int star) {
        return std::ranges::count(quest.starType, static_cast<StarCondition>(star)) == 0;
    });
    return stars;
}

void settle(Call& call, const EnteredBattle& battle) {
    if (isEpisode(battle.type, battle.questID)) return settleEpisode(call, battle.areaID);
    const Row<Quest> quest = findQuest(battle.areaID, battle.questID);
    const Team& team = ownTeam(call.player(), quest->teamType(), battle.teamID);
    const bool isWon = call.integer("result") == victory;
    // Set up before the rewards change the player, and kept only at the very end, so a refusal on
    // the way leaves no record.
    const BattleRecord record(call, battle, team);
    BattleResult result;
    if (isWon) result = winQuest(call, *quest, team, claimedStars(call, *quest), battle.loots);
    // Runs after a defeat too, then with an empty result, as contests have to hear of both
    // outcomes.
    settleContest(call, *quest, team, result);

    // Asked for after the winnings and the contest are booked, so that their changes are among the
    // names.
    std::vector<std::string> changed = namesOfChangedCollections(call);
    if (isWon && restSupporter(call)) changed.emplace_back("Support");
    if (!result.ranking_type.empty()) changed.emplace_back("campaign");
    call.send("finalRewards", result);
    call.send("updateList", changed);
    record.keep();
}

// A player may send the report anew, with another token, and then gets the first answer.
void exitBattle(Call& call) {
    std::optional<EnteredBattle>& battle = call.player().battle;
    // The report must name the very battle that was entered last; area, quest and type all have to
    // match.
    require(battle && battle->areaID == call.integer("areaID") &&
                battle->questID == call.integer("questID") && battle->type == call.text("type"),
            "server_battleNotEntered");
    // Settles a battle once. The whole reply is stored as the report, and a repeated call skips
    // settle and sends that copy, so nothing is granted twice. If settle throws, the report stays
    // empty. The battle itself remains until the next one is entered.
    if (!battle->report) {
        settle(call, *battle);
        battle->report = call.reply;
    }
    call.reply = *battle->report;
}

const Commands battleCommands{{"GetAreaListAndProgress", getAreaListAndProgress},
                              {"EnterBattle", enterBattle},
                              {"ExitBattle", exitBattle}};

}  // namespace

}  // namespace server
