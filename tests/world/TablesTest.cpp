/*
 * Checks the tables of the sample world against the classes that read them, against each other and
 * against the lookups that the game itself uses. The tests share one fixture, which owns the world
 * and fails a test that logged something other than information. The first tests walk the raw
 * rows: names of members are matched against patterns to learn which table a value must point
 * into, and the ids found there are compared with those gathered beforehand. The later tests go
 * through the data classes instead and ask them for prices, texts, buffs and quests, as a battle
 * or a page would.
 */
#include <gmock/gmock.h>
#include <map>
#include <regex>
#include <set>

#include "engine/base/UnknownMembers.h"
#include "game/masterdata/MasterDataManager.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/masterdata/things/RefineData.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/foundation/DataFolder.h"
#include "tests/stage/SampleWorld.h"
#include "tests/world/SampleTables.h"

using engine::JsonValue;

namespace {

// The members are built from top to bottom and destroyed from bottom to top, so the folder and the
// recorder exist before the world does and outlive it. Keep that order when adding one.
struct Tables : testing::Test {
    void TearDown() override {
        // The recorder's lines and kinds run in parallel: the same index gives a line and its
        // kind.
        for (size_t i = 0; i < log.lines.size(); ++i)
            EXPECT_EQ(log.kinds[i], engine::LogKind::Information) << log.lines[i];
    }

    DataFolder device;
    LogRecorder log;
    SampleWorld world;
};

// Members, and keys of the configuration, that name rows of a table. "Thing" is what a player can own.
const std::pair<const char*, const char*> references[] = {
    {"id_(gift|loots|require|extraRequire)\\d+|gift_id_\\d", "Thing"},
    {"favoriteItem|rewardID|.*[iI]temID.*|resetCardLevelConsume_id", "Item"},
    {"originIDBind|cardID|CardID|ownCardID|(require|available)Cards|guild_masterID|.*changeDisplay_default",
     "Card"},
    {"libraryInfo", "CharInfo"},
    {"dialog", "CharLines"},
    {"skills|ultimate|awakenUltimate|(awaken_|awakenSP_)?pskill|bonusSkillID", "Skill"},
    {"effects|tickEffects", "SkillEffect"},
    {"buf|bufSelf|buffID|globalBuff", "Buff"},
    {"refineType(_.*)?|.*Refine(Type)?|.*_refineID.*|.*_refine_eachTime_consume", "Refine"},
    {"curve|.*[eE]xpCurve|kizuna_curve", "ExpCurve"},
    {".*(member|friend)Curve|.*_curve_eachTime_sizeAdd", "Curve"},
    {"libraryAbility.*|curveAbility_customize|.*curveAbilityType1", "CurveAbility"},
    {"equipmentType", "EquipType"},
    {"tag|limitTag", "Tag"},
    {"qualification|.*[qQ]ualifyID", "Qualification"},
    {"preTask|combineProgressTask", "Task"},
    {"groupID", "TaskGroup"},
    {"requireID", "Yggdrasill"},
    {"mapPreNode|1_forceGoExpeditionID", "Expedition"},
    {"questAreaID|LimitArea|nextArea|.*battleSceneAreaID", "Map/BattleArea"},
};

using Ids = std::map<std::string, std::set<int>>;

// Collects the ids that references may name, by table. Rows that share a key, such as the many
// steps of one curve, leave a single entry in the set. "Thing" is no table but the union of four,
// because a reward or a price may be any of them.
Ids idsByTable() {
    // Rows of these tables are named by another column than "id", so that column is gathered for
    // them.
    const std::map<std::string, std::string> otherKeys = {
        {"Refine", "type"}, {"ExpCurve", "curve"}, {"Curve", "type"}, {"CurveAbility", "type1"}};
    Ids ids{{"Thing", {1, 2}}};  // what a refine calls the thing's own material, and the thing itself
    forEachRow([&](const SampleRow& row) {
        const auto key = otherKeys.find(row.table);
        ids[row.table].insert(row.number(key == otherKeys.end() ? "id" : key->second));
    });
    // This has to follow the walk over the rows, since it copies the sets which that walk fills.
    for (const char* table : {"Card", "Item", "Equipment", "Qualification"})
        ids["Thing"].insert(ids[table].begin(), ids[table].end());
    return ids;
}

// Gives the table that a member's name points into, or an empty string if it is no reference. The
// pattern must match the whole name: "awaken_pskill" gives "Skill", but "pskillText" gives
// nothing. The returned reference stays good, because a map does not move its entries when others
// are added.
const std::string& tableNamedBy(const std::string& member) {
    // Compiling a regex is slow, so it is done once. The patterns keep the order of the
    // references, which lets one index serve both.
    static const std::vector<std::regex> patterns = [] {
        std::vector<std::regex> all;
        for (const auto& reference : references) all.emplace_back(reference.first);
        return all;
    }();
    // Answers are kept by name, also the empty ones. Names repeat in row after row, and so each is
    // matched against the patterns only once.
    static std::map<std::string, std::string> known;
    const auto [entry, isNew] = known.try_emplace(member);
    // The search ends at the first hit, so if two patterns fit a name, the earlier reference wins.
    for (size_t i = 0; isNew && i < patterns.size() && entry->second.empty(); ++i)
        if (std::regex_match(member, patterns[i])) entry->second = references[i].second;
    return entry->second;
}

// Checks one id or each id of a list, however deeply nested. The ids are not const because looking
// up a table without rows adds an empty set, and then every positive id fails, as it should.
void expectRows(Ids& ids, const std::string& table, const JsonValue& value, const SampleRow& row) {
    if (value.list())
        for (const JsonValue& element : *value.list()) expectRows(ids, table, element, row);
    // Text that does not begin with a number becomes 0, and ids of 0 or below count as naming
    // nothing. So an empty field passes, while "12" needs a row 12.
    const int id = std::atoi(value.text().c_str());
    EXPECT_TRUE(id <= 0 || ids[table].contains(id))
        << table << " has no " << id << ", named by " << row.where();
}

// The member maps an area to a list of its quests: {"90000": [1, 2]} asks for quests 1 and 2 of
// area 90000. A quest is found only by both numbers together, so the sets of ids can't answer
// this.
void expectQuests(const JsonValue& preBattle, const SampleRow& row) {
    for (const auto& [area, quests] : *preBattle.members())
        for (const JsonValue& quest : *quests.list())
            EXPECT_TRUE(BattleMapData::GetDataInfo(std::stoi(area), std::stoi(quest.text()))) << row.where();
}

}  // namespace

