/*
 * Turns names into paths below the data folder and reads or writes there. Enciphering is a layer
 * on top: the Save with three arguments enciphers and hands over to the one with two, and Load
 * deciphers what it has read. SaveByDirectPath goes past both PathOf and the cipher.
 */
#include "game/foundation/LocalFileHandler.h"

#include <fmt/format.h>
#include <stdexcept>

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/KeptFile.h"
#include "engine/base/Log.h"
#include "game/foundation/DeEncode.h"

LocalFileHandler& LocalFileHandler::instance() {
    static LocalFileHandler handler;
    return handler;
}

std::filesystem::path LocalFileHandler::dir() const {
    return engine::device().dataFolder;
}

std::filesystem::path LocalFileHandler::PathOf(std::string_view fileName) const {
    // The check must come before the join: an absolute name on the right of the path operator
    // would replace the data folder, and ".." would climb out of it.
    if (!engine::isSafeName(fileName))
        throw std::invalid_argument(fmt::format("unsafe file name {}", fileName));
    return dir() / fileName;
}

bool LocalFileHandler::FileExsist(std::string_view fileName) const {
    return std::filesystem::exists(PathOf(fileName));
}

std::optional<std::string> LocalFileHandler::Load(std::string_view fileName, bool needDecrypt) const {
    const auto path = PathOf(fileName);
    auto text = engine::readKeptFile(path);
    if (!text) {
        engine::logInfo("load file " + path.string() + " empty.");
        return "";
    }

    // An empty file skips the cipher and comes back as "", like a missing one.
    if (needDecrypt && !text->empty()) {
        // Enciphered files are Base64, whose alphabet has no '{', so a leading brace marks plain
        // text. Such text is returned as it was read and saved enciphered, so that the next Load
        // takes the other branch.
        const bool isPlainOfOlderBuild = text->front() == '{';
        if (isPlainOfOlderBuild)
            Save(*text, fileName, true);
        else
            text = DeEncode::Decrypt(*text, DeEncode::cryptKey(), DeEncode::cryptIV());
    }
    engine::logInfo("load file " + path.string());
    return text;
}

void LocalFileHandler::Save(std::string_view data, std::string_view fileName, bool needEncrypt) const {
    if (!needEncrypt) return Save(data, fileName);
    const auto enciphered = DeEncode::EncryptString(data, DeEncode::cryptKey(), DeEncode::cryptIV());
    if (enciphered)
        Save(*enciphered, fileName);
    else
        engine::logError(fmt::format("{} can't be enciphered and stays as it was", fileName));
}

void LocalFileHandler::Save(std::string_view bytes, std::string_view fileName) const {
    const auto path = PathOf(fileName);
    if (engine::keepFile(path, bytes)) engine::logInfo("save file " + path.string());
}

void LocalFileHandler::SaveByDirectPath(std::string_view data, const std::filesystem::path& filePath,
                                        std::string_view fileName) const {
    engine::writeFile(filePath / fileName, data);
    // Reached only if writeFile has not thrown.
    engine::logInfo("save file " + (filePath / fileName).string());
}
