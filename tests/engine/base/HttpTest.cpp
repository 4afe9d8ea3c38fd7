/*
 * Runs requests against a server on this machine, from plain answers to broken connections and
 * downloads to disk. A request is started without waiting, brought forward by pollHttp and asked
 * for its outcome once done. Outcomes separate an error status from the server, a connection that
 * failed and a file that couldn't be written. Each test sets up its paths before starting the
 * server.
 */
#include "engine/base/Http.h"

#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/Files.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/base/TestServer.h"

using namespace engine;

namespace {

using Request = std::shared_ptr<HttpRequest>;

// Polls instead of merely waiting, as requests move on in pollHttp. There is no time limit, so
// each request has to reach an outcome by itself.
void finish(const Request& request) {
    while (!request->isDone()) {
        pollHttp();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

class Http : public testing::Test {
  protected:
    TestServer server;

    Request get(const std::string& path) {
        auto request = httpGet(server.address(path));
        finish(request);
        return request;
    }
};

}  // namespace

TEST_F(Http, GetAndPost) {
    // The client's port tells connections apart: the same port in both handlers means the second
    // request used the first one's connection.
    int clientPort = 0;
    server.Get("/text", [&](const httplib::Request& request, httplib::Response& response) {
        clientPort = request.remote_port;
        response.set_content("\xEF\xBB\xBFtext", "text/plain");
    });
    server.Post("/echo", [&](const httplib::Request& request, httplib::Response& response) {
        EXPECT_EQ(request.remote_port, clientPort) << "the connection is kept";
        // Clients may send Expect before a large body and then wait for the server's consent,
        // which would cost time.
        EXPECT_FALSE(request.has_header("Expect"));
        EXPECT_EQ(request.get_header_value("Authorization"), "Bearer a.b");
        response.set_content(request.body, "application/json");
    });
    // Two requests on one connection are just enough for this test.
    server.set_keep_alive_max_count(2);
    server.start();

    const auto got = httpGet(server.address("/text"));
    EXPECT_EQ(got->outcome(), HttpOutcome::Running);
    finish(got);
    EXPECT_EQ(got->outcome(), HttpOutcome::Success);
    EXPECT_EQ(got->status(), 200);
    EXPECT_EQ(got->bytes(), "\xEF\xBB\xBFtext");
    EXPECT_EQ(got->text(), "text");
    EXPECT_EQ(got->error(), "");
    EXPECT_EQ(got->progress(), 1);

    // Zero bytes show that the body is sent by its length and not as a text that ends at the first
    // zero.
    const std::string body(3'000'000, '\0');
    const auto posted =
        httpPost(server.address("/echo"),
                 {{"Authorization", "Bearer a.b"}, {"uid", ""}, {"Content-Type", "application/json"}}, body);
    finish(posted);
    // Compared inside EXPECT_TRUE so that a failure prints the error and not three million bytes.
    EXPECT_TRUE(posted->bytes() == body) << posted->error();
}

TEST_F(Http, AServerErrorBeginsWithItsStatus) {
    server.Get("/forbidden", [](const httplib::Request&, httplib::Response& response) {
        response.status = 403;
        response.set_content("why", "text/plain");
    });
    server.start();
    const auto request = get("/forbidden");
    // The server did answer, so its body stays readable beside the error.
    EXPECT_EQ(request->outcome(), HttpOutcome::ProtocolError);
    EXPECT_EQ(request->error(), "403 Forbidden");
    EXPECT_EQ(request->text(), "why");
    EXPECT_EQ(get("/missing")->error(), "404 Not Found");
}

TEST_F(Http, AFailedConnectionHasATextWithoutStatus) {
    // Accepts connections and closes each at once.
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    ASSERT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&address), size), 0);
    ASSERT_EQ(listen(listener, 1), 0);
    // The port was left at 0, which lets the system pick a free one, and this call tells which.
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    const std::string url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/";

    const auto closed = httpGet(url);
    // The connection has to be under way first, because accept blocks this same thread until one
    // arrives.
    pollHttp();
    close(accept(listener, nullptr, nullptr));
    finish(closed);
    close(listener);
    // The listener is closed by now, so nobody answers at the same address.
    const auto refused = httpGet(url);
    finish(refused);
    const auto file = httpGet("file:///etc/hostname");
    finish(file);
    const auto nonsense = httpGet("");
    finish(nonsense);
    for (const auto& request : {closed, refused, file, nonsense}) {
        EXPECT_EQ(request->outcome(), HttpOutcome::ConnectionError);
        EXPECT_EQ(request->status(), 0);
        EXPECT_EQ(request->bytes(), "");
        // No digit may come first, as that is how errors with a status begin, such as "403
        // Forbidden".
        EXPECT_THAT(request->error(), testing::ContainsRegex("^[^0-9]"));
    }
}

