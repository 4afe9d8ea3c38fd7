#pragma once

#include <filesystem>
#include <functional>
#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/Runtime.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/stage/SampleWorld.h"

struct StageOptions {
    glm::ivec2 screen{640, 1136};
    bool draws = false;                // also when the environment names a folder in PICTURES
    std::filesystem::path dataFolder;  // of an earlier start; empty: a new device
    std::string language = {};         // a tag, "en" or "tw"; empty: the device's
    bool isLive = false;  // in a window, which gives the size: it draws, takes real time and prints the log
};

// The whole game without a window, stepped by hand, and a player's fingers and eyes on it: for tests and
// tools. Things on the screen are named by their object's name or the end of its path ("Dialog/OK"); what
// can't be found or reached throws.
class GameStage {
  public:
    static constexpr double frameTime = 1.0 / 30;

    explicit GameStage(StageOptions options = {});
    ~GameStage();

    // Tables and bundles, as if they had been downloaded.
    void loadWorld();

    void openScene(const std::string& name);
    // "bundle/asset" or "builtin:path", below the first UIRoot or a new one.
    engine::Object* openTemplate(const std::string& address);
    engine::Object* show(engine::Object* original);  // a copy, in the same place

    void step(int frames = 1);
    void wait(double seconds);
    void skip(engine::TimeSpan time);  // the device sleeps, and the server's clock goes on too
    // With a ServerProcess no frame passes while an answer is on its way, and the limit is game time. It is
    // real time where answers may be slow.
    bool waitUntil(const std::function<bool()>& condition, double seconds = 120);

    engine::Object* find(const std::string& name) const;  // shown ones only; nullptr for none
    engine::Object& get(const std::string& name) const;
    bool canPress(const std::string& name) const;  // shown, and nothing lies over it
    bool canPress(engine::Object& object) const;
    std::vector<engine::Object*> controls() const;    // shown buttons, toggles, fields and lists
    std::vector<engine::Object*> touchables() const;  // those of them that a finger reaches
    void press(const std::string& name) { hold(name, 0); }
    void press(engine::Object& object) { hold(object, 0); }
    void pressBoth(engine::Object& one, engine::Object& other);  // with two fingers in the same frames
    void hold(const std::string& name, double seconds) { hold(reachable(name), seconds); }
    void hold(engine::Object& object, double seconds);
    void drag(const std::string& name, glm::vec2 pixels) { drag(reachable(name), pixels); }
    void drag(engine::Object& object, glm::vec2 pixels);
    void type(const std::string& text);
    void pressBack();

    std::string text(const std::string& name) const;  // of the first label at or below it
    std::vector<std::string> texts() const;           // of all shown labels
    bool shows(const std::string& partOfText) const;
    std::string tree() const;

    void savePicture(const std::filesystem::path& file);
    // Adds to `flaws` what is wrong with the screen, and saves it in the folder PICTURES if the environment
    // names one. A phone's screen is also looked at as a taller phone shows it.
    void snapshot(const std::string& name);

    std::vector<std::string> flaws;
    std::vector<std::string> errors;  // and exceptions, as they were logged; LOG=1 prints all lines
    std::vector<std::string> warnings;
    std::vector<std::string> exceptions;  // what the guard has caught

  private:
    void record(engine::LogKind kind, std::string_view text);
    engine::Object& reachable(const std::string& name) const;

    const bool printsLog;
    TemporaryFolder newDevice;
    std::filesystem::path dataFolderBefore;
    engine::LogHandler logBefore;
    std::optional<SampleWorld> world;
    std::optional<engine::Runtime> runtime;
};
