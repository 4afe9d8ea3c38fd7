// The parts of a profile that its player chooses, checked.
#pragma once

#include <string>

#include "server/accounts/Player.h"

namespace server {

bool isBlank(const std::string& text);      // nobody sees anything of it
bool hasControls(const std::string& text);  // line breaks above all, which would fill others' screens
void requireName(const std::string& name);
void setName(Player& player, const std::string& name);
void setStoryName(Player& player, const std::string& name);
void setLooksAndBirthday(Player& player, const UserInfo& wanted);

// Takes from a client's working copy what the player may change; its other members are empty.
void changeProfile(Player& player, const UserInfo& wanted);
void changePrivateProfile(Player& player, const UserInfoPrivate& wanted);

}  // namespace server
