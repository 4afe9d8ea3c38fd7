#include "engine/base/Http.h"

#include <chrono>
#include <curl/curl.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <optional>

#include "engine/base/Files.h"

namespace engine {
namespace {

// How long one poll goes on while data keeps coming in. A frame has 16 ms.
constexpr auto longestPoll = std::chrono::milliseconds(4);
constexpr long receiveBuffer = 256 * 1024;
constexpr long mostRedirections = 30;
constexpr int firstErrorStatus = 400;

int running = 0;
bool isInStep = false;
std::function<void()> beforeWaiting;
std::string forwarding;  // "host:port:host:port", where an empty host is any and the same

// Owns the connections that wait for the next request. Each transfer shares it, so that it outlives them all.
std::shared_ptr<CURLM> connections() {
    static const std::shared_ptr<CURLM> multi(curl_multi_init(), curl_multi_cleanup);
    return multi;
}

// Blanks and letters beyond ASCII may stand in an address as they are.
std::string encoded(const std::string& address) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> url(curl_url(), curl_url_cleanup);
    char* text = nullptr;
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), CURLU_URLENCODE | CURLU_NON_SUPPORT_SCHEME) !=
            CURLUE_OK ||
        curl_url_get(url.get(), CURLUPART_URL, &text, 0) != CURLUE_OK)
        return address;
    return std::unique_ptr<char, void (*)(void*)>(text, curl_free).get();
}

// Callers know this failure by the text and send the request again.
std::string describe(CURLcode failure) {
    return failure == CURLE_SEND_FAIL_REWIND ? "Unknown Error" : curl_easy_strerror(failure);
}

// A server may take its time to answer. But one that has gone without a word, as when the network changes,
// would be waited for without end, so the system asks whether it is still there.
int noticeLostServer(void*, curl_socket_t socket, curlsocktype) {
    const auto set = [socket](int level, int option, int value) {
        setsockopt(socket, level, option, &value, sizeof value);
    };
    set(SOL_SOCKET, SO_KEEPALIVE, 1);
    set(IPPROTO_TCP, TCP_KEEPIDLE, 20);  // seconds of silence before the first question
    set(IPPROTO_TCP, TCP_KEEPINTVL, 10);
    set(IPPROTO_TCP, TCP_USER_TIMEOUT, 60'000);  // milliseconds without any sign of life
    return CURL_SOCKOPT_OK;
}

// One round takes in one buffer of each request, which alone would make large downloads slow.
void transferWhatIsReady(CURLM* multi) {
    const auto start = std::chrono::steady_clock::now();
    int unfinished = 0;
    int ready = 0;
    do {
        curl_multi_perform(multi, &unfinished);
        curl_multi_wait(multi, nullptr, 0, 0, &ready);
    } while (unfinished > 0 && ready > 0 && std::chrono::steady_clock::now() - start < longestPoll);
}

void transferAll(CURLM* multi) {
    constexpr int milliseconds = 1;  // a request that waits for its turn wakes nobody
    if (beforeWaiting) beforeWaiting();
    for (int unfinished = 0; curl_multi_perform(multi, &unfinished) == CURLM_OK && unfinished > 0;)
        curl_multi_poll(multi, nullptr, 0, milliseconds, nullptr);
}

}  // namespace

// libcurl's side of a request; it ends with the transfer.
struct HttpTransfer {
    std::shared_ptr<CURLM> multi = connections();
    CURL* easy = curl_easy_init();
    curl_slist* headers = nullptr;
    curl_slist* route = forwarding.empty() ? nullptr : curl_slist_append(nullptr, forwarding.c_str());
    HttpRequest* request = nullptr;
    std::string upload;
    std::filesystem::path file;  // none: the answer stays in memory
    std::optional<FileWriter> writer;
    std::string statusLine;  // "403 Forbidden"
    std::string fileError;

