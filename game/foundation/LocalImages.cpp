/*
 * Reads and writes pictures under names that LocalFileHandler checks. An unsafe name throws out of
 * LoadLocalCachedImage, while SaveTextureToFile turns the exception into false.
 */
#include "game/foundation/LocalImages.h"

#include <exception>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "game/foundation/LocalFileHandler.h"

bool LoadLocalCachedImage(std::string_view fileName, const CachedImageDownloadCallback& callback) {
    const auto path = LocalFileHandler::instance().PathOf(fileName);
    const auto bytes = engine::readBytes(path);
    if (!bytes) engine::logInfo(path.string() + " load nothing.");
    const auto texture = bytes ? engine::Texture::fromBytes(*bytes) : nullptr;
    // The callback runs before this function returns, and also when the file could not be read; it
    // then gets nullptr and must allow for it.
    if (callback) callback(texture);
    return texture != nullptr;
}

bool SaveTextureToFile(const engine::Image& textureToSave, std::string_view filePath) {
    if (textureToSave.pixels.empty() || filePath.empty()) return false;
    try {
        LocalFileHandler::instance().Save(engine::writePng(textureToSave), filePath);
        return true;
    } catch (const std::exception& error) {
        engine::logError(error.what());
        return false;
    }
}
