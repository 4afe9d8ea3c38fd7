#include "tests/stage/GameStage.h"

#include <chrono>
#include <fmt/format.h>
#include <mutex>
#include <thread>

#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/widgets/UIRoot.h"
#include "game/assets/AssetBundleManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/start/StartGame.h"
#include "tests/engine/draw/OffScreen.h"

using namespace engine;

namespace {

const char* pictureFolder() {
    return std::getenv("PICTURES");
}

}  // namespace

GameStage::GameStage(StageOptions options) : dataFolderBefore(device().dataFolder) {
    logBefore = setLogHandler([this](LogKind kind, std::string_view text) { record(kind, text); });
    device().dataFolder = options.dataFolder.empty() ? newDevice.path : options.dataFolder;
    device().screenSize = options.screen;
    ClientConfig::ForceReset();
    if (options.draws || pictureFolder()) drawOffScreen(glm::max(options.screen, {1280, 1280}));
    runtime.emplace();
    runtime->clock().setRealTime(0);
    StartGame();
}

GameStage::~GameStage() {
    runtime.reset();
    ClientConfig::ForceReset();
    device().dataFolder = dataFolderBefore;
    setLogHandler(logBefore);
}

void GameStage::record(LogKind kind, std::string_view text) {
    static std::mutex anyThread;
    const std::lock_guard lock(anyThread);
    if (std::getenv("LOG")) fmt::print(stderr, "{}\n", text);
    if (kind == LogKind::Exception) exceptions.emplace_back(text);
    if (kind == LogKind::Warning) warnings.emplace_back(text);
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
    const UIRoot* root = UIRoot::all().empty() ? createUIRoot() : UIRoot::all().front();
    const Ref<Object> copy = copyObject(original, root->object());
    copy->setActive(true);
    step(2);
    return copy.get();
}

void GameStage::step(int frames) {
    for (int i = 0; i < frames; ++i) runtime->step(frameTime);
}

void GameStage::wait(double seconds) {
    step(static_cast<int>(std::ceil(seconds / frameTime)));
}

bool GameStage::waitUntil(const std::function<bool()>& condition, double realSeconds) {
    using Watch = std::chrono::steady_clock;
    const auto end = Watch::now() + std::chrono::duration<double>(realSeconds);
    while (!condition()) {
        if (Watch::now() > end) return false;
        step();
        std::this_thread::sleep_for(std::chrono::microseconds(300));
    }
    return true;
}

void GameStage::savePicture(const std::filesystem::path& file) {
    step();
    writeFile(std::filesystem::absolute(file), writePng(captureScreen()));
}

void GameStage::snapshot(const std::string& name) {
    if (pictureFolder()) savePicture(std::filesystem::path(pictureFolder()) / (name + ".png"));
}