    HttpTransfer(const std::string& url, const HttpHeaders& list) {
        ++running;
        curl_easy_setopt(easy, CURLOPT_URL, encoded(url).c_str());
        curl_easy_setopt(easy, CURLOPT_CONNECT_TO, route);

        // An entry without value needs a semicolon; the last entry spares large bodies a round trip.
        for (const auto& [name, value] : list)
            headers = curl_slist_append(headers, (value.empty() ? name + ";" : name + ": " + value).c_str());
        headers = curl_slist_append(headers, "Expect:");
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);

        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, mostRedirections);
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_SOCKOPTFUNCTION, &noticeLostServer);
        curl_easy_setopt(easy, CURLOPT_BUFFERSIZE, receiveBuffer);
        curl_easy_setopt(easy, CURLOPT_PRIVATE, this);
        curl_easy_setopt(easy, CURLOPT_HEADERDATA, this);
        curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, &HttpTransfer::takeHeader);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &HttpTransfer::takeBody);
    }

    ~HttpTransfer() {
        curl_multi_remove_handle(multi.get(), easy);
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
        curl_slist_free_all(route);
        --running;
    }

    int status() const {
        long code = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &code);
        return code;
    }

    float progress() const {
        curl_off_t length = 0;
        curl_off_t received = 0;
        curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        curl_easy_getinfo(easy, CURLINFO_SIZE_DOWNLOAD_T, &received);
        return length > 0 ? static_cast<float>(received) / length : 0;
    }

    static size_t takeHeader(const char* data, size_t, size_t length, HttpTransfer* self) {
        std::string_view line(data, length);
        if (!line.starts_with("HTTP/")) return length;
        line = line.substr(std::min(line.find(' ') + 1, line.size()));
        self->statusLine = line.substr(0, line.find_last_not_of(" \r\n") + 1);
        return length;
    }

    static size_t takeBody(const char* data, size_t, size_t length, HttpTransfer* self) {
        if (self->file.empty() || self->status() >= firstErrorStatus) {
            self->request->body.append(data, length);
            return length;
        }
        return self->intoFile([&] { self->openFile().write({data, length}); }) ? length : 0;
    }

    FileWriter& openFile() { return writer ? *writer : writer.emplace(file); }

    template <class Action>
    bool intoFile(Action action) {
        try {
            action();
            return true;
        } catch (const std::filesystem::filesystem_error& trouble) {
            fileError = trouble.what();
            return false;
        }
    }

    void finish(CURLcode end) {
        request->code = status();
        if (end == CURLE_OK && request->code >= firstErrorStatus)
            return settle(HttpOutcome::ProtocolError, statusLine);
        if (end == CURLE_OK && !file.empty()) intoFile([&] { openFile().finish(); });
        if (!fileError.empty()) return settle(HttpOutcome::DataError, fileError);
        if (end == CURLE_OK) return settle(HttpOutcome::Success, "");
        const bool badData = end == CURLE_WRITE_ERROR || end == CURLE_BAD_CONTENT_ENCODING;
        settle(badData ? HttpOutcome::DataError : HttpOutcome::ConnectionError, describe(end));
    }

    void settle(HttpOutcome outcome, std::string message) {
        request->result = outcome;
        request->message = std::move(message);
    }
};

HttpRequest::HttpRequest(std::unique_ptr<HttpTransfer> started) : transfer(std::move(started)) {
    transfer->request = this;
    curl_multi_add_handle(transfer->multi.get(), transfer->easy);
}

HttpRequest::~HttpRequest() = default;

float HttpRequest::progress() const {
    if (transfer) return transfer->progress();
    return result == HttpOutcome::Success ? 1 : 0;
}

std::string_view HttpRequest::text() const {
    std::string_view text = body;
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    return text;
}

std::shared_ptr<HttpRequest> httpGet(const std::string& url, const HttpHeaders& headers) {
    return std::make_shared<HttpRequest>(std::make_unique<HttpTransfer>(url, headers));
}

std::shared_ptr<HttpRequest> httpPost(const std::string& url, const HttpHeaders& headers, std::string body) {
    auto transfer = std::make_unique<HttpTransfer>(url, headers);
    transfer->upload = std::move(body);
    curl_easy_setopt(transfer->easy, CURLOPT_POST, 1L);
    curl_easy_setopt(transfer->easy, CURLOPT_POSTFIELDSIZE_LARGE,
                     static_cast<curl_off_t>(transfer->upload.size()));
    curl_easy_setopt(transfer->easy, CURLOPT_POSTFIELDS, transfer->upload.data());
    return std::make_shared<HttpRequest>(std::move(transfer));
}

std::shared_ptr<HttpRequest> httpDownload(const std::string& url, const std::filesystem::path& path) {
    auto transfer = std::make_unique<HttpTransfer>(url, HttpHeaders{});
    transfer->file = path;
    return std::make_shared<HttpRequest>(std::move(transfer));
}

void keepHttpInStep(bool isOn, std::function<void()> before) {
    isInStep = isOn;
    beforeWaiting = std::move(before);
    curl_multi_setopt(connections().get(), CURLMOPT_MAX_TOTAL_CONNECTIONS, isOn ? 1L : 0L);
}

void forwardHttpPort(int from, int to) {
    forwarding = from > 0 && to > 0 ? ":" + std::to_string(from) + "::" + std::to_string(to) : "";
}

void pollHttp() {
    if (running == 0) return;
    const auto multi = connections();
    isInStep ? transferAll(multi.get()) : transferWhatIsReady(multi.get());

    int waiting = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi.get(), &waiting)) {
        HttpTransfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        HttpRequest* request = transfer->request;
        transfer->finish(message->data.result);
        request->transfer.reset();
    }
}

}  // namespace engine
