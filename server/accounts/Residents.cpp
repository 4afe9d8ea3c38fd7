/*
 * Populates the world with the guilds, players and chat of a world file, once per store. Guilds
 * are founded first, then players move in and are admitted to them, and at last the remarks are
 * filed under their speakers. Each resident is an ordinary account from createAccount, with cards,
 * teams and totals worked out as for a player. The Residents document keeps their points and
 * manners by uid, and its points also mark the work as done.
 */
#include "server/accounts/Residents.h"

#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/language/LanguageDictionary.h"
#include "game/net/apidata/ChatType.h"
#include "server/accounts/Accounts.h"
#include "server/accounts/Profile.h"
#include "server/game/WorldFiles.h"
#include "server/rules/AccountAttributes.h"
#include "server/rules/Chats.h"
#include "server/rules/Guilds.h"
#include "server/rules/OriginCards.h"
#include "server/rules/RulesView.h"

namespace server {

namespace {

// Derives from Manner so that this part can be copied into the Residents document by itself,
// without the profile and the cards.
struct Resident : Residents::Manner {
    UserInfo profile;
    int level = 1;  // of the player and the units
    std::vector<int> units, memories;
    int points = 0;
    int hoursAway = 0;
    int guild = 0;                                        // which of the world's
    KnightPosition position = KnightPosition::Undefined;  // none: in no guild
    int contribution = 0;

    FIELDS(Resident, Residents::Manner, profile, level, units, memories, points, hoursAway, guild, position,
           contribution)
};

// It greets everybody in their own language.
struct WorldGuild : KnightInfo {
    LanguageDictionary greeting, notice;

    FIELDS(WorldGuild, KnightInfo, greeting, notice)
};

struct Remark {
    std::string by, text;
    int minutesAgo = 0;
    bool inGuild = false;  // else to the world

    FIELDS(Remark, void, by, text, minutesAgo, inGuild)
};

struct Neighbourhood {
    std::vector<WorldGuild> guilds;
    std::vector<Resident> players;
    std::vector<Remark> chat;

