#pragma once

#include "engine/draw/Texture.h"

namespace engine {

// A texture that can make its pixels anew at any time, and has none before it is first painted. When all of
// them together take too much memory, those that were painted longest ago lose their pixels until they are
// painted again.
class RenewableTexture : public Texture {
  public:
    ~RenewableTexture() override { letGo(); }

    static constexpr size_t mostPixels = 18'000'000;  // of all, beside those of the last frames

    bool hasPixels() const { return pixels > 0; }
    unsigned handle() override;

  protected:
    using Texture::Texture;
    virtual Image makePixels() const = 0;
    void renew() { isOutdated = true; }  // before it is painted the next time

  private:
    void letGo();
    static void makeRoom();

    size_t pixels = 0;
    int lastPainted = 0;  // the frame's number
    bool isOutdated = false;
};

}  // namespace engine
