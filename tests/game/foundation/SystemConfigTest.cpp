/*
 * Checks how the system configuration is filled from defaults, a local file or a download. The
 * download tests run a small HTTP server on its own thread, while the download itself is a
 * coroutine on the hub that moves on with each runtime step. Reset renews the configuration but
 * keeps what was downloaded; ForgetDownload drops that as well, which is why the fixture calls it
 * before and after each test.
 */
#include "game/foundation/SystemConfig.h"

#include <chrono>
#include <gtest/gtest.h>
#include <httplib.h>
#include <thread>

#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "engine/scene/Runtime.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/DeEncode.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/LocalFileHandler.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/foundation/DataFolder.h"

namespace {

// Serves one text after the other under every address.
class ConfigServer {
  public:
    explicit ConfigServer(std::vector<std::string> answers) : answers(std::move(answers)) {
        server.Get(".*", [this](const httplib::Request& request, httplib::Response& response) {
            paths.push_back(request.path);
            // The path is noted first, so the n-th request gets answer n - 1 and later ones repeat
            // the last. At least one answer is needed. The member is named through this because
            // the parameter of the same name has been moved from.
            response.set_content(this->answers.at(std::min(paths.size(), this->answers.size()) - 1),
                                 "text/plain");
        });
        server.set_keep_alive_max_count(1);  // or stopping waits for the client
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
    }
    ~ConfigServer() {
        // Stopping ends the listening call; the thread must be joined before it is destroyed, or
        // the program terminates.
        server.stop();
        thread.join();
    }

    int port = 0;
    std::vector<std::string> paths;

  private:
    std::vector<std::string> answers;
    httplib::Server server;
    std::thread thread;
};

class SystemConfigTest : public testing::Test {
  protected:
    void SetUp() override { SystemConfig::ForgetDownload(); }
    void TearDown() override {
        SystemConfig::LoadFromURL = true;
        SystemConfig::ForgetDownload();
        foundationHooks = {};
    }

    static void download(engine::Runtime& runtime, const ConfigServer& server) {
        const std::string path = "http://127.0.0.1:" + std::to_string(server.port) + "/";
        foundationHooks.configAddress = [=] { return FoundationHooks::ConfigAddress{path, "TW", ""}; };
        const auto routine = CoRoutineHub::GetInstance()->start(SystemConfig::LoadConfigFromURL());
        // Each round moves game time by 0.1 s but sleeps just 1 ms, leaving the server thread time
        // to answer. The limit keeps a download that never ends from hanging the test.
        for (int i = 0; i < 5000 && routine.isRunning(); ++i) {
            runtime.step(0.1);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_FALSE(routine.isRunning());
    }

    DataFolder folder;
};

}  // namespace

TEST_F(SystemConfigTest, PublishedNameDependsOnVersionAndProduct) {
    EXPECT_EQ(SystemConfig::GetPath("1.2.3", "tq37_android", "", ""),
              "1.2.3VE9LUmk4eU80bWFicjJHYk1pZmJTOGc9");
}

TEST_F(SystemConfigTest, DownloadGoesOnUntilAConfigurationHasCome) {
    const std::string key = engine::settings().text("keys.dataKey");
    // The first answer cannot be deciphered, the second deciphers to a list instead of an object,
    // and only the third will do.
    ConfigServer server({"no configuration", DeEncode::EncryptFast("[1]", key),
                         DeEncode::EncryptFast(R"({"game_server_address":"10.0.0.1"})", key)});
    LogRecorder log;
    engine::Runtime runtime;
    SystemConfig& config = SystemConfig::instance();
    EXPECT_EQ(config.global().size(), 2u);

    download(runtime, server);
    EXPECT_EQ(config.global().at("game_server_address"), "10.0.0.1");
    // The product is not in the downloaded text, so it must come from elsewhere and survive the
    // download.
    EXPECT_EQ(config.global().at("product_id"), "tq37_android");
    ASSERT_EQ(server.paths.size(), 3u);
    // The region "TW" goes into the published name in lower case.
    EXPECT_EQ(server.paths[0], "/" + SystemConfig::GetPath("1.0.0", "tq37_android", "tw", ""));
    EXPECT_EQ(
        std::count_if(log.lines.begin(), log.lines.end(),
                      [](const auto& line) { return line.starts_with("Download config failed from ["); }),
        2);

    SystemConfig::Reset();
    EXPECT_EQ(SystemConfig::instance().global().at("game_server_address"), "10.0.0.1");
}

TEST_F(SystemConfigTest, AnEarlierConfigurationDoesNotPassForANewDownload) {
    const std::string key = engine::settings().text("keys.dataKey");
    // The first download takes one answer. The second meets the empty text and has to ask again;
    // accepting the kept configuration would leave port 1.
    ConfigServer server({DeEncode::EncryptFast(R"({"game_server_port":"1"})", key), "",
                         DeEncode::EncryptFast(R"({"game_server_port":"2"})", key)});
    LogRecorder log;
    engine::Runtime runtime;
    for (const char* port : {"1", "2"}) {
        SystemConfig::Reset();
        download(runtime, server);
        EXPECT_EQ(SystemConfig::instance().global().at("game_server_port"), port);
    }
}

TEST_F(SystemConfigTest, LocalFileIsMadeWithTheDefaults) {
    SystemConfig::LoadFromURL = false;
    // The file is there but empty of settings, so the defaults are filled in and written back as
    // text, not as booleans.
    LocalFileHandler::instance().Save("{}", "Global.txt", false);
    EXPECT_EQ(SystemConfig::instance().global().at("isLocalStaticData"), "false");
    EXPECT_EQ(LocalFileHandler::instance().Load("Global.txt", false),
              R"({"isUseAssetBundle":"false","isLocalStaticData":"false"})");
}
