/*
 * Zip archives are written to a temporary folder, opened again and read by index, while gzip texts
 * make the round trip in memory. An archive that can't be opened gives an empty result at once,
 * but a damaged or enciphered entry is noticed only on reading it. Order and exact bytes matter as
 * much as content here.
 */
#include "engine/base/Archive.h"

#include <gtest/gtest.h>
#include <zip.h>

#include "engine/base/Files.h"
#include "tests/engine/base/TemporaryFolder.h"

using namespace engine;

TEST(Archive, ReadsWhatItWroteInOrder) {
    TemporaryFolder folder;
    const auto path = folder.path / "a.zip";
    const std::string large(1'000'000, 'x');
    // The names are deliberately unsorted, so sorting would be noticed, and the slash at the end
    // makes the second entry a folder.
    ASSERT_TRUE(writeZip(path, {{"b.json", large}, {"Map/", ""}, {"Map/地圖.json", "{}"}, {"a.json", ""}}));
    const auto archive = ZipArchive::open(path);
    ASSERT_TRUE(archive);
    const auto& entries = archive->entries();
    ASSERT_EQ(entries.size(), 4u);
    EXPECT_EQ(entries[0].name, "b.json");
    EXPECT_TRUE(entries[1].isFolder);
    EXPECT_EQ(entries[2].name, "Map/地圖.json");
    EXPECT_FALSE(entries[2].isFolder);
    EXPECT_EQ(archive->read(0), large);
    EXPECT_EQ(archive->read(2), "{}");
    EXPECT_EQ(archive->read(3), "");
    // Index 4 is one past the end and gives nothing, unlike the empty file at index 3.
    EXPECT_EQ(archive->read(4), std::nullopt);
    EXPECT_TRUE(archive->holds(0, large));
    EXPECT_FALSE(archive->holds(2, "[]"));
}

TEST(Archive, EqualFilesGiveEqualBytes) {
    TemporaryFolder folder;
    ASSERT_TRUE(writeZip(folder.path / "a.zip", {{"a", "text"}}));
    ASSERT_TRUE(writeZip(folder.path / "b.zip", {{"a", "text"}}));
    EXPECT_EQ(readBytes(folder.path / "a.zip"), readBytes(folder.path / "b.zip"));
    // Two entries of one name are refused.
    EXPECT_FALSE(writeZip(folder.path / "b.zip", {{"a", "x"}, {"a", "y"}}));
}

TEST(Archive, DamageIsFound) {
    TemporaryFolder folder;
    const auto path = folder.path / "a.zip";
    EXPECT_FALSE(ZipArchive::open(path));
    writeFile(path, "no archive");
    EXPECT_FALSE(ZipArchive::open(path));

    // Short texts are stored as they are, so the damage meets the content.
    ASSERT_TRUE(writeZip(path, {{"a", "content"}}));
    auto bytes = readBytes(path).value();
    // The length stays the same, so only the entry's checksum can tell. Opening still succeeds.
    bytes[bytes.find("content")] = 'C';
    writeFile(path, bytes);
    EXPECT_EQ(ZipArchive::open(path)->read(0), std::nullopt);
}

TEST(Archive, EncipheredEntriesNeedThePassword) {
    TemporaryFolder folder;
    const auto path = folder.path / "a.zip";
    ASSERT_TRUE(writeZip(path, {{"a", "text"}}));
    zip_t* archive = zip_open(path.c_str(), 0, nullptr);
    // The existing entry is enciphered with libzip directly, and zip_close is what writes the
    // change to disk.
    zip_file_set_encryption(archive, 0, ZIP_EM_AES_256, "secret");
    ASSERT_EQ(zip_close(archive), 0);
    EXPECT_EQ(ZipArchive::open(path, "secret")->read(0), "text");
    EXPECT_EQ(ZipArchive::open(path, "wrong")->read(0), std::nullopt);
    EXPECT_EQ(ZipArchive::open(path)->read(0), std::nullopt);
}

TEST(Archive, Gzip) {
    for (const size_t length : {0, 1, 1'000'000}) {
        const std::string text(length, 'x');
        EXPECT_EQ(gunzip(gzip(text), length), text);
    }
    // The limit is inclusive: a text of exactly that length passes above, one byte more gives
    // nothing rather than a shortened text.
    EXPECT_EQ(gunzip(gzip(std::string(1'000'000, 'x')), 999'999), std::nullopt);
    const auto zipped = gzip("text");
    EXPECT_EQ(zipped.substr(0, 8), std::string("\x1F\x8B\x08\0\0\0\0\0", 8)) << "neither name nor time";
    // The missing byte belongs to the length at the end of the gzip format, so a complete text
    // with an incomplete ending is refused too.
    EXPECT_EQ(gunzip(zipped.substr(0, zipped.size() - 1)), std::nullopt);
    EXPECT_EQ(gunzip("text"), std::nullopt);
    EXPECT_EQ(gunzip(""), std::nullopt);
}
