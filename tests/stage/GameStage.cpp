/*
 * Runs the game inside the test process, with time that moves when the caller steps it. The
 * constructor points the log and the device's data folder at the stage, builds the runtime and
 * starts the game, and the destructor puts the former state back. Waiting, skipping and taking
 * pictures all go through `step`, which moves the clock of a running ServerProcess and the game's
 * runtime by the same frame time.
 */
#include "tests/stage/GameStage.h"

#include <chrono>
#include <fmt/format.h>
#include <mutex>
#include <thread>

#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/RenewableTexture.h"
#include "engine/widgets/UIRoot.h"
#include "game/assets/AssetBundleManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/shell/platform/StandInSDK.h"
#include "game/start/StartGame.h"
#include "tests/engine/draw/OffScreen.h"
#include "tests/stage/ScreenFlaws.h"
#include "tests/stage/ServerProcess.h"

using namespace engine;

namespace {

const char* pictureFolder() {
    return std::getenv("PICTURES");
}

// A later start must draw other tokens for its requests, or the server would give it the first one's answers.
int seedOfStart() {
    const ServerProcess* server = ServerProcess::current();
    // A missing or empty data folder means a first start. `exists` has to be asked first, since
    // `is_empty` throws for a path that is not there.
    if (!server || !std::filesystem::exists(device().dataFolder) ||
        std::filesystem::is_empty(device().dataFolder))
        return 1;
    // Adding 2 keeps later starts apart from the first one's 1. At the server's second 3,000,005
    // the seed is 7.
    return 2 + static_cast<int>(server->now().ticks / TimeSpan::SECOND % 1'000'000);
}

void chooseLanguage(const std::string& tag) {
    const auto& languages = LangMaintainData::GetTable();
    const auto language = std::ranges::find(languages, tag, [](const auto& row) { return row->tag; });
    if (language == languages.end()) throw std::runtime_error("no language " + tag);
    ClientConfig::Set("system_language", (*language)->id);
}

void lookAtScreen(GameStage& stage, const std::string& name) {
    // Both branches let a frame pass, so the flaws are sought on a screen that is up to date.
    pictureFolder() ? stage.savePicture(std::filesystem::path(pictureFolder()) / (name + ".png"))
                    : stage.step();
    for (const std::string& flaw : flawsOfScreen()) stage.flaws.push_back(name + ": " + flaw);
}

}  // namespace

GameStage::GameStage(StageOptions options)
    : printsLog(options.isLive || std::getenv("LOG")),
      dataFolderBefore(device().dataFolder) {
    // The handler holds `this`, so it must be replaced before the stage is gone.
    logBefore = setLogHandler([this](LogKind kind, std::string_view text) { record(kind, text); });
    device().dataFolder = options.dataFolder.empty() ? newDevice.path : options.dataFolder;
    if (!options.isLive) device().screenSize = options.screen;
    // Reads the data folder chosen above, and must do so before the game starts and may write
    // there, or a first start would look like a later one.
    const int seed = seedOfStart();
    ClientConfig::ForceReset();
    if (!options.isLive && (options.draws || pictureFolder()))
        drawOffScreen(glm::max(options.screen, {1280, 1560}));
    runtime.emplace();
    // Without a graphics card a frame takes long, so only those of pictures are drawn.
    pauseDrawing(!options.draws && !options.isLive);
    if (!options.isLive) runtime->clock().setRealTime(0);
    if (const ServerProcess* server = ServerProcess::current()) runtime->clock().setNow(server->now());
    // Seeded before StartGame, so that what the game draws while starting already follows from the
    // seed.
    generalRandom().seed(seed);
    Tavrin::TavrinSDK::StandInSDK::answersAtOnce = true;
    StartGame();
    if (!options.language.empty()) chooseLanguage(options.language);
}

GameStage::~GameStage() {
    // The runtime goes first, while the stage's data folder and log handler are still in place, so
    // what is logged as the game shuts down is still recorded here.
    runtime.reset();
    ClientConfig::ForceReset();
    device().dataFolder = dataFolderBefore;
    setLogHandler(logBefore);
}

