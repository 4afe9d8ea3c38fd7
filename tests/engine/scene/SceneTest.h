#pragma once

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

// A runtime that the test steps by hand. `notes` is for what happens in order; `errors` holds what was
// logged.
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

    static inline std::vector<std::string> notes;
    std::vector<std::string> errors;
    Runtime runtime;
};

}  // namespace engine
