#pragma once

#include <httplib.h>
#include <string>
#include <thread>

// A test's own web server on the loopback address. Set up its answers, then start it.
struct TestServer : httplib::Server {
    int port = set_tcp_nodelay(true).bind_to_any_port("127.0.0.1");
    std::thread thread;

    // Kept connections would hold up the end of the server for seconds.
    TestServer() { set_keep_alive_max_count(1); }

    void start() {
        thread = std::thread([this] { listen_after_bind(); });
        while (!is_running()) std::this_thread::yield();
    }
    std::string address(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(port) + path;
    }
    ~TestServer() override {
        stop();
        if (thread.joinable()) thread.join();
    }
};
