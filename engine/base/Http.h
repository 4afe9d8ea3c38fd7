#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

enum class HttpOutcome {
    Running,
    Success,
    ConnectionError,  // no whole answer came
    ProtocolError,    // the server answered with a status of 400 or above
    DataError,        // the answer came, but could not be taken in
};

struct HttpTransfer;

// A request on its way and its answer. It goes on in pollHttp; dropping it cancels it.
class HttpRequest {
  public:
    explicit HttpRequest(std::unique_ptr<HttpTransfer> started);
    ~HttpRequest();

    bool isDone() const { return result != HttpOutcome::Running; }
    HttpOutcome outcome() const { return result; }
    float progress() const;              // of the answer, 0 to 1; 0 as long as its length is unknown
    int status() const { return code; }  // 0 if the server never answered
    const std::string& bytes() const { return body; }
    std::string_view text() const;  // without a leading byte-order mark

    // "" on success; "403 Forbidden" for a protocol error. The text of any other error begins with no digit.
    const std::string& error() const { return message; }

  private:
    friend struct HttpTransfer;
    friend void pollHttp();

    std::unique_ptr<HttpTransfer> transfer;
    HttpOutcome result = HttpOutcome::Running;
    int code = 0;
    std::string body;
    std::string message;
};

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

// Only http and https. There is no time-out as long as the server's machine can be reached, and nothing is
// cached.
std::shared_ptr<HttpRequest> httpGet(const std::string& url, const HttpHeaders& headers = {});
std::shared_ptr<HttpRequest> httpPost(const std::string& url, const HttpHeaders& headers, std::string body);

// Writes the answer to a file, which appears or is replaced only when all of it has come.
std::shared_ptr<HttpRequest> httpDownload(const std::string& url, const std::filesystem::path& path);

// Moves all requests on; called once a frame. They change only in here.
void pollHttp();

// For runs that must be the same every time: while this is on, requests go out one by one, and pollHttp
// returns only when all are answered. `before` runs first whenever there is something to wait for.
void keepHttpInStep(bool isOn, std::function<void()> before = {});

// Requests for the port `from` of any host go to its port `to` instead. One port at a time; 0: none.
void forwardHttpPort(int from, int to);

}  // namespace engine
