#pragma once

#include <string>

#include "engine/scene/Component.h"

// Tells developers which revision they are looking at.
class ScreenCaptureWithGit : public engine::Component {
  public:
    static inline engine::Ref<ScreenCaptureWithGit> instance;

    // Of the working copy that the program runs in; "" outside of one, or without git.
    static std::string GetGitCommitHash();

    FIELDS(ScreenCaptureWithGit, Component)
};
