/*
 * Lays out what clients fetch before login: one server configuration under six names, for two
 * areas with three suffixes each, and beside it the packed tables.
 */
#include "game/masterdata/archive/PublishedSite.h"

#include "engine/base/Device.h"
#include "engine/base/Settings.h"
#include "game/foundation/SystemConfig.h"
#include "game/masterdata/archive/TableArchive.h"

void PublishConfiguration(const std::filesystem::path& folder, const GameServerAddress& server) {
    // Clients ask for a name that tells their area and the endpoint through which they came.
    for (const char* area : {"", "cn"})
        for (const char* suffix : {"", "_1", "_2"})
            SystemConfig::GenerateConfigForAutoBuild(engine::device().version, SystemConfig::GetProductID(),
                                                     area, "", server.address, server.port, server.protocol,
                                                     suffix, folder);
}

std::string PublishSite(const std::filesystem::path& tables, const std::filesystem::path& site,
                        const GameServerAddress& server) {
    // The configuration is written before the tables are read, so a broken table throws when the
    // new configuration is already in place.
    PublishConfiguration(site / "config", server);
    return PackTables(tables, site / "table/clientData.zip");
}

std::filesystem::path SampleWorldFolder() {
    return engine::programFolder() / "world";
}

std::filesystem::path DefaultSite() {
    // The link leads to the running program itself, so the site is found from any working
    // directory.
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "site";
}