TEST_F(Tables, EveryMemberIsAFieldOfItsRowsClass) {
    forEachRow([](const SampleRow& row) {
        const engine::Type* type = MasterDataManager::GetTypeOfRows(row.table + ".json");
        // A failed ASSERT in a lambda leaves just the lambda: this row is given up, and the walk
        // goes on with the next.
        ASSERT_TRUE(type) << "The game reads no table " << row.table << ".json";
        for (const std::string& member : engine::unknownMembers(row.json, *type))
            ADD_FAILURE() << "There is no " << member << ", so the game drops it: look for the right name in "
                          << "that class's FIELDS, in game/masterdata. " << row.where();
    });
}

TEST_F(Tables, EveryIdThatARowNamesHasItsRow) {
    // Gathered before the checks begin, because a row may name one that comes later or in another
    // table.
    Ids ids = idsByTable();
    forEachRow([&](const SampleRow& row) {
        // A missing member and a name that is no reference both pass silently, so the callers
        // below need no tests of their own.
        const auto check = [&](const std::string& table, const JsonValue* value) {
            if (value && !table.empty()) expectRows(ids, table, *value, row);
        };
        for (const auto& [name, value] : *row.json.members()) check(tableNamedBy(name), &value);
        // In this table the key, not the member's name, tells what the content points to. Keys
        // that end in "Amount" are left out, for a pattern like ".*[iI]temID.*" would take their
        // number for an id.
        if (row.table == "ConfigInt" && !row.text("key").ends_with("Amount"))
            check(tableNamedBy(row.text("key")), row.json.member("content"));
        // From here on come names that point into a table only in certain rows. As patterns they
        // would also catch members of the same name elsewhere.
        if (row.table == "Equipment") check("EquipType", row.json.member("type"));
        if (row.table == "Expedition") check("ExpeditionArea", row.json.member("areaID"));
        // The value names a curve only under this rule.
        if (row.text("consume_rule") == "curve") check("Curve", row.json.member("consume_value"));
        if (const JsonValue* quests = row.json.member("preBattle")) expectQuests(*quests, row);
        if (const JsonValue* points = row.json.member("pointObject"))
            for (const JsonValue& point : *points->list()) check("Card", point.member("id"));
    });
}

