#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
struct zip;

namespace engine {

// An archive opened for reading. Its entries stand in the order of the archive; names are UTF-8, and come
// from outside (see isSafeName).
class ZipArchive {
  public:
    struct Entry {
        std::string name;
        bool isFolder;
    };

    // None if there is no archive at the path, or one that would unpack to an absurd size. The password
    // counts for enciphered entries only.
    static std::optional<ZipArchive> open(const std::filesystem::path& path,
                                          const std::string& password = "");
    static std::optional<ZipArchive> ofBytes(std::string_view bytes);

    const std::vector<Entry>& entries() const { return list; }

    // The content of the entry at a position of the list; none if it is damaged or the password is wrong.
    std::optional<std::string> read(size_t position) const;

    // Whether the entry's content is this text, told by its checksum without unpacking it.
    bool holds(size_t position, std::string_view text) const;

  private:
    explicit ZipArchive(zip* opened);
    static std::optional<ZipArchive> take(zip* opened);

    std::unique_ptr<zip, void (*)(zip*)> archive;
    std::vector<Entry> list;
};

struct ZipFile {
    std::string name;
    std::string content;
};

// Writes the files in their order and replaces what stood at the path. Equal files give equal bytes. False if
// a name is doubled or the archive cannot be written.
bool writeZip(const std::filesystem::path& path, const std::vector<ZipFile>& files);

// Equal texts give equal bytes.
std::string gzip(std::string_view bytes);
// None if they are damaged, or give more than any real content has.
std::optional<std::string> gunzip(std::string_view zipped, size_t mostBytes = 256 << 20);

}  // namespace engine
