/*
 * Reads and writes zip archives through libzip, and gzip texts through zlib. Both ways of opening
 * end in take(), which wraps the handle in a ZipArchive and then turns it away if the sizes it
 * claims are too large. The constructor lists the entries by index, and read() and holds() take
 * that index back. The same claimed size is used when opening and when reading, so read() can hold
 * an entry to the figure that was checked.
 */
#include "engine/base/Archive.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <zip.h>
#include <zlib.h>

#include "engine/base/Files.h"

namespace engine {
namespace {

// Large enough to need few rounds, small enough not to trust the size that an archive claims.
constexpr size_t pieceSize = 1 << 18;
constexpr zip_uint64_t trustedSize = 16 << 20;  // to make room for at once

// Far above any real content. An archive that claims more, or gives more than it claims, is damaged.
constexpr zip_uint64_t largestEntry = 256 << 20;
constexpr zip_uint64_t largestArchive = 1 << 30;

// A size that can't be told counts as 0, so read() refuses the entry if it gives even one byte.
zip_uint64_t claimedSize(zip_t* archive, size_t position) {
    zip_stat_t facts;
    return zip_stat_index(archive, position, 0, &facts) == 0 ? facts.size : 0;
}

bool staysWithinLimits(zip_t* archive) {
    zip_uint64_t total = 0;
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive, 0); ++i) {
        const zip_uint64_t size = claimedSize(archive, i);
        // Each size is tested before it is added, so the sum can't wrap around. Four entries of
        // 256 MiB just fit, and one more byte is too much.
        if (size > largestEntry || (total += size) > largestArchive) return false;
    }
    return true;
}

// Packing these again would save nothing and cost whoever reads them time.
bool isPacked(std::string_view name) {
    constexpr std::string_view endings[] = {".png", ".jpg", ".ogg", ".mp3", ".mp4", ".webm"};
    return std::ranges::any_of(endings, [&](std::string_view ending) { return name.ends_with(ending); });
}

constexpr int gzipFormat = 15 + 16;  // the largest window, with the header of gzip

// Ends the stream on every way out of gunzip(). `stream` has to stand before `good`, whose
// initialiser uses it.
struct Inflating {
    z_stream stream{};
    bool good = inflateInit2(&stream, gzipFormat) == Z_OK;
    ~Inflating() { inflateEnd(&stream); }
};

Bytef* bytesOf(std::string_view text) {
    return reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
}

}  // namespace

std::optional<ZipArchive> ZipArchive::open(const std::filesystem::path& path, const std::string& password) {
    zip_t* opened = zip_open(path.c_str(), ZIP_RDONLY, nullptr);
    if (opened && !password.empty()) zip_set_default_password(opened, password.c_str());
    return take(opened);
}

std::optional<ZipArchive> ZipArchive::ofBytes(std::string_view bytes) {
    // One byte more keeps the request above zero for empty input.
    void* copy = std::malloc(bytes.size() + 1);  // the source frees it
    std::memcpy(copy, bytes.data(), bytes.size());
    zip_source_t* source = zip_source_buffer_create(copy, bytes.size(), 1, nullptr);
    zip_t* opened = zip_open_from_source(source, ZIP_RDONLY, nullptr);
    // libzip takes the source over only if the archive opens.
    if (!opened) zip_source_free(source);
    return take(opened);
}

std::optional<ZipArchive> ZipArchive::take(zip* opened) {
    if (!opened) return std::nullopt;
    // Wrapped before the check, so that a refused archive is discarded on return.
    ZipArchive archive(opened);
    if (!staysWithinLimits(opened)) return std::nullopt;
    return archive;
}

ZipArchive::ZipArchive(zip* opened) : archive(opened, zip_discard) {
    const auto count = zip_get_num_entries(opened, 0);
    // Folders are listed too and nothing is skipped: a position in the list has to stay libzip's
    // index.
    for (zip_int64_t i = 0; i < count; ++i) {
        std::string name = zip_get_name(opened, i, ZIP_FL_ENC_GUESS);
        const bool isFolder = name.ends_with('/');
        list.push_back({std::move(name), isFolder});
    }
}

std::optional<std::string> ZipArchive::read(size_t position) const {
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(archive.get(), position, 0),
                                                                 zip_fclose);
    if (!file) return std::nullopt;
    const zip_uint64_t claimed = claimedSize(archive.get(), position);
    std::string content;
    content.reserve(std::min(claimed + 1, trustedSize));
    // An entry claimed at 5 bytes is asked for 6 and gives 5, then is asked for 1 and gives none,
    // which is the good end. A sixth byte would leave the loop and be refused. libzip compares the
    // checksum at the end of the entry, so the last, empty read matters.
    while (content.size() <= claimed) {
        const size_t length = content.size();
        // One byte more than is claimed shows whether the file ends there.
        const size_t wanted = std::min<zip_uint64_t>(pieceSize - 1, claimed - length) + 1;
        content.resize(length + wanted);
        const auto count = zip_fread(file.get(), content.data() + length, wanted);
        if (count < 0) return std::nullopt;
        content.resize(length + count);
        if (count == 0) return content;
    }
    return std::nullopt;
}