TEST_F(Tables, ThingsAreFoundByTheirIdAlone) {
    // One set for all four tables: an id used by a card and again by an item fails just like one
    // used twice among the cards. The lookup below is given no table, so it could not tell the two
    // apart.
    std::set<int> seen;
    for (const char* table : {"Card", "Item", "Equipment", "Qualification"})
        forEachRow(table, [&](const SampleRow& row) {
            EXPECT_TRUE(seen.insert(row.number("id")).second) << row.where();
            const auto thing = SerialDataInfo::GetDataInfoByID(row.number("id"));
            ASSERT_TRUE(thing) << row.where();
            EXPECT_NE(thing->GetName(), "") << row.where();
        });
    using enum ItemUsageType;
    // For each of these usages there must be exactly one item: neither none nor a choice of
    // several.
    for (auto usage : {AP, PLAYER_EXP, VIP_EXP, GUILD_PT, KNIGHT_PT, TASK_PT})
        EXPECT_EQ(ItemData::GetInfoListByUsage(usage).size(), 1u);
    // The order of the table matters here: its first row has to be the main card.
    EXPECT_TRUE(CardData::GetTable().front()->isMain);
    EXPECT_GE(CardData::GetPlayerCardDatas().size(), 8u);
}

TEST_F(Tables, EveryTextIsInBothLanguages) {
    // A caption's key begins with a small letter and has an underscore after letters and digits,
    // so "#name_1" is looked up as "name_1", while a colour like "#ff0000" is left alone.
    const std::regex caption("#[a-z][a-zA-Z0-9]*_.*");
    forEachRow([&](const SampleRow& row) {
        for (const auto& [name, value] : *row.json.members()) {
            // The negations turn pointers into truth values. A value with both languages passes,
            // and so does one with neither, such as a number; one with just "en" or just "tw"
            // fails.
            EXPECT_EQ(!value.member("en"), !value.member("tw")) << name << " in " << row.where();
            if (const std::string text = value.text(); std::regex_match(text, caption))
                EXPECT_FALSE(LanguageLoader::IsEmptyCaption(text.substr(1)))
                    << "LanguageClient.json lacks " << text.substr(1) << ", the " << name << " of "
                    << row.where();
        }
    });
}

// Without one the "Bond" of its page can't be opened.
TEST_F(Tables, EveryCompanionHasAnEpisode) {
    // The origin cards and the players' cards are put together, and an id that is in both lists is
    // merely checked twice.
    std::vector<int> cardIDs = CharBaseData::BaseCharIDList();  // the origin cards
    for (const auto& card : CardData::GetPlayerCardDatas()) cardIDs.push_back(card->id);
    for (const int id : cardIDs)
        EXPECT_FALSE(CharEventData::GetDataInfos(id).empty()) << "CharEvent has none for Card " << id;
}

// Their keys follow from what a row says, so no search of the sources finds them.
TEST_F(Tables, TextsThatRowsPutTogetherHaveTheirCaptions) {
    // A text is whole if it is not empty and has neither a quotation mark nor an opening brace
    // left in it. "Win {0} battles" fails, because its number was never put in. Any row with an id
    // will do, as that is all the message needs.
    const auto expectWhole = [](const std::string& text, const auto& row) {
        EXPECT_NE(text, "") << row.id;
        EXPECT_EQ(text.find_first_of("\"{"), text.npos) << row.id << ": " << text;
    };
    for (const auto& task : TaskData::GetTable()) expectWhole(task->GetInfo(), *task);
    for (const auto& card : CardData::GetPlayerCardDatas()) expectWhole(card->GetJob(), *card);
    // The card of the episode is dereferenced unchecked, so an episode whose card has no row would
    // break this test rather than fail it.
    for (const auto& episode : CharEventData::GetTable())
        expectWhole(episode->GetCannotWatchCondition(*CardData::GetDataInfo(episode->cardID), nullptr, true),
                    *episode);
    for (const auto& feature : NextData::GetTable()) {
        // A new string for each feature, so that a hint left from the one before can't hide a
        // missing one. Whether the feature is unlocked does not matter here.
        std::string hint;
        feature->IsUnLock(hint);
        expectWhole(hint, *feature);
    }
    for (const auto& area : BattleAreaData::GetTable())
        for (const auto& quest : BattleMapData::GetDataInfos(area->id)) {
            for (int i = 0; i < std::ssize(quest->winType); ++i)
                expectWhole(quest->GetWinConditionInfo(i), *area);
            for (int i = 0; i < std::ssize(quest->starType); ++i)
                expectWhole(quest->GetStarConditionInfo(i), *area);
        }
}

