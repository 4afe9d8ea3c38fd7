#pragma once

#include <string>
#include <string_view>

namespace engine {

// From now on the log shows "***" wherever this text would stand, also inside addresses and longer ids. Texts
// so short that they would turn up by chance are not taken.
void keepOutOfLog(std::string_view secret);

std::string withoutSecrets(std::string_view text);  // for who cuts a text up before logging it

}  // namespace engine
