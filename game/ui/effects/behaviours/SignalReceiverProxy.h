#pragma once

#include <string>

#include "engine/base/Dictionary.h"
#include "engine/motion/timeline/SignalReceiver.h"

// Takes over from the SignalReceiver on its object and matches signals by their names, so that a timeline
// from another bundle, with its own copies of them, still reaches the reactions.
class SignalReceiverProxy : public engine::Component, public engine::NoticeTaker {
  public:
    void created() override;
    void onNotice(const engine::AssetPtr<engine::Signal>& signal) override;

  private:
    engine::Ref<engine::SignalReceiver> sr;
    engine::Dictionary<std::string, engine::AssetPtr<engine::Signal>> nameSignalAssetDic;

    FIELDS(SignalReceiverProxy, Component)
};
