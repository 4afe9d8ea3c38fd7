#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Bundle.h"
#include "engine/base/Dictionary.h"

namespace AssetBundles {

struct LoadedAssetBundle {
    std::shared_ptr<engine::Bundle> m_AssetBundle;
    int m_ReferencedCount = 1;
};

// The book-keeping of bundles: which are loaded, how often each was asked for, what each needs and which have
// failed. A bundle can be used only together with all that it needs.
class LoadedBundles {
  public:
    using Names = std::vector<std::string>;

    void Add(std::shared_ptr<engine::Bundle> bundle);  // with one reference
    bool AddReference(const std::string& name);        // false if it is not loaded
    int ReferenceCount(const std::string& name) const;
    // False if they were recorded before.
    bool RecordDependencies(const std::string& name, Names dependencies);

    const LoadedAssetBundle* Find(const std::string& name, std::string* error = nullptr) const;

    // One reference of the bundle and one of each dependency. Answers with those that were unloaded by it.
    Names Release(const std::string& name);
    void Drop(const std::string& name);  // whatever its count
    Names DropAll();

    engine::Dictionary<std::string, std::string> m_DownloadingErrors;

  private:
    void ReleaseOne(const std::string& name, Names& unloaded);

    engine::Dictionary<std::string, LoadedAssetBundle> m_LoadedAssetBundles;
    engine::Dictionary<std::string, Names> m_Dependencies;
};

}  // namespace AssetBundles
