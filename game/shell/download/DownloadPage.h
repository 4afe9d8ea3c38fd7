#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"

// Shows how far the bundles have come: all of them, and the one on its way.
class DownloadPage : public engine::Component {
  public:
    float ProgressRate = 0;  // the share of the bundles that are there
    engine::Ref<engine::ProgressBar> ProgressBar, ProgressBar2;
    engine::Ref<engine::Label> PLabel;   // the percentage
    engine::Ref<engine::Label> PLabel2;  // the step

    void frame() override;

    FIELDS(DownloadPage, engine::Component, ProgressBar, ProgressBar2, PLabel, PLabel2)
};
