#pragma once

#include <filesystem>
#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>

namespace engine {

class Settings;

// The languages a device can be set to. The language table names them by these numbers.
enum class DeviceLanguage {
    Unknown,
    English,
    ChineseTraditional,
    ChineseSimplified,
    Japanese,
    Korean,
    French,
    German,
    Spanish,
    Portuguese,
    Italian,
    Russian,
    Thai,
    Vietnamese,
    Indonesian
};

// A part of the screen in pixels. The origin is the screen's bottom left corner.
struct ScreenArea {
    float x = 0, y = 0, width = 0, height = 0;
    bool operator==(const ScreenArea&) const = default;
};

// What the program knows and asks of the device it runs on. The facts come from the settings; a window keeps
// the screen up to date and takes over the services at the end, which otherwise work in memory. Tests change
// any of it.
class Device {
  public:
    Device() = default;
    explicit Device(const Settings& settings);

    std::string version;  // of this program
    std::string model, generation, systemText;
    int platformNumber = 0;
    std::string platformName;  // as texts and tables call it
    std::string bundleFolder;  // of this platform's bundles on the server
    DeviceLanguage language = DeviceLanguage::Unknown;

    std::filesystem::path dataFolder;   // everything that the program writes
    std::filesystem::path assetFolder;  // built-in resources, only read

    glm::ivec2 screenSize{1280, 720};
    ScreenArea safeArea() const;  // free of notches and rounded corners; by default the whole screen
    void setSafeArea(ScreenArea area);

    glm::vec3 tilt{0, 0, 0};
    int qualityLevel = 1;  // 0 saves power: a window then draws 30 frames a second
    bool staysAwake = false;
    bool syncsTransforms = false;

    // Made once and kept in the data folder.
    std::string uniqueId() const;

    std::string clipboard() const;
    void setClipboard(const std::string& text);

    // Hands a http, https or market address to the system; anything else is refused with a warning.
    void openAddress(const std::string& address);

    static constexpr bool isPlaying = true;  // there is no mode in which the game is only edited

    struct Services {
        std::function<std::string()> readClipboard;
        std::function<void(const std::string&)> writeClipboard;
        std::function<void(const std::string&)> openAddress;
    };
    Services services;

  private:
    ScreenArea ownSafeArea;  // empty: the whole screen
    std::string rememberedText;
};

// The device of this run, filled from the settings at the first call.
Device& device();

}  // namespace engine