void GameStage::record(LogKind kind, std::string_view text) {
    static std::mutex anyThread;
    // Lines may come from several threads, and the lists are not made for that.
    const std::lock_guard lock(anyThread);
    if (printsLog) fmt::print(stderr, "{}\n", text);
    if (kind == LogKind::Exception) exceptions.emplace_back(text);
    if (kind == LogKind::Warning) warnings.emplace_back(text);
    // An exception is thus in `exceptions` and in `errors`, a warning in `warnings` alone.
    if (kind == LogKind::Error || kind == LogKind::Exception) errors.emplace_back(text);
}

void GameStage::loadWorld() {
    world.emplace();
    AssetBundleManager::OpenPackedBundles(DefaultSite() / "bundles" / device().bundleFolder);
}

void GameStage::openScene(const std::string& name) {
    if (!loadScene(name).isValid()) throw std::runtime_error("no scene " + name);
    step(2);
}

Object* GameStage::openTemplate(const std::string& address) {
    const auto found = findAsset<Template>(address);
    if (!found || !found->root()) throw std::runtime_error("no template " + address);
    return show(found->root());
}

Object* GameStage::show(Object* original) {
    if (UIRoot::all().empty()) createUIRoot()->fitHeight = true;  // as in the game's scenes
    const UIRoot* root = UIRoot::all().front();
    const Ref<Object> copy = copyObject(original, root->object());
    // The copy is shown even if its original is inactive.
    copy->setActive(true);
    step(2);
    return copy.get();
}

void GameStage::step(int frames) {
    for (int i = 0; i < frames; ++i) {
        if (ServerProcess* server = ServerProcess::current()) server->pass(frameTime);
        runtime->step(frameTime);
        RenewableTexture::awaitAll();  // however busy the machine is, they appear in the same frame
    }
}

void GameStage::skip(TimeSpan time) {
    Clock& clock = runtime->clock();
    // Both clocks of the game and that of the server jump by the same span without frames in
    // between. The step at the end adds one ordinary frame in which the game meets the new time.
    clock.setRealTime(clock.realTime() + time.totalSeconds());
    clock.setNow(clock.now() + time);
    if (ServerProcess* server = ServerProcess::current()) server->pass(time.totalSeconds());
    step();
}

void GameStage::wait(double seconds) {
    // Rounded up, so 0.05 seconds are two frames and 0 seconds none.
    step(static_cast<int>(std::ceil(seconds / frameTime)));
}

bool GameStage::waitUntil(const std::function<bool()>& condition, double seconds) {
    using Watch = std::chrono::steady_clock;
    const auto realEnd = Watch::now() + std::chrono::duration<double>(seconds);
    // The condition is checked before the first frame, so one that holds already costs no time.
    // `continue` still runs the step in the loop's head. With a limit of 0.05 seconds of game
    // time, one frame passes before the second check gives up.
    for (double passed = 0; !condition(); step()) {
        const ServerProcess* server = ServerProcess::current();
        if (server && !server->isSlow()) {
            if ((passed += frameTime) > seconds) return false;
            continue;
        }
        if (Watch::now() > realEnd) return false;
        // Answers need real time here, so the loop yields a little instead of racing through
        // frames.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}

void GameStage::savePicture(const std::filesystem::path& file) {
    pauseDrawing(false);
    // Drawing is paused on most stages, so a frame has to pass with drawing on before there is
    // something to capture.
    step();
    writeFile(std::filesystem::absolute(file), writePng(captureScreen()));
    pauseDrawing(true);
}

void GameStage::snapshot(const std::string& name) {
    constexpr glm::ivec2 usualPhone{640, 1136}, tallPhone{720, 1560};
    lookAtScreen(*this, name);
    // With the usual screen, "shop" is looked at as "shop" and again as "shop-tall". Other sizes
    // are looked at once.
    if (device().screenSize != usualPhone) return;
    device().screenSize = tallPhone;
    step();
    lookAtScreen(*this, name + "-tall");
    // The size is put back and given a frame, so that the test goes on with the layout it had
    // before.
    device().screenSize = usualPhone;
    step();
}
