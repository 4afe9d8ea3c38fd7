// What the server does wrong on request, and the address at which it is told to.
#include "server/web/WebServer.h"

#include <httplib.h>

#include "game/net/Wire.h"
#include "server/game/Game.h"

namespace server {

namespace {

constexpr size_t mostSeenRequests = 2000;
constexpr auto maintenanceNotice =
    R"(@{"en":"The server is being serviced.","tw":"伺服器維護中，請稍後再試。"})";

// Announces a body and sends none.
void closeConnection(httplib::Response& response) {
    // Promises one byte; returning false makes the library drop the connection, so the client sees
    // a broken answer, not an empty one.
    response.set_content_provider(1, "text/plain", [](size_t, size_t, httplib::DataSink&) { return false; });
}

}  // namespace

// Replies with the requests seen so far, after the orders are carried out: an order to clear gets
// an empty list back. Requests to this address aren't noted themselves.
void WebServer::control(const Request& request, Response& response) {
    if (request.remote_addr != request.local_addr) {  // only from this machine
        response.status = 403;
        return;
    }
    const Lock lock(oneAtATime);
    try {
        Orders orders;
        if (const engine::JsonResult read = engine::readJson(request.body, orders); read.failed())
            throw std::runtime_error(read.message);
        follow(orders);
        response.set_content(engine::writeJson(seen), "application/json");
    } catch (const std::exception& error) {
        response.status = 400;
        response.set_content(error.what(), "text/plain");
    }
}

// Takes no lock itself; control calls it with oneAtATime held. Clearing comes first, so one set of
// orders can drop the old faults and bring new ones. The date comes last: if it can't be read, the
// orders above it stay in force.
void WebServer::follow(const Orders& orders) {
    if (orders.clear) {
        faults.clear();
        seen.clear();
        // A count, not a flag: each waiting request compares it with the value it started from, so
        // nothing has to be reset.
        ++clearings;
        cleared.notify_all();
    }
    faults.insert(faults.end(), orders.faults.begin(), orders.faults.end());
    if (orders.seed) engine::generalRandom().seed(*orders.seed);
    if (!orders.clientVersion.empty()) deployment.clientVersion = orders.clientVersion;
    if (orders.headStart) deployment.headStart = orders.headStart;
    if (orders.seconds) pass(engine::TimeSpan::fromSeconds(*orders.seconds));
    if (orders.now.empty()) return;
    const std::optional<engine::DateTime> date = engine::parseDate(orders.now);
    if (!date) throw std::runtime_error("no date: " + orders.now);
    setNow(*date);
}

// The first fitting fault with uses left wins. Given two faults at one place with times 1 and 2,
// the first request meets the first, the next two meet the second, and the fourth meets none. The
// result is a copy, as the list may be cleared while the request waits.
std::optional<Fault> WebServer::note(SeenRequest request) {
    const auto fault = std::ranges::find_if(faults, [&](const Fault& waiting) {
        return waiting.times > 0 &&
               (request.isAt(waiting.at) || (waiting.at == "*" && !request.token.empty()));
    });
    if (seen.size() == mostSeenRequests) seen.erase(seen.begin());
    // Moves the request away, so the search above, which reads its token, has to come before.
    seen.push_back(std::move(request));
    if (fault == faults.end()) return std::nullopt;
    --fault->times;
    return *fault;
}

std::optional<std::string> WebServer::faultyBody(const Fault& fault, const Gateway::Request& request) {
    switch (fault.kind) {
        case Fault::Kind::Error:
            return Wire::WriteError(fault.text);
        case Fault::Kind::Refusal:
            return Gateway::reply(request, refusalReply(fault.number, fault.text));
        case Fault::Kind::Reply:
            return Gateway::reply(request, fault.text);
        case Fault::Kind::Maintenance:
            return Wire::WriteError(Wire::EncodeNotice(refusalReply(-1, maintenanceNotice)));
        case Fault::Kind::Captcha:
            return gateway.demandCaptcha(fault.text);
        default:
            return std::nullopt;
    }
}

bool WebServer::disturbTransport(const Fault& fault, Response& response, Lock& lock) {
    const auto isCleared = [this, before = clearings] { return clearings != before; };
    switch (fault.kind) {
        case Fault::Kind::Empty:
            // The untouched response goes out as a 200 without a body.
            return true;
        case Fault::Kind::Unreadable:
            response.set_content("<html>Not what you asked for</html>", "text/html");
            return true;
        case Fault::Kind::Status:
            response.status = fault.number;
            return true;
        case Fault::Kind::Silence:
            // Waiting lets go of the lock; otherwise the order that clears could never come in.
            cleared.wait(lock, isCleared);
            [[fallthrough]];
        case Fault::Kind::Close:
            closeConnection(response);
            return true;
        case Fault::Kind::Delay:
            // Ends early when the faults are cleared; either way the normal answer follows.
            cleared.wait_for(lock, std::chrono::milliseconds(fault.number), isCleared);
            return false;
        default:
            return false;
    }
}

}  // namespace server
