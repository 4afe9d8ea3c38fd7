// Publishes the sample world's tables and the server configuration: pack-tables [--settings FILE] [SITE
// [TABLES]]
//
// SITE, by default build/site, is the folder that a web server offers to clients.
#include <exception>
#include <fmt/format.h>

#include "engine/base/Settings.h"
#include "engine/device/Arguments.h"
#include "game/masterdata/PublishedSite.h"

int main(int count, char** words) {
    try {
        const auto arguments = engine::readArguments(count, words);
        const auto folder = [&](size_t position, const char* otherwise) {
            return position < arguments.size() ? std::filesystem::path(arguments[position])
                                               : engine::programFolder() / otherwise;
        };
        fmt::print("{}\n", PublishSite(folder(1, "world/tables"), folder(0, "build/site")));
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
