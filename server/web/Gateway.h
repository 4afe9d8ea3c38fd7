#pragma once

#include <optional>
#include <string>

#include "server/game/Call.h"
#include "server/web/Sessions.h"

namespace server {

// Between the wire and the game: deciphers a request, finds its sender by the session, and enciphers the
// reply. The two commands by which a client gets a session are answered here.
class Gateway {
  public:
    explicit Gateway(const Deployment& deployment) : deployment(deployment) {}

    struct Request {
        std::string command;
        JsonObject params;
        std::optional<Session> session;
        std::string error;  // for the envelope, if the request can't be let in

        std::string text(const std::string& key) const;
    };
    Request read(const std::string& command, const std::string& body) const;

    // Each gives the body of the answer.
    std::string answer(const Request& request);
    static std::string reply(const Request& request, const std::string& text);
    std::string demandCaptcha(const std::string& gapOrRefusal);

  private:
    std::string createSession(const Request& request);
    std::string checkCaptcha(const Request& request);
    std::string workCommand(const Request& request);

    const Deployment& deployment;
    Sessions sessions;
    std::optional<double> captchaGap;  // of the open puzzle
    std::string captchaToken;          // for the one who solved it
};

}  // namespace server
