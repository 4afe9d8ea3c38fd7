/*
 * Gets a bundle from the cache, a local path or the web. The constructor settles a cached or local
 * one at once and otherwise starts a download, which is turned into a bundle only when isDone or
 * progress is called. Every way of opening ends in take, which sets either the bundle or the
 * error.
 */
#include "engine/assets/BundleRequest.h"

#include <utility>

#include "engine/assets/BundleCache.h"
#include "engine/base/Http.h"

namespace engine {

BundleRequest::BundleRequest(const std::string& address, std::string bundleName, std::string bundleHash)
    : name(std::move(bundleName)),
      hash(std::move(bundleHash)) {
    const BundleCache cache = bundleCache();
    const auto place = cache.place(name, hash);
    if (!place)
        message = "\"" + name + "\" is no name of a bundle";
    else if (!hash.empty() && cache.has(name, hash))
        open(*place);
    else if (!address.starts_with("http://") && !address.starts_with("https://"))
        open(address.substr(0, address.find('?')));
    else
        download = hash.empty() ? httpGet(address) : httpDownload(address, *place);
}

bool BundleRequest::isDone() {
    if (!download) return true;
    if (!download->isDone()) return false;
    // Taking the download out makes later calls return true at once, so the answer is handled a
    // single time.
    const auto answer = std::exchange(download, nullptr);
    message = answer->error();
    unstored = answer->outcome() == HttpOutcome::DataError;
    if (!message.empty()) return true;
    if (hash.empty()) {
        take(Bundle::ofBytes(name, answer->bytes()));
        return true;
    }
    const BundleCache cache = bundleCache();
    // A name that place refuses never starts a download, so there is a path here.
    open(*cache.place(name, hash));
    // Other versions go only after the new one has opened.
    if (opened) cache.removeOthers(name, hash);
    return true;
}

float BundleRequest::progress() {
    return isDone() ? 1 : download->progress();
}

void BundleRequest::open(const std::filesystem::path& file) {
    take(Bundle::open(name, file));
    if (damaged) bundleCache().remove(name, hash);  // or each further try would find it there
}

void BundleRequest::take(std::shared_ptr<Bundle> found) {
    opened = std::move(found);
    damaged = !opened;
    if (damaged) message = name + " is no bundle";
}

}  // namespace engine
