/*
 * Packs a folder of tables into an encrypted zip, then opens the zip and decrypts its entries to
 * compare them with the sources. The path below the table folder becomes the entry's name, and a
 * failure must leave the earlier archive as it was.
 */
#include "game/masterdata/archive/TableArchive.h"

#include <gmock/gmock.h>

#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "game/foundation/DeEncode.h"
#include "tests/engine/base/TemporaryFolder.h"

TEST(TableArchive, PacksEveryTableAtItsPlace) {
    TemporaryFolder folder;
    const auto tables = folder.path / "tables";
    const auto archive = folder.path / "site/clientData.zip";
    engine::writeFile(tables / "Map/Area.json", "[\n  { \"name\": \"a b\" }\n]\n");
    // A folder named like a table is packed as one table, its pieces joined in the order of their
    // names. The empty list in b.json adds nothing, not even a comma.
    engine::writeFile(tables / "Card.json/a.json", "[ 1.0 ]");
    engine::writeFile(tables / "Card.json/b.json", "[ ]");
    engine::writeFile(tables / "Card.json/c.json", "[ 0.05 ]");
    engine::writeFile(tables / "notes.txt", "no table");

    const auto digest = PackTables(tables, archive);
    EXPECT_EQ(digest, DeEncode::GetMd5Hash(engine::readBytes(archive).value()));
    // Packing the same tables twice must give the same bytes, or the digest would change without a
    // change in the data.
    EXPECT_EQ(digest, PackTables(tables, archive));
    const auto packed = engine::ZipArchive::open(archive);
    std::vector<std::pair<std::string, std::string>> files;
    for (size_t i = 0; i < packed->entries().size(); ++i)
        files.emplace_back(
            packed->entries()[i].name,
            DeEncode::Decrypt(packed->read(i).value(), DeEncode::cryptKey(), DeEncode::cryptIV()).value());
    // Blanks between tokens go, while those inside a string and the spelling of 1.0 stay.
    // Card.json comes first although it was written later, and notes.txt is left out.
    EXPECT_THAT(files, testing::ElementsAre(testing::Pair("Card.json", "[1.0,0.05]"),
                                            testing::Pair("Map/Area.json", "[{\"name\":\"a b\"}]")));

    engine::writeFile(tables / "Broken.json", "[1,,2]");
    try {
        PackTables(tables, archive);
        FAIL() << "a broken table is packed";
    } catch (const std::runtime_error& error) {
        // The message has to name the table that couldn't be read.
        EXPECT_THAT(error.what(), testing::HasSubstr("Broken.json"));
    }
    EXPECT_EQ(DeEncode::GetMd5Hash(engine::readBytes(archive).value()), digest)
        << "the last good archive stays";
}
