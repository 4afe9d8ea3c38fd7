#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/Texture.h"

// Pictures among the private files.

// Answers with the picture of that name in the data folder, or with nothing. True if there is one.
using CachedImageDownloadCallback = std::function<void(std::shared_ptr<engine::Texture>)>;
bool LoadLocalCachedImage(std::string_view fileName, const CachedImageDownloadCallback& callback);

// Writes a picture as PNG below the data folder. False, after an error in the log, if that fails.
bool SaveTextureToFile(const engine::Image& textureToSave, std::string_view filePath);