// Prices are asked for by the step from which a thing rises, so the last one is not included: a
// card of rarity 3 that can reach 5 needs prices for 3 and 4, but none for 5. Where start and end
// are equal, nothing is asked.
TEST_F(Tables, EveryStepOfGrowthHasItsPrice) {
    const auto expectPrices = [](const SerialDataInfo& thing, int type, int from, int to) {
        for (int step = from; step < to; ++step)
            EXPECT_FALSE(RefineData::GetRefineRequire(thing, type, step).empty()) << thing.id;
    };
    for (const auto& card : CardData::GetPlayerCardDatas()) {
        // Limit and enhancement count from 0, but rarity starts from the one that the row gives,
        // since lower ones never occur for that thing.
        expectPrices(*card, card->refineType_limitBreak, 0, card->limit);
        expectPrices(*card, card->refineType_rareUp, card->rare, card->GetRareMax());
    }
    for (const auto& piece : EquipmentData::GetTable()) {
        expectPrices(*piece, piece->refineType_enhance, 0, piece->GetEnhanceMax(0, piece->GetRareMax()));
        expectPrices(*piece, piece->refineType_limit, 0, piece->limit);
        expectPrices(*piece, piece->refineType_rare, piece->rare, piece->GetRareMax());
    }
    for (const auto& skill : SkillData::GetTable())
        expectPrices(*skill, skill->refineType, 0, skill->GetEnhanceMax(true, true));
}

// Compares the numbers in a skill's own row with those of the effect that does the work. Passive
// skills are left out. An active skill needs at least one effect, because the first is taken
// unchecked.
TEST_F(Tables, ASkillDoesWhatItsTextPromises) {
    for (const auto& skill : SkillData::GetTable()) {
        if (skill->IsPassive()) continue;
        auto effect = SkillEffectData::GetDataInfo(skill->Effects().front());
        // The effect of a special move only leads on to others, and the first of those carries the
        // numbers to compare. With an empty list, at() throws.
        if (skill->IsSpecialMoveSkill())
            effect = SkillEffectData::GetDataInfo(effect->specialMoveEffects.at(0));
        // Skill and effect share this base, so one function reads both, and the tuples compare all
        // the fields at once.
        const auto powers = [](const SkillCommonInformation& row) {
            // The division drops the last two digits: 120101 and 120103 both give 1201.
            const int owner = row.id / 100;  // a skill's better form shares the effect
            return std::tuple(owner, row.target, row.powerAD, row.powerAP, row.shieldTargetAD,
                              row.shieldTargetAP);
        };
        EXPECT_EQ(powers(*skill), powers(*effect));
    }
}

// The lane knows no passive skills: they work because another skill of the companion brings their buffs.
TEST_F(Tables, PassiveSkillsWorkInTheLaneToo) {
    // The set lives through both rounds. So a buff for the whole team must differ not only from
    // card to card, but also between the passive skills that one card has at limit 0 and at limit
    // 4.
    std::set<std::vector<int>> forWholeTeams;
    for (const int limit : {0, 4})
        for (const auto& card : CardData::GetPlayerCardDatas()) {
            if (card->skills.empty() || card->pskill < 1) continue;
            // Gathers the buffs of every effect of the card's skills, each skill in the form that
            // it has at this limit.
            std::vector<std::vector<int>> brought;
            for (const int skill : card->skills)
                for (const int effect :
                     SkillData::GetDataInfo(CardInformation::GetSkill1LimitBonusID(skill, limit))->Effects())
                    brought.push_back(SkillEffectData::GetDataInfo(effect)->buf);
            const Row<SkillInformation> passive = SkillData::GetDataInfo(card->GetPassiveSkill(limit));
            // The whole list has to match that of a single effect, order included: a passive skill
            // with buffs 5 and 6 is not served by one effect with 5 and another with 6.
            EXPECT_THAT(brought, testing::Contains(passive->buf)) << card->id;
            if (passive->isPassiveSkillAndBuffToAllAlly())
                EXPECT_TRUE(forWholeTeams.insert(passive->buf).second) << card->id << " shares a buff";
        }
}

TEST_F(Tables, EveryAreaHasQuestsAndTheMainStoryServesTheTutorials) {
    for (const auto& area : BattleAreaData::GetTable())
        EXPECT_FALSE(BattleMapData::GetDataInfos(area->id).empty()) << area->id;
    // Quests 1 to 5 must force their battle and the rest must not, and the fourth alone is pure
    // story. So the fourth is both at once, and moving a quest within this area breaks the
    // numbers.
    for (int number = 1; number <= 14; ++number) {
        const auto quest = BattleMapData::GetDataInfo(90000, number);
        ASSERT_TRUE(quest);
        EXPECT_EQ(quest->forceBattle, number <= 5);
        EXPECT_EQ(quest->isPureStory, number == 4);
    }
}
