#pragma once

#include <filesystem>
#include <string>
#include <sys/types.h>
#include <vector>

#include "server/accounts/Player.h"
#include "server/web/Fault.h"
#include "tests/engine/base/TemporaryFolder.h"

// A stand-in server for one test: a process on a free port, without players. While it lives, the settings
// send the client's domain look-up to it. Its clock starts at the noon of a Wednesday, so that no test meets
// a change of the day or the end of an offer by chance, and moves only with the stage's frames.
class ServerProcess {
  public:
    using Fault = server::Fault;

    static constexpr auto noon = "2026/12/9 12:00+08:00";

    ServerProcess();
    ~ServerProcess();

    void kill();   // without warning
    void start();  // again, on the same port and with the same players

    std::string address() const;  // "http://127.0.0.1:port"
    std::filesystem::path playerFile(const std::string& uid) const;
    server::Player player(const std::string& uid) const;                          // as that file has it
    std::filesystem::path recordFolder() const { return data.path / "records"; }  // of the reported battles

    // After a Silence or a Delay, and until clear(), frames go on while answers are on their way.
    void play(Fault fault) { order({.faults = {std::move(fault)}}); }
    void clear() { order({.clear = true}); }
    std::vector<server::SeenRequest> order(server::Orders orders);

    // Of the requests since the last clear() for a command, or for files with this in their path.
    std::vector<std::string> tokens(const std::string& at);
    int count(const std::string& at) { return static_cast<int>(tokens(at).size()); }

    // For the stage
    static ServerProcess* current();  // nullptr for none
    engine::DateTime now() const { return clock; }
    void pass(double seconds) { clock = clock.addSeconds(seconds); }
    bool hasPlayedFaults() const { return hadFaults; }
    bool isSlow() const { return hasSlowFaults; }

  private:
    void keepInStep();

    engine::DateTime clock = *engine::parseDate(noon);  // the process is told before each request
    bool hadFaults = false;
    bool hasSlowFaults = false;
    TemporaryFolder data;
    pid_t process = 0;
    int port = 0;
    std::string proxyPathBefore;
};
