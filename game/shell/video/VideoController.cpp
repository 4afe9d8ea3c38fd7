/*
 * Routes static calls to the first controller created, which becomes the shared layer. The named
 * overloads load a clip and pass it on; the last one sets it and shows the layer.
 */
#include "game/shell/video/VideoController.h"

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "game/assets/FileManager.h"

void VideoController::created() {
    if (!ins) ins = this;
}

void VideoController::started() {
    if (!videoPlayer) return engine::logWarning("Cannot attach video.");
    autoRatio = videoPlayer->object()->getOrAdd<VideoAutoRatio>();
    // The layer starts hidden, until Open or ReOpen shows it.
    Close();
}

void VideoController::Open(const std::string& name) {
    Open(FileManager::LoadVideo(name));
}

void VideoController::Open(const std::string& bundle, const std::string& name) {
    Open(FileManager::LoadVideo(bundle, name));
}

void VideoController::Open(const engine::AssetPtr<engine::VideoClip>& clip) {
    if (!ins || !ins->videoPlayer || !clip) return;
    ins->videoPlayer->setClip(clip);
    Show(true);
}

void VideoController::Show(bool isShown) {
    if (ins) ins->object()->setActive(isShown);
}
