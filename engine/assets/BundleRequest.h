#pragma once

#include <memory>
#include <string>

#include "engine/assets/Bundle.h"

namespace engine {

class HttpRequest;

// A bundle on its way from a server, or from a file when the address is a path. With a hash it goes through
// the cache: only a version that is not there yet is downloaded, whatever stands behind "?" in the address.
// Without one it is always downloaded, and only to memory. Dropping the request cancels it.
class BundleRequest {
  public:
    BundleRequest(const std::string& address, std::string name, std::string hash = "");

    bool isDone();
    float progress();  // 0 to 1
    // Once it is done, one of both is there.
    const std::string& error() const { return message; }
    const std::shared_ptr<Bundle>& bundle() const { return opened; }
    bool isDamaged() const { return damaged; }   // the error is that the file is no bundle
    bool lacksRoom() const { return unstored; }  // … that the device can't store it

  private:
    void open(const std::filesystem::path& file);
    void take(std::shared_ptr<Bundle> found);

    std::string name;
    std::string hash;
    std::shared_ptr<HttpRequest> download;
    std::shared_ptr<Bundle> opened;
    std::string message;
    bool damaged = false;
    bool unstored = false;
};

}  // namespace engine
