#pragma once

#include "engine/draw/PictureOrder.h"
#include "engine/draw/Texture.h"

namespace engine {

// A texture that can make its pixels anew at any time, and has none before it is first painted or prepared.
// Frames that are shown live don't wait for them: what was there before stays until they are complete. When
// all of them together take too much memory, those that were painted longest ago lose their pixels until they
// are painted again.
class RenewableTexture : public Texture {
  public:
    ~RenewableTexture() override;

    static constexpr size_t mostPixels = 18'000'000;  // of all, beside those of the last frames

    bool hasPixels() const { return pixels > 0; }
    unsigned handle() override;  // 0 without pixels

    // Whether pixels are being made that the next frames will show. False for other textures.
    static bool isOnItsWay(const Texture* texture);

    // Begins to make the pixels, as it will soon be painted. Does nothing for other textures.
    static void prepare(Texture* texture);

    // Whether frames go on while pixels are being made; a new runtime waits for them.
    static void letComeLate(bool mayBeLate);

    // For the frame, before it paints: hands to OpenGL what has been made, as much as there is time for.
    static void deliver();
    static void awaitAll();  // until all that were asked for can be delivered

  protected:
    using Texture::Texture;
    virtual PictureOrder::Maker maker() const = 0;  // of the pixels, on any thread
    void renew() { isOutdated = true; }             // before it is painted the next time

  private:
    void order();
    void cancel();
    size_t receive(size_t mostBytes);
    void begin(Surface surface);
    void complete();
    void letGo();
    static void makeRoom();

    size_t pixels = 0;
    int lastPainted = 0;  // the frame's number
    bool isOutdated = false;

    // What takes the place of the present pixels once it is complete.
    std::shared_ptr<PictureOrder> ordered;
    bool isUrgent = false;
    Surface arriving;
    int rowsSent = 0;
    unsigned nextNumber = 0;
};

}  // namespace engine