    FIELDS(Neighbourhood, void, guilds, players, chat)
};

// Ids that the card table lacks are skipped, so the result can be shorter than `ids` and its
// positions needn't match.
std::vector<std::string> giveCards(Player& player, const std::vector<int>& ids, int level) {
    const RulesView view(player);
    std::vector<std::string> assetIDs;
    for (const int id : ids) {
        const Row<CardInformation> info = CardData::GetDataInfo(id);
        if (!info) continue;
        player.card.push_back(
            std::make_shared<Card>(assetIDs.emplace_back(player.newID()), id, info->rare, 0, 0));
        player.card.back()->SetLevel(level);
    }
    return assetIDs;
}

// Other players' clients report theirs.
int battlePowerOf(const Player& player) {
    const RulesView view(player);
    int total = 0;
    for (const auto& card : player.card) {
        // Origin cards are left out of the total.
        if (isOriginCard(*card)) continue;
        const CardInformation::GetStatusInput input(card, false, std::make_shared<UserInfo>(player.userdata));
        auto status = AbilityStatus::ParseToInt(CardData::GetDataInfo(card->id)->GetStatus_all(input));
        total += AbilityStatus::GetBP_Int(AbilityStatus::ParseForView(status));
    }
    return total;
}

// A team for several battles has its cards dealt out to them in turn.
void formTeam(Player& player, const std::string& type, const std::vector<std::string>& units,
              const std::vector<std::string>& memories) {
    // The team's places form one list, four for each battle: twelve for a PVP_3v3 team, four for
    // any other.
    constexpr size_t placesInABattle = 4;
    const size_t battles = type == BATTLE_TYPE::PVP_3v3 ? 3 : 1;
    const std::vector<std::string> nobody(battles * placesInABattle);
    Team& team = player.team.emplace_back(0, nobody, nobody);
    team.SetTeamType(type);
    const auto deal = [&](const std::vector<std::string>& cards, std::vector<std::string>& places) {
        // Cards beyond the number of places are left out, and places beyond the number of cards
        // stay empty. In a team for three battles, card 4 goes to 4 % 3 * 4 + 4 / 3 = 5, the
        // second place of the second battle. With one battle, the index stays as it is.
        for (size_t i = 0; i < std::min(cards.size(), nobody.size()); ++i)
            places[i % battles * placesInABattle + i / battles] = cards[i];
    };
    deal(units, team.member);
    deal(memories, team.memoryCard);
}

// Builds the account in dependent steps: cards need the level, references and teams need the asset
// ids of the cards, and the battle power needs both the cards and the profile. The name and looks
// pass the same checks as a player's, so an invalid entry in the world file is refused.
Player& moveIn(Call& call, const Resident& resident) {
    Player& player = createAccount(call);
    setName(player, resident.profile.name);
    setLooksAndBirthday(player, resident.profile);
    UserInfo& profile = player.userdata;
    profile.introduction = resident.profile.introduction;
    // Level 1 asks for the total of level 0, level 10 for that of level 9.
    profile.experience =
        ExpCurveData::GetTotalExpByLevel(resident.level - 1, ConfigIntData::GetConfig("playerExpCurve"));
    profile.profileTagList = resident.profile.profileTagList.value_or(std::vector<int>());
    profile.knightContribution = resident.contribution;
    // Puts the last update into the past: with hoursAway 5, the resident seems to have been away
    // for five hours.
    profile.updatedAt = call.now - engine::TimeSpan{resident.hoursAway * engine::TimeSpan::HOUR};
    // The title is worn and also added to the items, because wearing one takes owning it.
    if ((profile.titleID = resident.profile.titleID) > 0) player.item.emplace_back(profile.titleID, 1);

    const std::vector<std::string> units = giveCards(player, resident.units, resident.level);
    // Memories stay at level 1, whatever the resident's level.
    const std::vector<std::string> memories = giveCards(player, resident.memories, 1);
    if (!units.empty())
        profile.reference["represents_profile"] = profile.reference["represents_battle_normal"] = units[0];
    if (!memories.empty()) profile.reference["represents_memoryCard"] = memories.front();
    profile.totalCardBp = battlePowerOf(player);
    for (const std::string& type : ProjectConfig::teamTypeList()) formTeam(player, type, units, memories);
    const RulesView view(player);
    sumUpAccount(player);
    return player;
}

// Dates the line back by minutesAgo. A guild remark is filed by the speaker's knightUID, so the
// speaker must have joined before.
void say(Call& call, const Player& speaker, const Remark& remark) {
    const ChatType type = remark.inGuild ? ChatType::knight : ChatType::global;
    ChatLog line;
    line.chatType = engine::enumName(type);
    line.UID = speaker.uid();
    line.msg = remark.text;
    line.createdAt = call.now - engine::TimeSpan{remark.minutesAgo * engine::TimeSpan::MINUTE};
    addLine(conversationOf(call, GetTalkIDKey(type, speaker.userdata.knightUID)), line);
}

}  // namespace

const Residents& settleResidents(Call& call) {
    static const auto world = readWorldFile<Neighbourhood>("Residents.json");
    Residents& residents = call.store.open<Residents>("residents");
    // Any points mean that the residents live here already, so repeated calls add nobody, and
    // later changes to the world file don't reach this store.
    if (!residents.pointsByUID.empty()) return residents;

    std::vector<std::string> guildIDs;
    // A copy, since the texts are filled in below and `world` is constant and shared by later
    // calls.
    for (WorldGuild guild : world.guilds) {
        // The greeting in all its languages is stored as JSON behind an "@", in the field of a
        // plain message.
        guild.recruitment.message = "@" + engine::writeJson(guild.greeting);
        guild.bulletinBoard = "@" + engine::writeJson(guild.notice);
        guildIDs.push_back(foundGuild(call, guild).id());
    }
    std::map<std::string, const Player*> byName;
    for (const Resident& resident : world.players) {
        Player& player = moveIn(call, resident);
        // Keyed by the name after trimming, which is what a remark's `by` has to match. Of two
        // players with the same name, the later one would speak.
        byName[player.userdata.name] = &player;
        residents.pointsByUID[player.uid()] = resident.points;
        // Copies just the Manner part. Residents without a habit get no entry, and giveHeadStart
        // picks friends by that.
        if (resident.habit != Habit::None) residents.mannerByUID[player.uid()] = resident;
        // `guild` counts from 0 in the order of the world file; at() throws if there is no such
        // guild.
        if (resident.position != KnightPosition::Undefined)
            admit(call, findGuild(call, guildIDs.at(resident.guild)), player, resident.position);
    }
    // Comes last, when all speakers exist and are in their guilds. A name that no resident has
    // makes at() throw.
    for (const Remark& remark : world.chat) say(call, *byName.at(remark.by), remark);
    return residents;
}

}  // namespace server
