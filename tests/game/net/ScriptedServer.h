#pragma once

#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "game/foundation/LocalFileHandler.h"
#include "game/foundation/SystemConfig.h"
#include "game/net/Wire.h"
#include "tests/engine/base/TestServer.h"
#include "tests/game/foundation/DataFolder.h"

// A game server that grants sessions, notes what it is sent and answers as the test says. While it lives, the
// server configuration points to it.
class ScriptedServer {
  public:
    struct Post {
        std::string command;
        std::string sessionID;  // "s1", "s2" … or none
        std::string param;      // deciphered
        httplib::Headers headers;

        std::string value(const std::string& key) const {
            engine::JsonValue all;
            engine::readJson(param, all);
            return all.member(key) ? all.member(key)->text() : "(none)";
        }
        std::string header(const std::string& name) const {
            return headers.count(name) ? headers.find(name)->second : "(none)";
        }
    };

    // A whole body, or a reply that is still to be enciphered.
    struct Answer {
        std::string text;
        bool isReply = false;
        int status = 200;
        std::string transportError = {};
    };
    static Answer body(std::string text) { return {std::move(text)}; }
    static Answer reply(std::string json) { return {std::move(json), true}; }
    static Answer error(const std::string& text) { return {Wire::WriteError(text)}; }
    static Answer status(int code) { return {"", false, code}; }
    static Answer transportError(std::string text) { return {"", false, 500, std::move(text)}; }

    ScriptedServer() {
        const SystemConfig::Texts config{{"game_server_address", "127.0.0.1"},
                                         {"game_server_port", std::to_string(http.port)}};
        LocalFileHandler::instance().Save(engine::writeJson(config), "Global.txt", false);
        SystemConfig::LoadFromURL = false;
        SystemConfig::Reset();
        http.Post("/(.*)", [this](const auto& request, auto& response) { serve(request, response); });
    }
    ~ScriptedServer() {
        release();
        SystemConfig::LoadFromURL = true;
        SystemConfig::Reset();
    }

    // For the next posts of a command; after them it gets a session or {"errorCode":0}.
    void answer(const std::string& command, const std::vector<Answer>& answers) {
        const std::lock_guard lock(mutex);
        script[command].assign(answers.begin(), answers.end());
    }

    // The answers to a command wait until all are released.
    void hold(const std::string& command) {
        const std::lock_guard lock(mutex);
        held.insert(command);
    }
    void release() {
        const std::lock_guard lock(mutex);
        held.clear();
        released.notify_all();
    }

    std::vector<Post> posts() const {
        const std::lock_guard lock(mutex);
        return received;
    }
    std::vector<std::string> commands() const {
        std::vector<std::string> names;
        for (const Post& post : posts()) names.push_back(post.command);
        return names;
    }

    static std::string keyOf(const std::string& sessionID) {
        return sessionID.empty() ? "" : sessionID + ";Zq";
    }

  private:
    void serve(const httplib::Request& request, httplib::Response& response) {
        const std::string command = request.path.substr(1);
        const Wire::Request sent = Wire::ReadRequest(request.body).value();
        const std::string key = keyOf(sent.sessionID);

        std::unique_lock lock(mutex);
        received.push_back(
            {command, sent.sessionID, Wire::DecipherParam(sent.param, key).value(), request.headers});
        const Answer next = nextAnswer(command);
        released.wait(lock, [&] { return !held.contains(command); });
        response.status = next.status;
        // The transport takes its error text from the last line that looks like a status line.
        if (!next.transportError.empty()) response.headers.emplace("HTTP/", next.transportError);
        response.set_content(next.isReply ? Wire::WriteReply(command, next.text, key) : next.text,
                             "application/json");
    }

    Answer nextAnswer(const std::string& command) {
        if (auto& answers = script[command]; !answers.empty()) {
            const Answer next = answers.front();
            answers.pop_front();
            return next;
        }
        if (command != "CreateSession") return reply(R"({"errorCode":0})");
        const std::string id = "s" + std::to_string(++sessionCount);
        return body(Wire::WriteSession(id, keyOf(id)));
    }

    DataFolder folder;
    mutable std::mutex mutex;
    std::condition_variable released;
    std::vector<Post> received;
    std::map<std::string, std::deque<Answer>> script;
    std::set<std::string> held;
    int sessionCount = 0;

  public:
    TestServer http;  // the first to go; whoever uses the server starts it
};
