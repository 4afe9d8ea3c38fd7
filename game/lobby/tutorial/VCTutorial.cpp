/*
 * Enters each hint under its Key when it starts, so that Done can find it, store the setting and
 * have frame() hide it.
 */
#include "game/lobby/tutorial/VCTutorial.h"

#include "game/foundation/ClientConfig.h"

void VCTutorial::Done(const std::string& key) {
    const auto entry = keys.find(key);
    if (entry == keys.end() || !entry->second || entry->second->isDone) return;
    ClientConfig::Set(key, true);
    entry->second->isDone = true;
}

void VCTutorial::started() {
    keys[Key] = this;
    isDone = ClientConfig::Get<bool>(Key);
    // Hides a hint already done at once, not a frame later.
    frame();
}

void VCTutorial::frame() {
    if (isDone) object()->setActive(false);
}
