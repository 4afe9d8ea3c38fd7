/*
 * Keeps what the program knows of its device: facts copied from the settings, folders worked out
 * from them and a lasting id. Clipboard and addresses go through the functions in `services`;
 * without them the clipboard lives in memory and an address is only logged. The shared instance
 * copies the settings at the first device() call, so later changes to them do not arrive here.
 */
#include "engine/base/Device.h"

#include <array>
#include <cstdio>
#include <cstdlib>
#include <random>

#include "engine/base/KeptFile.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/base/Text.h"

namespace engine {

namespace {

std::filesystem::path userDataFolder() {
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder)
        return std::filesystem::path(folder) / "game";
    if (const char* home = std::getenv("HOME"); home && *home)
        return std::filesystem::path(home) / ".local/share/game";
    return std::filesystem::temp_directory_path() / "game";
}

ScreenArea parseArea(const std::string& text) {
    ScreenArea area;
    const int parts = std::sscanf(text.c_str(), "%f %f %f %f", &area.x, &area.y, &area.width, &area.height);
    // sscanf fills the numbers one by one, so "0 0 100" has already changed the area when reading
    // stops at three. The fresh area drops these.
    return parts == 4 ? area : ScreenArea{};
}

std::string makeUniqueId() {
    std::random_device source;
    std::string id;
    for (int i = 0; i < 4; ++i) {
        // Eight digits and the closing zero. Padding writes 0x1f as 0000001f, so that four parts
        // give the 32 digits isUniqueId() asks for.
        std::array<char, 9> part;
        std::snprintf(part.data(), part.size(), "%08x", source());
        id += part.data();
    }
    return id;
}

bool isUniqueId(const std::string& text) {
    return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == std::string::npos;
}

// Addresses come from the server and from tables: they may lead to a page or the store, not to a file or
// program.
bool mayBeOpened(const std::string& address) {
    const std::string lower = toLowerAscii(address);
    return lower.starts_with("http://") || lower.starts_with("https://") || lower.starts_with("market://");
}

}  // namespace

Device::Device(const Settings& settings)
    : version(settings.text("device.version")),
      model(settings.text("device.model")),
      generation(settings.text("device.generation")),
      systemText(settings.text("device.system")),
      platformNumber(settings.integer("device.platformNumber")),
      platformName(settings.text("device.platformName")),
      bundleFolder(settings.text("device.bundleFolder")),
      language(static_cast<DeviceLanguage>(settings.integer("device.language"))),
      dataFolder(settings.text("device.dataFolder")),
      assetFolder(programFolder() / settings.text("device.assetFolder")),
      screenSize(settings.integer("device.screenWidth", 1280), settings.integer("device.screenHeight", 720)),
      ownSafeArea(parseArea(settings.text("device.safeArea"))) {
    // Joining with an absolute path yields that path alone: an absolute setting is kept, a
    // relative one lies below the program's folder.
    dataFolder = dataFolder.empty() ? userDataFolder() : programFolder() / dataFolder;
}

ScreenArea Device::safeArea() const {
    // Four zeros mean that no area was set, so setting an empty one brings back the whole screen.
    if (ownSafeArea != ScreenArea{}) return ownSafeArea;
    return {0, 0, static_cast<float>(screenSize.x), static_cast<float>(screenSize.y)};
}

void Device::setSafeArea(ScreenArea area) {
    ownSafeArea = area;
}

std::string Device::uniqueId() const {
    const auto file = dataFolder / "device-id";
    if (const auto kept = readKeptFile(file); kept && isUniqueId(*kept)) return *kept;
    const std::string made = makeUniqueId();
    keepFile(file, made);
    return made;
}

std::string Device::clipboard() const {
    return services.readClipboard ? services.readClipboard() : rememberedText;
}

void Device::setClipboard(const std::string& text) {
    // Remembered even if the system takes the text, for clipboard() without a reading service.
    rememberedText = text;
    if (services.writeClipboard) services.writeClipboard(text);
}

void Device::openAddress(const std::string& address) {
    if (!mayBeOpened(address)) {
        logWarning("Address is not opened: " + address);
        return;
    }
    logInfo("Address is opened: " + address);
    if (services.openAddress) services.openAddress(address);
}

Device& device() {
    static Device ofThisRun(settings());
    return ofThisRun;
}

}  // namespace engine
