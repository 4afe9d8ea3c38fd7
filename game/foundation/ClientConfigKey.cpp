/*
 * Turns a Key into the text of its setting, taking last_used_guild_skill as the highest valid
 * value.
 */
#include "game/foundation/ClientConfigKey.h"

namespace ClientConfigKey::ForNumber {

std::string GetKey(Key key) {
    const bool isNamed = key > Key::none && key <= Key::last_used_guild_skill;
    return isNamed ? std::string(engine::enumName(key)) : "";
}

}  // namespace ClientConfigKey::ForNumber
