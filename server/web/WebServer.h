#pragma once

#include <condition_variable>
#include <filesystem>
#include <memory>
#include <mutex>

#include "server/web/Fault.h"
#include "server/web/Gateway.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

namespace server {

// Everything that a client meets on the network, at one address: domain proxy, configuration, tables,
// bundles, pages and commands. Requests arrive on several threads and are worked one at a time.
class WebServer {
  public:
    // Takes the port; 0 asks for any free one. Throws if it can't be had.
    WebServer(Deployment deployment, std::filesystem::path site);
    ~WebServer();

    int port() const { return deployment.port; }
    void run();  // until the process ends
    void follow(const Orders& orders);

  private:
    using Request = httplib::Request;
    using Response = httplib::Response;
    using Lock = std::unique_lock<std::mutex>;

    void takePort();
    void control(const Request& request, Response& response);
    void answerCommand(const Request& request, Response& response);
    void answerGet(const Request& request, Response& response);
    void answerProxy(const Request& request, Response& response) const;
    void sendFile(const std::string& path, Response& response) const;

    std::optional<Fault> note(SeenRequest request);  // and tells what is to go wrong with it
    std::optional<std::string> faultyBody(const Fault& fault, const Gateway::Request& request);
    bool disturbTransport(const Fault& fault, Response& response, Lock& lock);  // false: answer all the same

    Deployment deployment;
    std::filesystem::path site;
    Gateway gateway{deployment};
    std::vector<Fault> faults;
    std::vector<SeenRequest> seen;
    int clearings = 0;
    std::mutex oneAtATime;
    std::condition_variable cleared;
    std::unique_ptr<httplib::Server> http;
};

}  // namespace server
