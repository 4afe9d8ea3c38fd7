#pragma once

#include <string>

namespace MiscUtilities {

// Fills the tags of stories, tutorials and messages: the player's names and title, names from tables
// ("<cardName_20001>") and captions ("<key_…>"). A tag that nothing answers to stays.
std::string RegText(const std::string& input);

// Fills the player's name while it is being typed on the avatar screen.
std::string RegTex_ProcessAvatarMode(const std::string& input);

}  // namespace MiscUtilities
