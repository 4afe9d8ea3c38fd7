#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// The one gateway to the private text files in the data folder, plain or enciphered. Names may lead into
// sub-folders, never out of the data folder. A full disk or a lacking right stops nobody (see KeptFile.h).
class LocalFileHandler {
  public:
    static LocalFileHandler& instance();

    std::filesystem::path dir() const;
    std::filesystem::path PathOf(std::string_view fileName) const;  // throws for an unsafe name
    bool FileExsist(std::string_view fileName) const;

    // A missing file reads as "", one that can't be deciphered as nothing.
    std::optional<std::string> Load(std::string_view fileName, bool needDecrypt) const;

    void Save(std::string_view data, std::string_view fileName, bool needEncrypt) const;
    void Save(std::string_view bytes, std::string_view fileName) const;

    // Writes plain text outside the data folder; errors of the file system are thrown.
    void SaveByDirectPath(std::string_view data, const std::filesystem::path& filePath,
                          std::string_view fileName) const;
};
