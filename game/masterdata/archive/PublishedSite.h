#pragma once

#include <filesystem>
#include <string>

// Where the published configuration sends clients.
struct GameServerAddress {
    std::string protocol = "http";
    std::string address = "127.0.0.1";
    std::string port = "12330";
};

// Writes the server configuration under each name that clients may ask for.
void PublishConfiguration(const std::filesystem::path& folder, const GameServerAddress& server = {});

// Fills the folder that a web server offers to clients before they log in: below "table/" the archive of the
// tables, below "config/" the server configuration. Returns the archive's digest (see PackTables).
std::string PublishSite(const std::filesystem::path& tables, const std::filesystem::path& site,
                        const GameServerAddress& server = {});

// The sources of the sample world, and where the build puts its site: beside the programs.
std::filesystem::path SampleWorldFolder();
std::filesystem::path DefaultSite();