TEST_F(Http, DownloadsAppearWholeOrNotAtAll) {
    const std::string content(30'000'000, 'x');
    server.Get("/large", [&](const httplib::Request&, httplib::Response& response) {
        response.set_content(content, "application/octet-stream");
    });
    server.Get("/half", [&](const httplib::Request&, httplib::Response& response) {
        // Announces 1000 bytes, sends 4 and breaks off, so the download ends short of its stated
        // length.
        response.set_content_provider(1000, "application/octet-stream",
                                      [](size_t, size_t, httplib::DataSink& sink) {
                                          sink.write("half", 4);
                                          return false;
                                      });
    });
    server.start();
    TemporaryFolder folder;
    // The folder bundles doesn't exist yet and has to be made by the download.
    const auto path = folder.path / "bundles/large";

    const auto large = httpDownload(server.address("/large"), path);
    float progress = 0;
    float largestStep = 0;  // the number of frames would also depend on how busy the machine is
    while (!large->isDone()) {
        pollHttp();
        EXPECT_GE(large->progress(), progress);
        largestStep = std::max(largestStep, large->progress() - progress);
        progress = large->progress();
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    // At least one round must take in more than 1 percent, here 300,000 bytes, despite the pause
    // of 10 milliseconds between rounds.
    EXPECT_GT(largestStep, 0.01f) << "a frame takes in too little";
    // A download goes to its file and isn't kept in memory as well.
    EXPECT_EQ(large->bytes(), "");
    EXPECT_TRUE(readBytes(path) == content);

    // This and the next request aim at the file already there, which must keep its old content
    // when they fail.
    const auto half = httpDownload(server.address("/half"), path);
    finish(half);
    EXPECT_EQ(half->outcome(), HttpOutcome::ConnectionError);
    const auto missing = httpDownload(server.address("/missing"), path);
    finish(missing);
    EXPECT_EQ(missing->outcome(), HttpOutcome::ProtocolError);
    EXPECT_TRUE(readBytes(path) == content);

    // The path is a file, so nothing can be created below it and the trouble lies with the disk,
    // not the server.
    const auto nowhere = httpDownload(server.address("/large"), path / "below");
    finish(nowhere);
    EXPECT_EQ(nowhere->outcome(), HttpOutcome::DataError);

    auto dropped = httpDownload(server.address("/large"), path);
    while (dropped->progress() == 0) pollHttp();
    // Letting go of the request midway, once some data has come in, must stop it. The next poll
    // has to cope with that, and the folder may hold only the finished file.
    dropped.reset();
    pollHttp();
    EXPECT_TRUE(readBytes(path) == content);
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(path.parent_path()), {}), 1);
}

TEST_F(Http, RedirectionsAndPlainLettersInAddresses) {
    server.Get("/old", [&](const httplib::Request&, httplib::Response& response) {
        // The space and the Chinese letters need escaping, but %26 is escaped already. Escaping it
        // again would give "1%262", and decoding it too early would split the parameter at the &,
        // leaving "1".
        response.set_redirect("/new/地圖 1?a=1%262");
    });
    server.Get("/new/地圖 1", [](const httplib::Request& request, httplib::Response& response) {
        response.set_content(request.get_param_value("a"), "text/plain");
    });
    server.start();
    EXPECT_EQ(get("/new/地圖 1?a=1%262")->text(), "1&2");
    EXPECT_EQ(get("/old")->text(), "1&2");
}
