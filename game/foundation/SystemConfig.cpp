/*
 * Supplies the configuration texts from one of two sources: an encrypted download, retried until
 * it succeeds, or a local JSON file that is created when absent. The texts are loaded lazily on
 * the first request and belong to a single instance, while the download is kept outside it and so
 * survives a reset. The same naming and encryption also serve to write a configuration out for
 * publishing. In download mode LoadConfigFromURL has to finish before the server entries can be
 * read.
 */
#include "game/foundation/SystemConfig.h"

#include <algorithm>
#include <fmt/format.h>
#include <optional>

#include "engine/base/Cipher.h"
#include "engine/base/Device.h"
#include "engine/base/Http.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/base/Text.h"
#include "game/foundation/DeEncode.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/LocalFileHandler.h"

namespace {

constexpr auto config_file_name = "Global.txt";
constexpr auto config_default_generate_key = "wzmgptk_ec";

std::optional<SystemConfig> _ins;
// Kept apart from the instance, so that one made after Reset takes over the download without a new
// request.
std::optional<SystemConfig::Texts> loadedURLConfig;

std::string PathKey() {
    return engine::settings().text("keys.pathKey");
}

std::string DataKey() {
    return engine::settings().text("keys.dataKey");
}

// Gives nothing if either the decryption or the JSON reading fails; the download loop treats that
// like a failed request and tries again.
std::optional<SystemConfig::Texts> Unscramble(std::string_view served) {
    const auto text = DeEncode::DecryptFast(served, DataKey());
    SystemConfig::Texts texts;
    if (text && engine::readJson(*text, texts).hasValue()) return texts;
    return std::nullopt;
}

SystemConfig::Texts ReadLocalConfig() {
    auto& files = LocalFileHandler::instance();
    const std::string text = files.Load(config_file_name, false).value_or("");
    SystemConfig::Texts texts;
    // A missing file, an empty one and a bare "{}" count alike as no configuration: defaults are
    // generated and saved. A file that can't be parsed is reported but not overwritten, so its
    // contents stay there to be repaired.
    if (!text.empty() && text != "{}") {
        if (const auto result = engine::readJson(text, texts); result.failed())
            engine::logError(fmt::format("{}: {}", config_file_name, result.message));
        return texts;
    }
    texts = SystemConfig::GenerateConfig(config_default_generate_key);
    files.Save(engine::writeJson(texts), config_file_name, false);
    return texts;
}

}  // namespace

SystemConfig::SystemConfig() : game_version(engine::device().version) {}

SystemConfig& SystemConfig::instance() {
    if (!_ins) _ins.emplace();
    return *_ins;
}

void SystemConfig::Reset() {
    // Destroys the instance, so references obtained earlier from instance() or global() must not
    // be used after this.
    _ins.reset();
}

void SystemConfig::ForgetDownload() {
    // The download has to go as well, or the next instance would load it again.
    loadedURLConfig.reset();
    Reset();
}

const SystemConfig::Texts& SystemConfig::global() {
    if (!_isLoad) Load();
    return _global;
}

void SystemConfig::Load() {
    if (!LoadFromURL)
        _global = ReadLocalConfig();
    else if (loadedURLConfig)
        _global = *loadedURLConfig;
    // Stays false while a download is still awaited, so each call of global() tries again and
    // picks the texts up once they have arrived.
    _isLoad = !LoadFromURL || loadedURLConfig;

    // Written after the source is copied in, so these two entries win over any of the same name in
    // the file or download.
    _global["product_id"] = GetProductID();
    _global["game_version"] = game_version;
}

engine::Routine<> SystemConfig::LoadConfigFromURL() {
    if (!LoadFromURL) co_return;

    const auto [configPath, area, configSuffix] = foundationHooks.configAddress();
    // Before the first download global() holds just these two entries, which is enough to build
    // the address. They are copied because a later load replaces the texts.
    const std::string version = instance().global().at("game_version");
    const std::string productID = instance().global().at("product_id");
    // The tick count makes the address differ from one run of this routine to the next, so an
    // answer cached under an earlier address isn't matched. Retries within one run use the same
    // address.
    const std::string URL = configPath +
                            GetPath(version, productID, engine::toLowerAscii(area), configSuffix) +
                            "?r=" + std::to_string(engine::DateTime::now().ticks);

    while (true) {
        const auto request = engine::httpGet(URL);
        co_await engine::until([&] { return request->isDone(); });
        const bool hasAnswer = request->outcome() == engine::HttpOutcome::Success;
        if (auto served = hasAnswer ? Unscramble(request->text()) : std::nullopt) {
            loadedURLConfig = std::move(served);
            instance()._isLoad = false;  // it may hold the download of an earlier visit to the title
            break;
        }
        engine::logError(
            fmt::format("Download config failed from [{}] ver [{}] pID [{}]", URL, version, productID));
        // A random pause keeps many clients that failed together from all asking again at the same
        // moment.
        co_await engine::seconds(static_cast<float>(engine::generalRandom().range(1, 3)));
    }
    engine::logInfo("Download config success, URL: " + URL);
    co_await engine::nextFrame();
}

std::string SystemConfig::GetPath(const std::string& game_version, const std::string& product_id,
                                  const std::string& langTag, const std::string& proxyIndex) {
    // The parts are joined without separators and in a fixed order; the publishing side must pass
    // the same texts to get the same name. The download lower-cases its area first, so a published
    // langTag has to be lower-case too.
    const std::string joined = game_version + product_id + langTag + proxyIndex;
    std::string name = engine::base64Encode(DeEncode::EncryptFast(joined, PathKey()));
    // Makes the Base64 text usable as a file name and in an address: padding is dropped, and '+'
    // and '/' are swapped for '-' and '_'. So "ab+/c==" becomes "ab-_c". A '/' left in would be
    // taken for a folder.
    name.erase(name.find_last_not_of('=') + 1);
    std::replace(name.begin(), name.end(), '+', '-');
    std::replace(name.begin(), name.end(), '/', '_');
    return game_version + name;
}

std::string SystemConfig::GetProductID() {
    return "tq37_android";
}

SystemConfig::Texts SystemConfig::GenerateConfig(const std::string& settingName) {
    Texts texts;
    // Only these two names add server entries; any other name gets just the two flags below.
    if (settingName == "morvane_alpha" || settingName == "morvane_dev") {
        texts["game_server_address"] = engine::settings().text("developmentServer");
        texts["game_server_protocol"] = "http";
        texts["game_server_port"] = "12330";
    }
    texts["isUseAssetBundle"] = "false";
    texts["isLocalStaticData"] = "false";
    return texts;
}

void SystemConfig::GenerateConfigForAutoBuild(const std::string& game_version, const std::string& product_id,
                                              const std::string& langTag, const std::string& key,
                                              const std::string& address, const std::string& port,
                                              const std::string& protocol, const std::string& proxyIndex,
                                              const std::filesystem::path& folder) {
    // Starts from the defaults of the key, then lets each non-empty argument replace its entry.
    Texts texts = GenerateConfig(key);
    if (!address.empty()) texts["game_server_address"] = address;
    if (!port.empty()) texts["game_server_port"] = port;
    if (!protocol.empty()) texts["game_server_protocol"] = protocol;
    // Encrypted with the same data key that Unscramble uses, and stored under the name that the
    // download asks for.
    LocalFileHandler::instance().SaveByDirectPath(DeEncode::EncryptFast(engine::writeJson(texts), DataKey()),
                                                  folder,
                                                  GetPath(game_version, product_id, langTag, proxyIndex));
}
