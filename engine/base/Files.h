#pragma once

#include <cstdio>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Whole files. A missing file reads as none, an empty one as ""; any other trouble with the file system is
// thrown as std::filesystem::filesystem_error.
std::optional<std::string> readText(const std::filesystem::path& path);  // without a leading byte-order mark
std::optional<std::string> readBytes(const std::filesystem::path& path);

// Replaces the file in one step and makes missing folders: whoever reads it, even after this process was
// killed while writing, finds the old content or the new one.
void writeFile(const std::filesystem::path& path, std::string_view content);

// The same for content that arrives in pieces: the file appears with finish(); dropped before, nothing is
// left behind.
class FileWriter {
  public:
    explicit FileWriter(std::filesystem::path path);
    ~FileWriter();
    FileWriter(const FileWriter&) = delete;
    FileWriter& operator=(const FileWriter&) = delete;

    void write(std::string_view piece);
    void finish();

  private:
    struct Closer {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };

    std::filesystem::path path;
    std::filesystem::path temporary;
    std::unique_ptr<std::FILE, Closer> file;
};

// Whether a name from outside (server, archive, table, script) may become part of a path: it stays inside the
// folder that it is appended to.
bool isSafeName(std::string_view name);

// Built-in resources are named without extension ("BGM/Title"): the file of that name in the device's asset
// folder, if there is one.
std::optional<std::filesystem::path> findResource(std::string_view name);

}  // namespace engine
