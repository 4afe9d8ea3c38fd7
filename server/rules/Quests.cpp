/*
 * Decides whether a player may play a quest and carries out everything a victory brings. The
 * checks change nothing; the price is taken and the plays are counted only when the quest is won.
 * The victory then fills one BattleResult step by step: experience, cards, stars with their gifts,
 * loots, tasks and ranking. The order matters, because some steps ask whether the quest had been
 * passed before, and later ones read what earlier ones put into the result.
 */
#include "server/rules/Quests.h"

#include <ranges>

#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/MainInfo.h"
#include "game/masterdata/records/AttributeKey.h"
#include "server/rules/Benefits.h"
#include "server/rules/Levels.h"
#include "server/rules/Owning.h"
#include "server/rules/PlayLogs.h"
#include "server/rules/Rankings.h"
#include "server/rules/Tasks.h"

namespace server {

namespace {

constexpr int percentOfLootsThatDrop = 60;
constexpr int bondForAVictory = 5;
// For each action point of the quest's plain cost, once it has been passed.
constexpr int mostExperienceForAPoint = 5;

// GetCost wants a flag to write to; nobody here needs it.
int costOf(const Quest& quest) {
    bool hasBenefit = false;
    return quest.GetCost(hasBenefit);
}

// Never refuses: the pass that let the player enter may have ended during the battle.
void payFor(Player& player, const Quest& quest) {
    // Takes what is there if it is less than the cost: 12 points left for a cost of 20 go down to
    // 0.
    addActionPoints(player, -std::min(costOf(quest), static_cast<int>(actionPoints(player))));
    countUses(player, quest);
    // The area may have a limit of its own, counted beside the quest's.
    if (const auto& limit = BattleAreaData::GetDataInfo(quest.areaID)->playLogLimit)
        countUses(player, *limit);
}

// New levels fill the action points, so repetitions that taught as much as the first victory would pay for
// themselves up to the last level. What a pass takes off the cost doesn't count.
int experienceFrom(const Quest& quest) {
    // With a cost of 10 and an experience of 80, the first victory gives 80 and later ones 50.
    // Must be asked before recordStars, which makes the quest count as passed.
    return quest.IsPassedThisQuest() ? std::min(quest.experience, mostExperienceForAPoint * quest.cost)
                                     : quest.experience;
}

// A victory always earns something, or the quest would not count as passed.
void recordStars(Player& player, const Quest& quest, const std::vector<int>& stars) {
    std::vector<int>& earned =
        player.myQuestProgress[std::to_string(quest.areaID)][std::to_string(quest.questID)];
    // Adds only what is new, so stars from earlier victories stay and none is listed twice.
    for (const int star : stars.empty() ? std::vector{0} : stars)
        if (std::ranges::find(earned, star) == earned.end()) earned.push_back(star);
}

// Each star has its gift; those beyond the stars come with the first victory.
std::vector<bool> earnedGifts(const Quest& quest) {
    std::vector<bool> earned;
    // With two star types and three gifts, the first two gifts hang on their stars and the third
    // on the victory.
    for (size_t i = 0; i < quest.gift.size(); ++i)
        earned.push_back(i < quest.starType.size() ? quest.IsGotStar(static_cast<int>(i))
                                                   : quest.IsPassedThisQuest());
    return earned;
}

void earnStars(Call& call, const Quest& quest, const std::vector<int>& stars, BattleResult& result) {
    // Taken before the stars are recorded: only a gift that changes from unearned to earned is
    // given, so a repetition doesn't bring it again.
    const std::vector<bool> before = earnedGifts(quest);
    recordStars(call.player(), quest, stars);
    const std::vector<bool> after = earnedGifts(quest);

    const std::array slots{&result.gift1, &result.gift2, &result.gift3};
    // The result has three places, so gifts after the third are not looked at.
    for (size_t i = 0; i < std::min(after.size(), slots.size()); ++i) {
        if (before[i] || !after[i]) continue;
        // Shows the gift as it arrived, such as the item for a card already held. Several pieces
        // don't fit one place, so the gift is then shown as the quest lists it.
        const std::vector<Stuff> arrived = grant(call, {quest.gift[i]});
        *slots[i] = arrived.size() == 1 ? arrived.front() : quest.gift[i];
    }
    // One answer for each star type, in the same order; Victory is true even if the client's stars
    // leave it out.
    for (const StarCondition condition : quest.starType)
        result.starCondition.push_back(condition == StarCondition::Victory ||
                                       std::ranges::count(stars, static_cast<int>(condition)) > 0);
}

void growCards(Call& call, const Quest& quest, const Team& team, BattleResult& result) {
    const int bond = quest.hasBattle() ? bondForAVictory : 0;
    result.cardExperience = quest.cardExperience;
    result.cardAttribute[AttributeKey::Card::kizuna] = bond;
    // The result screen leaves out the cards of a long list, so empty places at the end aren't listed.
    std::vector<std::string> members = team.member;
    while (!members.empty() && members.back().empty()) members.pop_back();
    // An empty place before the last member gets 0 in both lists, so their positions still match
    // the team's: A, empty, B gives three entries.
    for (const std::string& member : members) {
        Card* card = findCard(call.player(), member);
        result.experience_card.push_back(card ? gainExperience(call, *card, quest.cardExperience) : 0);
        result.attribute_card[AttributeKey::Card::kizuna].push_back(card ? gainBond(call, *card, bond) : 0);
    }
}

// The level is the number of star conditions met in this battle, so earnStars must have filled the
// result first.
void countVictory(Call& call, const Quest& quest, const BattleResult& result) {
    countForTasks(call, {.condition = "battle",
                         .param1 = static_cast<int>(BattleAreaData::GetDataInfo(quest.areaID)->category),
                         .areaID = quest.areaID,
                         .questID = quest.questID,
                         .level = static_cast<int>(std::ranges::count(result.starCondition, true))});
}

}  // namespace

Row<Quest> findQuest(int areaID, int questID) {
    // The area must exist too, since other functions here use its row without checking it.
    const Row<Quest> quest =
        BattleAreaData::GetDataInfo(areaID) ? BattleMapData::GetDataInfo(areaID, questID) : nullptr;
    require(quest != nullptr, "server_unknownThing");
    return quest;
}

Team& ownTeam(Player& player, const std::string& type, int id) {
    for (Team& team : player.team)
        if (team.GetTeamType() == type && team.id == id) return team;
    throw Refusal{"server_badTeam"};
}

void requireOpen(Call& call, const Quest& quest, int times) {
    const Player& player = call.player();
    const Row<BattleAreaInformation> area = BattleAreaData::GetDataInfo(quest.areaID);
    require(BattleAreaData::IsAvailableArea(quest.areaID) && area->level <= levelOf(player) &&
                quest.IsInTime() && quest.CanOpenQuest(nullptr, true),
            "server_locked");
    // Asks for all the times at once but uses none up; payFor does that after the victory.
    requireUsesLeft(player, quest, times);
    require(!area->HasDailyLimit() || area->RestDailyTimes() >= times, "server_limitReached");
}

void requirePlayable(Call& call, const Quest& quest, int times) {
    requireOpen(call, quest, times);
    // Multiplied in 64 bits, so a large number of times can't overflow into a small price.
    requireActionPoints(call.player(), int64_t{costOf(quest)} * times);
}

void passEarlierScenes(Player& player) {
    const int mainStory = MainInfo::areaID();
    auto* passed = player.myQuestProgress.get(std::to_string(mainStory));
    if (!passed) return;
    bool isPast = false;
    // Goes from the last quest to the first; from the latest passed one on, everything is past. If
    // 1 and 4 are passed and 2 and 5 are scenes, 2 is marked and 5 is not. This relies on the
    // table being in story order.
    for (const auto& quest : BattleMapData::GetDataInfos(mainStory) | std::views::reverse) {
        const std::string id = std::to_string(quest->questID);
        isPast |= passed->contains(id);
        // The same mark that recordStars leaves for a victory without stars.
        if (isPast && quest->isPureStory && !passed->contains(id)) (*passed)[id] = {0};
    }
}

bool isContest(const Quest& quest) {
    const AreaCategory category = BattleAreaData::GetDataInfo(quest.areaID)->category;
    return category == AreaCategory::PVP_ARENA || category == AreaCategory::PVE_WB;
}

// Only draws; nothing is given until winQuest receives the list. Quests with a daily limit and
// contests drop all their loots.
std::vector<Stuff> drawLoots(const Quest& quest) {
    const bool isLimited =
        quest.HasDailyLimit(true) || BattleAreaData::GetDataInfo(quest.areaID)->HasDailyLimit();
    if (isLimited || isContest(quest)) return quest.loots;
    std::vector<Stuff> dropped;
    // Each loot is drawn by itself, so all of them or none may drop.
    for (const Stuff& loot : quest.loots)
        if (Call::random(0, 100) < percentOfLootsThatDrop) dropped.push_back(loot);
    return dropped;
}

BattleResult winQuest(Call& call, const Quest& quest, const Team& team, const std::vector<int>& stars,
                      const std::vector<Stuff>& loots) {
    Player& player = call.player();
    // Paid before the experience is gained: a new level fills the action points, and the price
    // would otherwise come out of that fill.
    payFor(player, quest);

    BattleResult result;
    // Stands before earnStars, after which a first victory would look like a repetition.
    result.experience = experienceFrom(quest);
    result.experience_player = gainExperience(player, result.experience);
    if (!quest.IsRolePlay()) growCards(call, quest, team, result);
    earnStars(call, quest, stars, result);
    result.loots = grant(call, boostedLoots(player, loots, quest, team));
    countVictory(call, quest, result);
    scoreVictory(call, quest, team, result);
    return result;
}

}  // namespace server
