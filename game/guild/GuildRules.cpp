/*
 * Works out what the guild screens show or decide, from the client's state, the configuration and
 * the data tables. The functions change nothing in either and keep no state between calls. A
 * missing table row gives a shorter text, a fallback or no value. An empty optional is thus an
 * ordinary answer, which callers have to handle.
 */
#include "game/guild/GuildRules.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/social/players/PlayerTexts.h"
#include "game/userdata/ClientData.h"

namespace GuildRules {

namespace {

// Max counts the choices, so it is no choice itself. Adding count keeps the sum from going below
// zero when stepping back: with three choices, 0 and -1 give (0 - 1 + 3) % 3 = 2. It is added
// once, so a step must not go back by more than count.
template <class Choice>
std::optional<Choice> Stepped(Choice choice, int step) {
    const int place = static_cast<int>(choice), count = static_cast<int>(Choice::Max);
    if (place < 0 || place >= count) return std::nullopt;
    return static_cast<Choice>((place + step + count) % count);
}

std::optional<Condition> ItemCondition(int number) {
    const int id = ConfigIntData::GetConfig("2_lobby_knight_createCond_id_" + std::to_string(number));
    const int amount = ConfigIntData::GetConfig("2_lobby_knight_createCond_amount_" + std::to_string(number));
    const Row<ItemInformation> item = ItemData::GetDataInfo(id);
    // An item that the table lacks is logged and yields no condition, so FoundingConditions leaves
    // it out.
    if (!item) {
        engine::logError("Invalid create knight condition, item id: " + std::to_string(id));
        return std::nullopt;
    }
    const char* key =
        amount == 1 ? "2_lobby_knight_createCondition_item" : "2_lobby_knight_createCondition_items";
    return Condition{ClientData::instance().IsConsumeEnough(id, amount),
                     engine::compose(Caption::Get(key), item->GetName(), amount)};
}

}  // namespace

bool IsMember() {
    return !ClientData::instance().myProfile->knightUID.empty();
}

const KnightInfo& OwnGuild() {
    static const KnightInfo none;
    const auto& guild = ClientData::instance().myKnightInfo;
    return guild ? *guild : none;
}

KnightPosition OwnPosition() {
    return ClientData::instance().myProfile->knightPosition;
}

// The order of the enum decides: a member may hand out positions that come after his own, but not
// his own. The president is exempt from that and may hand out his own position too.
bool MayAppoint(KnightPosition position) {
    return OwnPosition() == KnightPosition::President || position > OwnPosition();
}

std::string MemberCountText(const KnightInfo& guild) {
    // The guild's level picks the step of the curve that holds the number of places. With 12
    // members and 30 places the text is "12/30"; without such a step it is just "12".
    const auto places =
        CurveData::GetDataInfo(ConfigIntData::GetConfig("2_lobby_knight_memberCurve"), guild.level());
    return std::to_string(guild.memberCount) + (places ? "/" + std::to_string(places->param) : "");
}

float LevelProgress(const KnightInfo& guild) {
    // With nothing left to reach the bar is full, which also avoids dividing by zero. Otherwise 30
    // of 120 gives 0.25.
    if (guild.nextLevelContribution() <= 0) return 1;
    return static_cast<float>(guild.nowLevelContribution()) /
           static_cast<float>(guild.nextLevelContribution());
}

std::optional<KnightInfo::Recruit::Mode> NextJoinWay(KnightInfo::Recruit::Mode mode) {
    return Stepped(mode, 1);
}

std::optional<KnightInfo::Recruit::Policy> NextPolicy(KnightInfo::Recruit::Policy policy, int step) {
    return Stepped(policy, step);
}

std::vector<Condition> FoundingConditions() {
    std::vector<Condition> conditions;
    // The requirement is checked as experience but shown as the level it amounts to. A configured
    // value below 1 means that there is none.
    if (const int experience = ConfigIntData::GetConfig("2_lobby_knight_createCondition_totalExp");
        experience >= 1) {
        const int level = ExpCurveData::GetLevelByExp(experience, ConfigIntData::GetConfig("playerExpCurve"));
        conditions.push_back({ClientData::instance().myProfile->experience >= experience,
                              Caption::Get("2_lobby_knight_createCondition_level", level)});
    }
    for (int i = 0; i < ConfigIntData::GetConfig("2_lobby_knight_createCondition_count"); ++i)
        if (const std::optional<Condition> condition = ItemCondition(i)) conditions.push_back(*condition);
    return conditions;
}

std::optional<int> DonationPrice() {
    constexpr int BEYOND_THE_CURVE = 100;
    const ClientData& data = ClientData::instance();
    const Row<DefPointInformation> donations = DefPointData::GetDataInfo(DefPointType::sp_knightcontribute);
    if (!donations || data.GetPlayLogCount(donations->playLogKey) == 0) return std::nullopt;
    // The rule decides what consume_value means: under "curve" it is the curve to look in,
    // otherwise the price itself.
    if (donations->consume_rule != "curve") return donations->consume_value;

    // The points are what is left of max_limit, so the price follows the donations already made.
    // With a limit of 10, 10 points left give step 1 and 7 give step 4.
    const int ordinal =
        donations->max_limit - BattleFormula::ToInt(data.myProfile->GetPoint(donations->key)) + 1;
    const Row<CurveInformation> step = CurveData::GetDataInfo(donations->consume_value, ordinal);
    return step ? step->param : BEYOND_THE_CURVE;
}

std::string DonationQuestion() {
    constexpr int GEM = 10000;
    const int contribution = ConfigIntData::GetConfig("2_lobby_knight_donate_addContribute");
    const std::optional<int> price = DonationPrice();
    // No price means that the question about the first donation is asked, which names the
    // contribution alone.
    if (!price) return Caption::Get("2_lobby_knight_donate_first", contribution);
    const Row<ItemInformation> gem = ItemData::GetDataInfo(GEM);
    return engine::compose(Caption::Get("2_lobby_knight_donate_afterFirst"), contribution,
                           gem ? gem->GetName() : "", *price);
}

std::optional<std::string> LogLine(const KnightActionLog& entry) {
    const std::string key = "2_lobby_knight_log_" + entry.actionType;
    if (LanguageLoader::IsEmptyCaption(key)) {
        engine::logWarning("No this caption (key: " + key + ")");
        return std::nullopt;
    }
    // The own player appears as "me", even if the entry has a name for him. A uid without a name
    // gives an empty text, and the line is still written.
    const auto nameOf = [&](const std::string& uid) {
        const std::string* name = entry.nameLibrary.get(uid);
        return IsOwnUID(uid) ? Caption::Get("ui_me") : name ? *name : "";
    };
    std::vector<std::string> targets;
    for (const std::string& uid : entry.targetUIDList) targets.push_back(nameOf(uid));
    const bool hasPosition = entry.knightPosition != KnightPosition::Undefined;
    // Each caption gets the same five values in this order and picks those it needs. Values that
    // don't apply, such as a contribution below 1 or an undefined position, are passed as empty
    // texts to keep the places of the others.
    return engine::compose(Caption::Get(key), nameOf(entry.UID), nameOf(entry.targetUID),
                           engine::join(targets, Caption::Get("2_lobby_knight_log_name_symbol")),
                           entry.contribution >= 1 ? std::to_string(entry.contribution) : "",
                           hasPosition ? Caption::GetKnight_Position(entry.knightPosition) : "");
}

}  // namespace GuildRules