bool ZipArchive::holds(size_t position, std::string_view text) const {
    zip_stat_t facts;
    return zip_stat_index(archive.get(), position, 0, &facts) == 0 && facts.size == text.size() &&
           facts.crc == crc32(0, bytesOf(text), text.size());
}

bool writeZip(const std::filesystem::path& path, const std::vector<ZipFile>& files) {
    // Built in memory, so that the archive at the path is replaced in one step.
    const std::unique_ptr<zip_source_t, void (*)(zip_source_t*)> memory(
        zip_source_buffer_create(nullptr, 0, 0, nullptr), zip_source_free);
    std::unique_ptr<zip_t, void (*)(zip_t*)> archive(
        zip_open_from_source(memory.get(), ZIP_CREATE | ZIP_TRUNCATE, nullptr), zip_discard);
    if (!archive) return false;
    // The archive owns one reference to the source, which zip_close gives up; this second one
    // keeps the bytes readable afterwards. It comes after the check, since a failed open takes no
    // reference.
    zip_source_keep(memory.get());

    for (const auto& file : files) {
        // The content is borrowed, not copied, and read in zip_close, so it must stay in place
        // until then.
        zip_source_t* content = zip_source_buffer(archive.get(), file.content.data(), file.content.size(), 0);
        const auto index = zip_file_add(archive.get(), file.name.c_str(), content, ZIP_FL_ENC_UTF_8);
        if (index < 0) {
            zip_source_free(content);
            return false;
        }
        if (isPacked(file.name)) zip_set_file_compression(archive.get(), index, ZIP_CM_STORE, 0);
        // The day stands from bit 0, the month from bit 5, and years count from 1980, so this is
        // 33. A fixed date keeps equal files at equal bytes.
        constexpr int firstOfJanuary1980 = 1 << 5 | 1;
        zip_file_set_dostime(archive.get(), index, 0, firstOfJanuary1980, 0);
    }
    if (zip_close(archive.get()) != 0) return false;
    // zip_close has freed the archive; after a failure it hasn't, and zip_discard does.
    archive.release();

    if (zip_source_open(memory.get()) != 0) return false;
    zip_source_seek(memory.get(), 0, SEEK_END);
    std::string bytes(zip_source_tell(memory.get()), '\0');
    zip_source_seek(memory.get(), 0, SEEK_SET);
    const auto length = zip_source_read(memory.get(), bytes.data(), bytes.size());
    zip_source_close(memory.get());
    if (length != static_cast<zip_int64_t>(bytes.size())) return false;
    writeFile(path, bytes);
    return true;
}

std::string gzip(std::string_view bytes) {
    z_stream stream{};
    constexpr int level = 6;
    constexpr int memoryLevel = 8;
    if (deflateInit2(&stream, level, Z_DEFLATED, gzipFormat, memoryLevel, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    // Room for the worst case, so that a single deflate call with Z_FINISH gets to the end.
    std::string zipped(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = bytesOf(bytes);
    stream.avail_in = bytes.size();
    stream.next_out = bytesOf(zipped);
    stream.avail_out = zipped.size();
    deflate(&stream, Z_FINISH);
    zipped.resize(stream.total_out);
    deflateEnd(&stream);
    return zipped;
}

std::optional<std::string> gunzip(std::string_view zipped, size_t mostBytes) {
    Inflating inflating;
    if (!inflating.good) return std::nullopt;
    z_stream& stream = inflating.stream;
    stream.next_in = bytesOf(zipped);
    stream.avail_in = zipped.size();
    std::string bytes;
    int state = Z_OK;
    // A text cut short gives Z_BUF_ERROR once inflate can't go on, which ends the loop without
    // Z_STREAM_END. The limit is tested after each piece, so the text never grows more than one
    // piece beyond it.
    while (state == Z_OK) {
        const size_t length = bytes.size();
        bytes.resize(length + pieceSize);
        stream.next_out = bytesOf(bytes) + length;
        stream.avail_out = pieceSize;
        state = inflate(&stream, Z_NO_FLUSH);
        bytes.resize(length + pieceSize - stream.avail_out);
        if (bytes.size() > mostBytes) return std::nullopt;
    }
    if (state != Z_STREAM_END) return std::nullopt;
    return bytes;
}

}  // namespace engine
