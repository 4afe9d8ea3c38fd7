/*
 * Maps a campaign type to the text that the `type` field carries; a type without a row in the
 * table, such as NONE, gives an empty string.
 */
#include "game/net/apidata/CampaignInfo.h"

std::string CampaignInfo::GetType(Type t) {
    static constexpr std::pair<Type, const char*> keys[] = {
        {Type::NORMAL, "normal"},        {Type::CASTLE, "castle"},        {Type::PLAYER_CPU, "playercpu"},
        {Type::PLAYER_3v3, "player3v3"}, {Type::WORLD_BOSS, "worldboss"}, {Type::RAID_BOSS, "raidboss"},
        {Type::CASINO, "casino"}};
    for (const auto& [type, key] : keys)
        if (type == t) return key;
    return "";
}
