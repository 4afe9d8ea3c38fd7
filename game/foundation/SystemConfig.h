#pragma once

#include <filesystem>
#include <string>

#include "engine/base/Dictionary.h"
#include "engine/scene/Routine.h"

// The server configuration: texts that tell where the game server is and how the client is to behave. The
// title downloads it; a build can read the local file "Global.txt" instead.
class SystemConfig {
  public:
    using Texts = engine::Dictionary<std::string, std::string>;

    SystemConfig();
    static SystemConfig& instance();
    static void Reset();  // the next instance reads the configuration anew, without a download

    static void ForgetDownload();  // as at the start of the program

    // Until the configuration is there it holds the product id and the version alone.
    const Texts& global();

    inline static bool LoadFromURL = true;

    // Ends when the configuration has been downloaded, however long that takes.
    static engine::Routine<> LoadConfigFromURL();

    // The name under which a configuration is published.
    static std::string GetPath(const std::string& game_version, const std::string& product_id,
                               const std::string& langTag, const std::string& proxyIndex);
    static std::string GetProductID();

    static Texts GenerateConfig(const std::string& settingName);

    // Writes a configuration into a folder, ready to be published. Empty texts leave the defaults of `key`.
    static void GenerateConfigForAutoBuild(const std::string& game_version, const std::string& product_id,
                                           const std::string& langTag, const std::string& key,
                                           const std::string& address, const std::string& port,
                                           const std::string& protocol, const std::string& proxyIndex,
                                           const std::filesystem::path& folder = "GlobalFile");

  private:
    void Load();

    std::string game_version;
    bool _isLoad = false;
    Texts _global;
};
