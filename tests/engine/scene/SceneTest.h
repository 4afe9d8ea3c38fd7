#pragma once

#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Queue.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

namespace engine {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// A runtime that the test steps by hand. `notes` tells what happened, in order; `errors` what was logged.
class SceneTest : public testing::Test {
  public:
    SceneTest() {
        notes.clear();
        setLogHandler([this](LogKind, std::string_view text) { errors.emplace_back(text); });
    }
    ~SceneTest() override { setLogHandler(nullptr); }

    void steps(int count) {
        for (int i = 0; i < count; ++i) runtime.step(0.1);
    }

    static std::vector<std::string> takeNotes() { return std::exchange(notes, {}); }

    static inline std::vector<std::string> notes;
    std::vector<std::string> errors;
    Runtime runtime;
};

// Notes each of its hooks with the name of its object, and then does what the test gave it to do there.
class Witness : public Component {
  public:
    void created() override { note("created"); }
    void enabled() override { note("enabled"); }
    void disabled() override { note("disabled"); }
    void started() override { note("started"); }
    void destroyed() override { note("destroyed"); }

    std::function<void(const std::string& hook)> then;

  private:
    void note(const std::string& hook) {
        SceneTest::notes.push_back(hook + " " + object()->name);
        if (then) then(hook);
    }
};

// Does what the test wants in each frame.
class Worker : public Component {
  public:
    void frame() override {
        if (inFrame) inFrame();
    }
    void lateFrame() override {
        if (inLateFrame) inLateFrame();
    }

    std::function<void()> inFrame;
    std::function<void()> inLateFrame;
};

}  // namespace engine
