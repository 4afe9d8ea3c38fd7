#pragma once

#include <string>

#include "engine/base/Dictionary.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/foundation/LocalFileHandler.h"

// A local file of settings: one JSON object from key to value, read and written whole.
template <class T>
struct SettingsFile {
    using Values = engine::Dictionary<std::string, T>;

    std::string name;
    bool isEnciphered = false;

    // A file that is missing, empty or damaged gives no values.
    Values Read() const {
        Values values;
        const auto text = LocalFileHandler::instance().Load(name, isEnciphered);
        if (!text) return values;
        if (const auto result = engine::readJson(*text, values); result.failed()) {
            engine::logWarning("Damaged settings in " + name + ": " + result.message);
            return Values();
        }
        return values;
    }

    void Write(const Values& values) const {
        LocalFileHandler::instance().Save(engine::writeJson(values), name, isEnciphered);
    }
};
