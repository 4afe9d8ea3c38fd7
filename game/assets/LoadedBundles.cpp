/*
 * Keeps three maps by bundle name: the loaded bundles with their counts, the names each one needs,
 * and the errors of failed loads. Find consults all three, and releasing goes through Find, so a
 * bundle that can't be used yet is not counted down. Release and DropAll report the names they
 * unloaded.
 */
#include "game/assets/LoadedBundles.h"

namespace AssetBundles {

void LoadedBundles::Add(std::shared_ptr<engine::Bundle> bundle) {
    const std::string name = bundle->name;
    // Find answers null as long as an error stands, so an earlier failure must be forgotten here.
    m_DownloadingErrors.erase(name);
    m_LoadedAssetBundles[name] = {std::move(bundle)};
}

bool LoadedBundles::AddReference(const std::string& name) {
    LoadedAssetBundle* loaded = m_LoadedAssetBundles.get(name);
    if (loaded) ++loaded->m_ReferencedCount;
    return loaded != nullptr;
}

int LoadedBundles::ReferenceCount(const std::string& name) const {
    const LoadedAssetBundle* loaded = m_LoadedAssetBundles.get(name);
    return loaded ? loaded->m_ReferencedCount : 0;
}

bool LoadedBundles::RecordDependencies(const std::string& name, Names dependencies) {
    if (m_Dependencies.get(name)) return false;
    m_Dependencies[name] = std::move(dependencies);
    return true;
}

const LoadedAssetBundle* LoadedBundles::Find(const std::string& name, std::string* error) const {
    if (const std::string* failure = m_DownloadingErrors.get(name)) {
        if (error) *error = *failure;
        return nullptr;
    }
    // A dependency that isn't loaded also gives null but leaves `error` untouched, which tells it
    // from a failure.
    if (const Names* dependencies = m_Dependencies.get(name))
        for (const std::string& needed : *dependencies)
            if (!m_LoadedAssetBundles.get(needed)) return nullptr;
    return m_LoadedAssetBundles.get(name);
}

LoadedBundles::Names LoadedBundles::Release(const std::string& name) {
    Names unloaded;
    // The bundle goes before what it needs: with a dependency already dropped, Find would give
    // null for it and its count would stay.
    ReleaseOne(name, unloaded);
    if (const Names* dependencies = m_Dependencies.get(name))
        for (const std::string& needed : Names(*dependencies)) ReleaseOne(needed, unloaded);
    m_Dependencies.erase(name);
    return unloaded;
}

void LoadedBundles::ReleaseOne(const std::string& name, Names& unloaded) {
    // A count of 2 falls to 1 and the bundle stays; a count of 1 falls to 0 and it is dropped.
    if (!Find(name) || --m_LoadedAssetBundles[name].m_ReferencedCount > 0) return;
    Drop(name);
    unloaded.push_back(name);
}

void LoadedBundles::Drop(const std::string& name) {
    if (const LoadedAssetBundle* loaded = m_LoadedAssetBundles.get(name)) loaded->m_AssetBundle->unload();
    m_LoadedAssetBundles.erase(name);
    m_DownloadingErrors.erase(name);
}

LoadedBundles::Names LoadedBundles::DropAll() {
    Names unloaded;
    for (const auto& [name, loaded] : m_LoadedAssetBundles) {
        loaded.m_AssetBundle->unload();
        unloaded.push_back(name);
    }
    *this = {};
    return unloaded;
}

}  // namespace AssetBundles
