/*
 * Answers game commands, domain lookups and file downloads over HTTP. The constructor does the
 * start-up work: it digests the table archive, registers the handlers, binds the port and
 * publishes the configuration; run then accepts connections. Commands and downloads take the same
 * path: get the lock, note the request, let a matching fault spoil the answer, and otherwise
 * answer. The lock guards the gateway, the deployment, the faults and the list of seen requests.
 */
#include "server/web/WebServer.h"

#include <fmt/format.h>
#include <httplib.h>

#include "engine/base/Cipher.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "game/net/Wire.h"
#include "server/game/WorldFiles.h"

namespace server {

namespace {

constexpr auto json = "application/json";
constexpr size_t threads = 32;  // each silent request holds one
constexpr size_t largestRequest = 16 << 20;

bool hasHeader(const httplib::Request& request, const char* name, const std::string& value) {
    return request.get_header_value(name) == value;
}

bool isFromOurClient(const httplib::Request& request) {
    return hasHeader(request, "X-Parse-Application-Id", engine::settings().text("server.sid")) &&
           hasHeader(request, "X-Parse-REST-API-Key", engine::settings().text("server.rest_id"));
}

}  // namespace

// The gateway keeps a reference to the deployment member, so the digest, version and port set in
// here reach it too. A missing archive throws before a port is taken.
WebServer::WebServer(Deployment wanted, std::filesystem::path siteFolder)
    : deployment(std::move(wanted)),
      site(std::move(siteFolder)),
      http(std::make_unique<httplib::Server>()) {
    const std::optional<std::string> archive = engine::readBytes(site / "table/clientData.zip");
    if (!archive) throw std::runtime_error("no packed world in " + site.string());
    deployment.archiveDigest = engine::md5Hex(*archive);
    deployment.clientVersion = engine::device().version;

    http->new_task_queue = [] { return new httplib::ThreadPool(threads); };
    // One request per connection, so an idle client doesn't hold a thread.
    http->set_keep_alive_max_count(1).set_tcp_nodelay(true).set_payload_max_length(largestRequest);
    // Handlers are tried in the order of registration, and the next pattern matches /control as
    // well.
    http->Post("/control", std::bind_front(&WebServer::control, this));
    http->Post("/(\\w+)", std::bind_front(&WebServer::answerCommand, this));
    http->Get("/(.+)", std::bind_front(&WebServer::answerGet, this));
    // Must come before the configuration is published: if port 0 was wanted, the real number is
    // known only after binding.
    takePort();
    // The site's own configuration names the usual port.
    PublishConfiguration(deployment.dataFolder / "config",
                         {"http", deployment.address, std::to_string(port())});
}

WebServer::~WebServer() = default;

// Left to itself, the library would share the port with a server that already runs.
void WebServer::takePort() {
    // This replaces the library's own options. SO_REUSEADDR lets a restarted server bind while old
    // connections are still winding down.
    http->set_socket_options([](int socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    // A failed bind_to_any_port gives -1, which the last check catches.
    if (port() == 0)
        deployment.port = http->bind_to_any_port(deployment.address);
    else if (!http->bind_to_port(deployment.address, port()))
        throw std::runtime_error(fmt::format("port {} of {} can't be had", port(), deployment.address));
    if (port() < 0) throw std::runtime_error("no port at " + deployment.address);
}

void WebServer::run() {
    http->listen_after_bind();
}

// The command is worked at most once. With a Close fault marked afterWork it takes effect and the
// client hears nothing; without the mark it isn't worked at all. An Error fault with the mark
// works the command, then sends the error in place of the true reply. Requests turned away with
// 403 use up no fault.
void WebServer::answerCommand(const Request& request, Response& response) {
    Lock lock(oneAtATime);
    if (!isFromOurClient(request)) {
        response.status = 403;
        return;
    }
    const Gateway::Request command = gateway.read(request.matches[1], request.body);
    const std::optional<Fault> fault = note({command.command, command.text("token")});
    std::optional<std::string> body;
    if (fault && fault->afterWork) body = gateway.answer(command);
    if (fault && disturbTransport(*fault, response, lock)) return;
    if (const auto wrong = fault ? faultyBody(*fault, command) : std::nullopt) body = wrong;
    response.set_content(body ? *body : gateway.answer(command), json);
}

void WebServer::answerGet(const Request& request, Response& response) {
    Lock lock(oneAtATime);
    const std::string path = request.matches[1];
    const std::optional<Fault> fault = note({request.path, ""});
    // Only transport faults act on downloads; a fault of another kind is used up and the file is
    // sent as usual.
    if (fault && disturbTransport(*fault, response, lock)) return;
    path == "v1/domain-proxy" ? answerProxy(request, response) : sendFile(path, response);
}

void WebServer::answerProxy(const Request& request, Response& response) const {
    const std::string category = engine::settings().text("proxy.category");
    if (!hasHeader(request, "Authorization", "Bearer " + engine::settings().text("proxy.token")) ||
        request.get_param_value("category") != category) {
        response.status = 401;
        return;
    }
    constexpr auto answer =
        R"({{"result":{{"code":1,"msg":""}},"data":{{"count":1,"area":"TW","domain_proxy":[)"
        R"({{"id":1,"category_id":"{}","domain_path":"{}","is_check":1,"is_active":1}}]}}}})";
    const std::string domain = Wire::EncipherDomain(fmt::format("http://{}:{}", deployment.address, port()));
    response.set_content(fmt::format(answer, category, domain), json);
}

// The prefix picks the folder but stays in the path: config/a is sought as config/a under the data
// folder. The name is checked before the disk is asked, and a folder counts as not found.
void WebServer::sendFile(const std::string& path, Response& response) const {
    const std::filesystem::path folder = path.starts_with("config/")  ? deployment.dataFolder
                                         : path.starts_with("pages/") ? worldFolder()
                                                                      : site;
    std::error_code unreadable;
    if (!engine::isSafeName(path) || !std::filesystem::is_regular_file(folder / path, unreadable)) {
        response.status = 404;
        return;
    }
    const std::string ending = std::filesystem::path(path).extension();
    const char* kind = ending == ".html"  ? "text/html; charset=utf-8"
                       : ending == ".css" ? "text/css"
                                          : "application/octet-stream";
    response.set_content(engine::readBytes(folder / path).value_or(""), kind);
}

}  // namespace server
