#pragma once

#include <string>

namespace server {

class Call;

// Sets it, unless the player has it, and sends all flags.
void setFlag(Call& call, const std::string& flag);

}  // namespace server
