#pragma once

#include <filesystem>
#include <string>
#include <sys/types.h>
#include <vector>

#include "server/web/Fault.h"
#include "tests/engine/base/TemporaryFolder.h"

// A stand-in server for one test: a process on a free port, without players. While it lives, the settings
// send the client's domain look-up to it. Its clock starts at the noon of a Wednesday, so that no test meets
// a change of the day or the end of an offer by chance.
class ServerProcess {
  public:
    using Fault = server::Fault;

    ServerProcess();
    ~ServerProcess();

    void kill();   // without warning
    void start();  // again, on the same port and with the same players

    std::string address() const;  // "http://127.0.0.1:port"
    std::filesystem::path playerFile(const std::string& uid) const;

    void play(Fault fault) { order({.faults = {std::move(fault)}}); }
    void clear() { order({.clear = true}); }
    std::vector<server::SeenRequest> order(const server::Orders& orders);

    // Of the requests since the last clear() for a command, or for files with this in their path.
    std::vector<std::string> tokens(const std::string& at);
    int count(const std::string& at) { return static_cast<int>(tokens(at).size()); }

  private:
    TemporaryFolder data;
    pid_t process = 0;
    int port = 0;
    std::string proxyPathBefore;
};
