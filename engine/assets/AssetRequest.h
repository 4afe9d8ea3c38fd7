#pragma once

#include <memory>
#include <string>

#include "engine/assets/Bundle.h"
#include "engine/scene/Clock.h"

namespace engine {

// An asset that is read in a later frame, for callers that wait anyway.
template <class T>
class AssetRequest {
  public:
    AssetRequest(std::shared_ptr<Bundle> bundle, std::string name)
        : bundle(std::move(bundle)),
          name(std::move(name)),
          since(time().frameNumber) {}

    bool isDone() {
        if (bundle && time().frameNumber > since) {
            found = bundle->template get<T>(name);
            bundle = nullptr;
        }
        return !bundle;
    }
    // None before it is done, and for an asset that is missing or of another kind.
    const AssetPtr<T>& asset() const { return found; }

  private:
    std::shared_ptr<Bundle> bundle;
    std::string name;
    int since;
    AssetPtr<T> found;
};

}  // namespace engine
