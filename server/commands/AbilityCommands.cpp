// What strengthens the whole account: team training, the ability tree, the collection of expeditions and the
// skills of the player's own figure.
#include "engine/base/Text.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/features/YggdrasillData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/ItemData.h"
#include "game/masterdata/things/RefineData.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/ExpeditionCollection.h"
#include "game/userdata/GuildSkills.h"
#include "game/userdata/TeamTraining.h"
#include "server/game/Commands.h"
#include "server/rules/Expeditions.h"
#include "server/rules/Growth.h"
#include "server/rules/Owning.h"

namespace server {

namespace {

using Plan = engine::Dictionary<std::string, int>;  // the level that each ability is to reach

// The search is linear, and a key that names no type is refused before the iterator is read.
AbilityType abilityOf(const std::string& key) {
    const auto* type = std::ranges::find(ABILITY_TYPES, key, AbilityTypeToKey);
    requireValid(type != std::end(ABILITY_TYPES));
    return *type;
}

// Reports a single step, with level as the one just reached. Callers that raise several levels
// call it once for each, so that no level in between is missed by the tasks.
void countLevel(Call& call, const std::string& kind, int level, int param1 = -1, int param2 = -1) {
    countForTasks(call, {.condition = "ability",
                         .condition2 = kind,
                         .param1 = param1,
                         .param2 = param2,
                         .levelBefore = level - 1,
                         .level = level});
    call.sendOwn({"userdata", "item"});
}

void upgradeTeamTraining(Call& call) {
    UserInfo& profile = call.player().userdata;
    // The layer after the present one sets the limit: with layer 2 and an interval of 10, highest
    // is 30, so level 29 may still rise and level 30 is locked. It is fixed before the loops, so
    // levels gained in this call don't move it.
    const int highest = (TeamTraining::GetTeamTrainingLayer(profile) + 1) * TeamTraining::GetLayerInterval();
    for (const auto& [key, target] : call.get<Plan>("abilityUpgradeObject")) {
        const AbilityType type = abilityOf(key);
        // Each level is paid for by itself, at the price of the level it starts from. Going from 3
        // to 5 pays for 3 and then for 4; a target at or below the present level costs nothing and
        // changes nothing.
        for (int level = TeamTraining::GetAbilityLevel(profile, type); level < target; ++level) {
            require(TeamTraining::IsActive(type) && level < highest, "server_locked");
            pay(call, ConfigIntData::GetConfig("2_lobby_teamTraining_consumeItemID"),
                TeamTraining::CalcualteConsumeNeed(level));
            AddAbilityValue(profile.teamTrainingAbilityLevel, type, 1);
            countLevel(call, "teamTraining", level + 1);
        }
    }
}

// A chain of nodes comes in any order.
void upgradeTree(Call& call) {
    UserInfo& profile = call.player().userdata;
    const auto wanted = call.get<std::vector<int>>("yggdrasillIDs");
    for (const int id : wanted) {
        const Row<YggdrasillInformation> node = YggdrasillData::GetDataInfo(id);
        // Nodes are added to the learned ones as the loop goes, so an id that is listed twice is
        // refused the second time.
        requireValid(node && !profile.IsLearnedAtYggdrasill(id));
        // A negative requireID means that the node needs no other. Otherwise the needed node must
        // be learned or be somewhere in the same request, even later, where it gets its own check
        // and payment.
        require(node->requireID < 0 || profile.IsLearnedAtYggdrasill(node->requireID) ||
                    isAmong(node->requireID, wanted),
                "server_locked");
        pay(call, ConfigIntData::GetConfig("2_lobby_yggdrasill_consumeItemID"), node->consumeNeed);
        profile.yggdrasillLearnedIDs.push_back(id);
        // The level counted for the tree is the number of nodes learned so far, not anything about
        // this node.
        countLevel(call, "yggdrasill", static_cast<int>(profile.yggdrasillLearnedIDs.size()));
    }
}

// All that the nodes have cost comes back. Those that the tables no longer have stay learned.
void resetTree(Call& call) {
    std::vector<int>& learned = call.player().userdata.yggdrasillLearnedIDs;
    const Rows<YggdrasillInformation> nodes = YggdrasillData::GetDataInfos(learned);
    // Comes before the fee, so that a reset with nothing to give back isn't charged.
    require(!nodes.empty(), "server_nothingToUndo");
    pay(call, ConfigIntData::GetConfig("2_lobby_yggdrasill_resetConsumeItemID"),
        ConfigIntData::GetConfig("2_lobby_yggdrasill_resetConsumeItemAmount"));
    // Adds up what the nodes cost: two nodes at 3 and 5 make a refund of 8. The fee for the reset
    // is no part of it.
    Stuff refund(ConfigIntData::GetConfig("2_lobby_yggdrasill_consumeItemID"), 0);
    for (const Row<YggdrasillInformation>& node : nodes) {
        refund.amount += node->consumeNeed;
        std::erase(learned, node->id);
    }
    sendResult(call, {refund});
}

void upgradeCollectionOf(Call& call, const ExpeditionInformation& expedition, const Plan& plan) {
    AbilityStatus::ForInt& levels =
        call.player().userdata.expeditionCollectionLevel[std::to_string(expedition.id)];
    for (const auto& [key, target] : plan) {
        const AbilityType type = abilityOf(key);
        // The target is compared before the first step, so an ability with too high a target is
        // refused before any of its levels is paid for.
        require(target <= ExpeditionCollection::GetMaxLevel(expedition.id), "server_fullyGrown");
        for (int level = GetAbilityLevel(levels, type); level < target; ++level) {
            // Each ability has its own refine type, counted on from the expedition's: with
            // refineType 100 and an ability whose value is 2, the materials are those of 102 at
            // the level being left.
            payForStep(call, materialsOf(expedition.refineType + static_cast<int>(type), level));
            AddAbilityValue(levels, type, 1);
            countLevel(call, "expeditionCollection", level + 1, expedition.id, expedition.group);
        }
    }
}

void upgradeCollection(Call& call) {
    for (const auto& [id, plan] :
         call.get<engine::Dictionary<std::string, Plan>>("areaAbilityUpgradeObject")) {
        const Row<ExpeditionInformation> expedition =
            ExpeditionData::GetDataInfo(engine::parseInt(id).value_or(-1));
        // A negative refineType marks an expedition whose collection can't be raised; it is
        // refused like an unknown one.
        require(expedition && expedition->refineType >= 0, "server_unknownThing");
        require(isInOpenArea(*expedition), "server_locked");
        upgradeCollectionOf(call, *expedition, plan);
    }
}

// Unless they are an item, the points are not spent but bound by the skills.
void takeGuildPoints(Call& call, int needed) {
    if (ConfigIntData::GetConfig("guildSkill_Point_isItem") == 1)
        return pay(call, ItemData::GetIDByUsage(ItemUsageType::GUILD_PT), needed);
    const Player& player = call.player();
    // The balance is worked out anew each time and stored nowhere. With a level sum of 100, 10
    // extra, and one card raised 2 ranks above its table rarity at 5 points a rank, there are 120;
    // learned skills that bind 30 leave 90.
    int points = player.userdata.GetAttribute(AttributeKey::Account::cardLvSum) +
                 vipExtra(VIPCurveData::TYPE::GuildPointExtraAdd);
    for (const auto& card : player.card)
        if (const Row<CardInformation> info = CardData::GetDataInfo(card->id))
            points += (card->rare - info->rare) * ClientData::cardPerRareProvideGuildPoint();
    for (const int id : player.userdata.guildSkills) points -= SkillData::GetDataInfo(id)->learnPoint;
    // A skill that needs no points passes even when the balance is below zero.
    require(needed == 0 || points >= needed, "server_notEnoughPoints");
}

void learnGuildSkill(Call& call, const SkillInformation& skill) {
    std::vector<int>& learned = call.player().userdata.guildSkills;
    requireValid(!isAmong(skill.id, learned));
    // Must come before the skill joins the learned ones: takeGuildPoints subtracts all of those,
    // and would otherwise count this skill's points twice.
    takeGuildPoints(call, skill.learnPoint);
    pay(call, GuildSkills::GetLearnRequire(skill));
    learned.push_back(skill.id);
    countLevel(call, "guildskill", static_cast<int>(learned.size()));
}

void forgetGuildSkill(Call& call, const SkillInformation& skill) {
    // The order matters, as the second half already erases the skill: one that can't be forgotten
    // has to fail on the first half and stay learned.
    require(skill.forgetRefineType != -1 && std::erase(call.player().userdata.guildSkills, skill.id) > 0,
            "server_nothingToUndo");
    std::vector<Stuff> price;
    if (skill.forgetRefineType >= 1) price = RefineData::GetRefineRequire(skill, skill.forgetRefineType, 0);
    // The skill's own price counts if it has one; a forgetRefineType of 0 or an empty list falls
    // back to the general price from the config.
    pay(call, price.empty() ? materialsOf(ConfigIntData::GetConfig("guild_skill_forgetRefine"), 0) : price);
    // Only points that are an item need handing back. Bound points are free again as soon as the
    // skill is erased, because takeGuildPoints reckons from the list.
    if (ConfigIntData::GetConfig("guildSkill_Point_isItem") == 1)
        grant(call, {{ItemData::GetIDByUsage(ItemUsageType::GUILD_PT), skill.learnPoint}});
}

void changeGuildSkill(Call& call) {
    constexpr int learn = 0, forget = 1;
    // Searching the guild skills alone keeps other kinds of skill out of reach of this command.
    const Rows<SkillInformation> skills = SkillData::GetGuildSkills();
    const auto skill = std::ranges::find(skills, call.integer("skillID"), &SkillInformation::id);
    require(skill != skills.end(), "server_unknownThing");
    const int change = call.integer("changeType");
    requireValid(change == learn || change == forget);
    change == learn ? learnGuildSkill(call, **skill) : forgetGuildSkill(call, **skill);
}

const Commands abilityCommands{{"UpgradeTeamTraining", upgradeTeamTraining},
                               {"UpgradeYggdrasill", upgradeTree},
                               {"ResetYggdrasill", resetTree},
                               {"UpgradeExpeditionCollection", upgradeCollection},
                               {"ChangeGuildSkill", changeGuildSkill}};

}  // namespace

}  // namespace server
