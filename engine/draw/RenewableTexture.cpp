#include "engine/draw/RenewableTexture.h"

#include <algorithm>
#include <vector>

#include "engine/base/HeapReserve.h"
#include "engine/scene/Clock.h"

namespace engine {

namespace {

std::vector<RenewableTexture*> filled;
size_t pixelsOfAll = 0;

}  // namespace

unsigned RenewableTexture::handle() {
    lastPainted = time().frameNumber;
    if (hasPixels() && !isOutdated) return number;
    Image image = makePixels();
    letGo();
    pixels = image.pixels.size();
    pixelsOfAll += pixels;
    filled.push_back(this);
    isOutdated = false;
    makeRoom();
    upload(std::move(image));
    return number;
}

void RenewableTexture::letGo() {
    if (!hasPixels()) return;
    forget();
    pixelsOfAll -= std::exchange(pixels, 0);
    std::erase(filled, this);
}

void RenewableTexture::makeRoom() {
    constexpr int framesInUse = 60;
    const auto age = [now = time().frameNumber](const RenewableTexture* texture) {
        return now - texture->lastPainted;
    };
    const size_t filledBefore = filled.size();
    while (pixelsOfAll > mostPixels) {
        RenewableTexture* oldest = *std::ranges::max_element(filled, {}, age);
        if (age(oldest) < framesInUse) break;
        oldest->letGo();
    }
    if (filled.size() < filledBefore) returnFreeMemory();
}

}  // namespace engine
