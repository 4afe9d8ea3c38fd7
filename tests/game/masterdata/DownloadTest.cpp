/*
 * Runs the initial download of the table archive against a local server and checks when it
 * fetches, retries, unpacks or gives up. The fixture packs one table into a zip, serves it and
 * lets serverDigest tell the client which archive is current. Download starts the routine and
 * steps the game until it is finished; the tests then look at the cache folder, the number of
 * requests and the flags of LocalDatabase. A test changes the digest, the served bytes or the
 * files before it calls Download.
 */
#include <gmock/gmock.h>

#include "engine/base/Archive.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/scene/Runtime.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/DeEncode.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/archive/TableArchive.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/base/TestServer.h"

namespace {

LocalDatabase::Digest serverDigest;

// Reads serverDigest only after a frame, so a test can change the answer between two downloads
// without setting the hook again.
engine::Routine<LocalDatabase::Digest> AnswerDigest() {
    co_await engine::nextFrame();
    co_return serverDigest;
}

class MasterDataDownload : public testing::Test {
  protected:
    engine::Runtime runtime;
    TemporaryFolder folder;
    // The new path lies in folder, so folder must be declared before this member. The former path
    // is kept for the destructor.
    std::filesystem::path before = std::exchange(engine::device().dataFolder, folder.path / "data");
    LogRecorder log;
    TestServer server;
    std::string served;
    // The server counts on its own threads while the test reads.
    std::atomic<int> requests = 0;
    int failures = 0;  // answered before the first archive

    MasterDataDownload() {
        engine::writeFile(folder.path / "tables/Card.json", "[1]");
        serverDigest = PackTables(folder.path / "tables", folder.path / "clientData.zip");
        served = engine::readBytes(folder.path / "clientData.zip").value();
        LocalDatabase::GetClientDataMD5 = AnswerDigest;
        server.Get("/clientData.zip", [this](const httplib::Request& request, httplib::Response& response) {
            EXPECT_TRUE(request.has_param("r"));
            // The count rises before it is compared: with four failures, requests 1 to 4 get 503
            // and the fifth gets the archive.
            response.status = ++requests <= failures ? 503 : 200;
            response.set_content(served, "application/zip");
        });
        server.start();
    }

    ~MasterDataDownload() override { engine::device().dataFolder = before; }

    // The game time that it took.
    double Download() {
        auto* hub = CoRoutineHub::GetInstance();
        hub->start(LocalDatabase::_InitialDownload(server.address("/clientData.zip")));
        // Starting must clear the finished state of an earlier download at once, or the loop below
        // would end before it began.
        EXPECT_FALSE(LocalDatabase::IsInitialFinish());
        EXPECT_FALSE(hub->start(LocalDatabase::_InitialDownload("")).isRunning()) << "one download at a time";
        const double start = engine::time().gameTime;
        while (!LocalDatabase::IsInitialFinish()) {
            runtime.step(0.01);
            // Game time runs by steps, but the server answers in real time. The short sleep lets
            // it answer before many game seconds have passed.
            std::this_thread::sleep_for(std::chrono::microseconds(100));
        }
        return engine::time().gameTime - start;
    }
};

}  // namespace

TEST_F(MasterDataDownload, HappensOnlyWhenTheServerHasAnotherArchive) {
    Download();
    EXPECT_TRUE(LocalDatabase::HasLocalCache);
    EXPECT_EQ(LocalDatabase::DownloadingProgress, 1);
    EXPECT_EQ(LocalDatabase::GetTable("Card.json"), "[1]");
    EXPECT_EQ(requests, 1);

    // The table is first missing and then damaged. Both are mended from the kept archive, so the
    // count of requests stays at 1.
    for (const bool isThere : {false, true}) {
        engine::writeFile(folder.path / "data/localcache/Card.json", "damaged");
        if (!isThere) std::filesystem::remove(folder.path / "data/localcache/Card.json");
        Download();
        EXPECT_EQ(LocalDatabase::GetTable("Card.json"), "[1]") << "the kept archive is unpacked again";
    }
    EXPECT_EQ(requests, 1);

    serverDigest = std::nullopt;
    Download();
    EXPECT_FALSE(LocalDatabase::HasLocalCache) << "the server gave no digest";
}

TEST_F(MasterDataDownload, AFailedConnectionIsTriedAgainAfterASecond) {
    failures = 4;
    // Four failures with a second's wait after each make at least 4 seconds of game time.
    EXPECT_GE(Download(), 4);
    EXPECT_TRUE(LocalDatabase::HasLocalCache);
    EXPECT_EQ(requests, 5);
}

TEST_F(MasterDataDownload, AnArchiveThatNeverFitsIsGivenUp) {
    // No archive can match this digest. The client fetches twice, at least 10 seconds pass, and it
    // ends without a cache.
    serverDigest = "other";
    EXPECT_GE(Download(), 10);
    EXPECT_FALSE(LocalDatabase::HasLocalCache);
    EXPECT_EQ(requests, 2);
}

// A file in a folder's place stands for a full disk.
TEST_F(MasterDataDownload, WithoutRoomItEndsAtOnceAndTellsWhy) {
    engine::writeFile(folder.path / "data/localcache", "");
    EXPECT_LT(Download(), 1);
    EXPECT_FALSE(LocalDatabase::HasLocalCache);
    EXPECT_TRUE(LocalDatabase::LacksRoom);

    std::filesystem::remove(folder.path / "data/localcache");
    Download();
    EXPECT_FALSE(LocalDatabase::LacksRoom);
    // A folder in the table's place lets the archive itself be stored but makes the writing of
    // Card.json fail.
    const auto card = folder.path / "data/localcache/Card.json";
    std::filesystem::remove(card);
    std::filesystem::create_directory(card);
    Download();
    EXPECT_TRUE(LocalDatabase::LacksRoom) << "room for the archive, but not for its tables";
}

TEST_F(MasterDataDownload, AnUnchangedArchiveIsNotUnpackedAgain) {
    Download();
    const auto card = folder.path / "data/localcache/Card.json";
    // Unpacking would write the file anew and give it a fresh time, so the old time proves that it
    // was left alone.
    const auto longAgo = std::filesystem::file_time_type() + std::chrono::hours(1);
    std::filesystem::last_write_time(card, longAgo);
    Download();
    EXPECT_TRUE(LocalDatabase::HasLocalCache);
    EXPECT_EQ(std::filesystem::last_write_time(card), longAgo);
}

TEST_F(MasterDataDownload, ADamagedArchiveEndsTheDownload) {
    served = "no archive";
    // The digest fits these bytes, so the check of the download passes and it is the unpacking
    // that fails.
    serverDigest = DeEncode::GetMd5Hash(served);
    Download();
    EXPECT_FALSE(LocalDatabase::HasLocalCache);
}

TEST_F(MasterDataDownload, NoEntryLeavesTheCacheFolder) {
    const auto archive = folder.path / "clientData.zip";
    // From data/localcache the first entry would land in folder.path as out. It is left out, while
    // the other entries are still unpacked.
    ASSERT_TRUE(engine::writeZip(archive, {{"../../out", "x"}, {"Map/", ""}, {"Map/in", "y"}}));
    served = engine::readBytes(archive).value();
    serverDigest = DeEncode::GetMd5Hash(served);
    Download();
    EXPECT_TRUE(LocalDatabase::HasLocalCache);
    EXPECT_EQ(engine::readText(folder.path / "out"), std::nullopt);
    EXPECT_EQ(engine::readText(folder.path / "data/localcache/Map/in"), "y");
}
