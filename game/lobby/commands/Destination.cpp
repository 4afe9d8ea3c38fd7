/*
 * Turns a command into the screen that it leads to and into the key of the lock that guards it.
 * `DestinationOf` first looks in a table of types for which the type alone decides; the remaining
 * types go through a switch that reads the command's parameters, and a type found in neither gives
 * nothing. `LockKeyOf` works on its own but finds an expedition's character in the same way as the
 * destination does. Since the player's cards and unlocks are consulted, the same command can lead
 * elsewhere as the player progresses.
 */
#include "game/lobby/commands/Destination.h"

#include <map>

#include "engine/base/Text.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/features/NextData.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

// The configuration keys of the screens that depend on the type alone.
const std::map<CommandType, const char*> SCREEN_KEYS = {
    {CommandType::SHOP, "2_lobby_CommercePanel"},
    {CommandType::TASK, "2_lobby_task"},
    {CommandType::GACHA, "2_lobby_gacha"},
    {CommandType::QUEST, "2_lobby_quest"},
    {CommandType::EQUIP_PROFILE, "2_lobby_asset_equipInfo"},
    {CommandType::SHOP_ABOVE, "2_lobby_shopAbove"},
    {CommandType::CASHIER, "2_lobby_CommercePanel"},
    {CommandType::MEMORY_STORY, "2_lobby_memoryPanel"},
    {CommandType::EXPEDITION_COLLECTION, "2_lobby_expeditionCollection"},
    {CommandType::YGGDRASILL, "2_lobby_yggdrasill"},
    {CommandType::GUILD_SKILL, "2_lobby_GuildSkillPanel"},
    {CommandType::TEAM_TRAINING, "2_lobby_teamTraining"},
    {CommandType::FARMING, "2_lobby_farming"},
    {CommandType::CRAFTING, "2_lobby_crafting"},
    {CommandType::CHARACTER_CARD, "2_lobby_character"},
    {CommandType::CHARACTER_ITEM, "2_lobby_character"},
    {CommandType::BACKPACK_ITEM, "2_lobby_backpack"},
    {CommandType::BACKPACK_EQUIP, "2_lobby_backpack"},
    {CommandType::SPEED_ACCESS, "2_lobby_speedAccess"},
    {CommandType::EXPRESS_CASHIER, "2_lobby_cashierCard"},
    {CommandType::TASK_GROUP, "2_lobby_taskGroup"},
};

Destination Configured(const std::string& key, const std::string& variant = "") {
    return {ScreenName::ByConfig(key, variant)};
}

// The character whom an expedition is about; below 1 for none.
int CharacterOfExpedition(int id) {
    // An id of -1 means that no expedition is given, so it isn't looked up. An id without a row
    // ends in -1 as well, and the callers test for below 1, so a row that refers to card 0 also
    // counts as having no character.
    const auto expedition = id == -1 ? nullptr : ExpeditionData::GetDataInfo(id);
    return expedition ? expedition->referenceBaseCardID : -1;
}

Destination CardDestination(int cardID) {
    const bool isOwned = cardID != -1 && LookUp::first(ClientData::instance().myCards, &Card::id, cardID);
    // A card that is no base character needs no unlock: owned it leads to its profile, otherwise
    // to the character screen.
    if (!CharBaseData::IsBaseChar(cardID))
        return Configured(isOwned ? "2_lobby_charaProfile" : "2_lobby_character");
    // The configured text is a format that takes the card's id; the result is a key of NextData.
    // CharacterHintStrategy builds the same key, so the red dot and this command depend on the
    // same lock.
    const std::string lockKey =
        engine::compose(ConfigStringData::GetConfig("z_next_get_base_character_key"), cardID);
    std::string hint;
    // Both are needed, the card and the unlocked page. `hint` is there because the call asks for
    // it; its text isn't used here.
    if (isOwned && NextData::IsUnlock(hint, lockKey)) return Configured("2_lobby_baseCharaProfile");
    // The screen stays empty on purpose: the flag alone tells the caller where to go.
    return {.screen = {}, .isCharacterSelector = true};
}

// `strParam1` is tested before the id. A text other than the two named here, the empty one
// included, leads to the idle game's map. With "isntEternal" and `param1` -1, no character is
// found and the overview opens.
Destination ExpeditionDestination(const CommandData& command) {
    if (command.strParam1 == "quickBattle") return Configured("2_lobby_QuestMapPanel");
    if (command.strParam1 != "isntEternal") return Configured("2_lobby_IdleGameMapPanel");
    if (CharacterOfExpedition(command.param1) < 1) return Configured("2_lobby_expeditionOverview");
    return {.screen = ScreenName::ByConfig("2_lobby_expedition"), .showsItself = true};
}

// The server's notation is the reverse of the templates': here "#" marks a key of the configuration.
std::string CampaignName(const std::string& written) {
    // "#abc" gives the configured text of "abc", while "abc" is taken as it stands.
    return written.starts_with('#') ? ConfigStringData::GetConfig(written.substr(1)) : written;
}

}  // namespace

std::optional<Destination> DestinationOf(const CommandData& command) {
    // The table comes first, so a type that is listed there doesn't reach the switch below.
    if (const auto row = SCREEN_KEYS.find(command.type); row != SCREEN_KEYS.end())
        return Configured(row->second);
    switch (command.type) {
        case CommandType::CARD_PROFILE:
            return CardDestination(command.param1);
        case CommandType::EXPEDITION:
            return ExpeditionDestination(command);
        case CommandType::PVP:
            // The mode is appended with an underscore: a `strParam1` of "x" asks for the variant
            // "_x".
            return Configured("20_pvp_entrance", "_" + command.strParam1);
        case CommandType::PVE:
            return Configured("2a_pve", "_worldboss");
        case CommandType::CAMPAIGN_UI:
            // The first two texts name the screen; the third is left for the preset that
            // PanelPresets.cpp adds.
            return Destination{{CampaignName(command.strParam1), CampaignName(command.strParam2)}};
        default:
            return std::nullopt;
    }
}

// Most types are locked under their own name. An expedition about character 12 gives
// "baseCharacter_12" whatever its `strParam1` says; without a character the name and `strParam1`
// are joined, as in "EXPEDITION_quickBattle". The hint strategies ask for keys of this form, so
// both must change together.
std::string LockKeyOf(const CommandData& command) {
    const std::string name = engine::enumName(command.type);
    if (command.type != CommandType::EXPEDITION) return name;
    const int character = CharacterOfExpedition(command.param1);
    return character >= 1 ? "baseCharacter_" + std::to_string(character) : name + "_" + command.strParam1;
}
