#include "tests/stage/ServerProcess.h"

#include <csignal>
#include <fcntl.h>
#include <httplib.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Files.h"
#include "engine/base/Http.h"
#include "engine/base/Settings.h"
#include "game/masterdata/archive/PublishedSite.h"

namespace {

constexpr auto proxyPath = "proxy.proxyPath";
constexpr int usualPort = 12330;  // which the addresses of the sample world's pictures and pages name

ServerProcess* running = nullptr;

// Goes byte by byte up to the line's end. The end of the file stops it too, so a child that dies
// without a word gives an empty line.
std::string readLine(int file) {
    std::string line;
    for (char letter = 0; read(file, &letter, 1) == 1 && letter != '\n';) line += letter;
    return line;
}

bool takesTime(const server::Fault& fault) {
    return fault.kind == server::Fault::Kind::Silence || fault.kind == server::Fault::Kind::Delay;
}

}  // namespace

ServerProcess::ServerProcess() : proxyPathBefore(engine::settings().text(proxyPath)) {
    running = this;
    start();
    engine::forwardHttpPort(usualPort, port);
    engine::settings().set(proxyPath, engine::writeJson(std::vector(3, address() + "/v1/domain-proxy")));
}

ServerProcess::~ServerProcess() {
    kill();
    running = nullptr;
    engine::keepHttpInStep(false);
    engine::forwardHttpPort(0, 0);
    engine::settings().set(proxyPath, proxyPathBefore);
}

ServerProcess* ServerProcess::current() {
    return running;
}

void ServerProcess::keepInStep() {
    // An empty order brings neither faults nor a clear, so it doesn't lead back here. After kill()
    // nothing is sent, as order() would throw.
    engine::keepHttpInStep(!hasSlowFaults, [this] {
        if (process > 0) order({});
    });
}

void ServerProcess::start() {
    const std::string program = DefaultSite().parent_path() / "server";
    // 0 at the first start; after that the port the child announced, so that addresses given out
    // earlier still hold.
    const std::string wantedPort = std::to_string(port);
    const std::string records = recordFolder();
    int output[2];
    if (pipe2(output, O_CLOEXEC) != 0) throw std::runtime_error("no pipe to the server");
    process = fork();
    if (process == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);  // a test that crashes leaves no server behind
        dup2(output[1], STDOUT_FILENO);
        execl(program.c_str(), "server", "--port", wantedPort.c_str(), "--data", data.path.c_str(), "--seed",
              "1", "--records", records.c_str(), nullptr);
        _exit(1);
    }
    // With this end still open here, readLine() would wait forever for a child that has died.
    close(output[1]);
    const std::string announced = readLine(output[0]);
    close(output[0]);
    if (announced.empty()) throw std::runtime_error(program + " didn't start");
    // A line that ends in ":4711" gives 4711.
    port = std::stoi(announced.substr(announced.rfind(':') + 1));
    clear();
}

void ServerProcess::kill() {
    if (process <= 0) return;
    ::kill(process, SIGKILL);
    // Sets process to 0, so that a second kill() returns early, and waits so that no zombie
    // remains.
    waitpid(std::exchange(process, 0), nullptr, 0);
}

std::string ServerProcess::address() const {
    return "http://127.0.0.1:" + std::to_string(port);
}

std::filesystem::path ServerProcess::playerFile(const std::string& uid) const {
    return data.path / "players" / (uid + ".json");
}

server::Player ServerProcess::player(const std::string& uid) const {
    server::Player stored;
    engine::readJson(engine::readBytes(playerFile(uid)).value(), stored);
    return stored;
}

std::vector<server::SeenRequest> ServerProcess::order(server::Orders orders) {
    if (!orders.now.empty()) clock = engine::parseDate(orders.now).value();
    orders.now.clear();
    engine::writeDate(orders.now, clock);
    orders.seconds = 0;
    const httplib::Result answer =
        httplib::Client(address()).Post("/control", engine::writeJson(orders), "application/json");
    if (!answer || answer->status != 200) throw std::runtime_error("the server takes no orders");
    if (orders.clear || !orders.faults.empty()) {
        hadFaults |= !orders.faults.empty();
        // A Delay followed by a Refusal stays slow. A clear ends that, unless the same order
        // brings another slow fault; hadFaults outlasts it.
        hasSlowFaults = (hasSlowFaults && !orders.clear) || std::ranges::any_of(orders.faults, takesTime);
        keepInStep();
    }
    std::vector<server::SeenRequest> seen;
    engine::readJson(answer->body, seen);
    return seen;
}

std::vector<std::string> ServerProcess::tokens(const std::string& at) {
    std::vector<std::string> found;
    for (const server::SeenRequest& request : order({}))
        if (request.isAt(at)) found.push_back(request.token);
    return found;
}
