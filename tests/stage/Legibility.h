#pragma once

#include <string>

namespace engine {
class Label;
}

// Whether a text that is shown can be read at arm's length on a phone: what is wrong with it, or nothing.
std::string hardToRead(const engine::Label& label);
