/*
 * Publishes a folder with one table as a site, serves it from a test server and lets the client's
 * configuration coroutine download from there. The digest returned by publishing must be the MD5
 * of the zip it wrote, and the port given to it must come out at the client's end.
 */
#include "game/masterdata/archive/PublishedSite.h"

#include <gmock/gmock.h>

#include "engine/base/Files.h"
#include "engine/scene/Runtime.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/DeEncode.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/SystemConfig.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/base/TestServer.h"

TEST(PublishedSite, ClientsFindConfigurationAndTables) {
    engine::Runtime runtime;
    TemporaryFolder folder;
    LogRecorder log;
    engine::writeFile(folder.path / "tables/Card.json", "[]");
    const auto site = folder.path / "site";
    const auto digest = PublishSite(folder.path / "tables", site, {.port = "4321"});
    EXPECT_EQ(digest, DeEncode::GetMd5Hash(engine::readBytes(site / "table/clientData.zip").value()));

    TestServer server;
    server.set_mount_point("/", site);
    server.start();
    const auto before = foundationHooks.configAddress;
    // The configuration has to be found with an empty suffix and with "_2".
    for (const char* suffix : {"", "_2"}) {
        // The hook refers to the server and the suffix of this pass, so it is usable only within
        // it.
        foundationHooks.configAddress = [&] {
            return FoundationHooks::ConfigAddress{server.address("/config/"), "cn", suffix};
        };
        // Steps the runtime until the coroutine ends. Ten log lines also end the wait, so a
        // download that keeps failing doesn't hang the test.
        const auto download = CoRoutineHub::GetInstance()->start(SystemConfig::LoadConfigFromURL());
        while (download.isRunning() && log.lines.size() < 10) runtime.step(0.1);
        SystemConfig::Reset();
        EXPECT_EQ(SystemConfig::instance().global().at("game_server_port"), "4321");
    }
    foundationHooks.configAddress = before;
}
