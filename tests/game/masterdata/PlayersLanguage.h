/*
 * Resets the client configuration, sets the language whose table row has the given tag, and resets
 * again on destruction.
 */
#pragma once

#include <string>

#include "game/foundation/ClientConfig.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "tests/game/foundation/DataFolder.h"

// Lets a test play in a language.
struct PlayersLanguage {
    explicit PlayersLanguage(const std::string& tag) {
        ClientConfig::ForceReset();
        for (const auto& language : LangMaintainData::GetTable())
            if (language->tag == tag) ClientConfig::Set("system_language", language->id);
    }
    ~PlayersLanguage() { ClientConfig::ForceReset(); }

  private:
    // Built before the constructor's body runs and destroyed after the destructor's, so it exists
    // during both resets.
    DataFolder folder;
};
