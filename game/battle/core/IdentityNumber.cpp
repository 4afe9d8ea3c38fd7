/*
 * Numbers new objects by raising one counter they all share.
 */
#include "game/battle/core/IdentityNumber.h"

namespace {
int lastNumber = 0;
}

IdentityNumber::IdentityNumber() : number(++lastNumber), text(std::to_string(number)) {}
