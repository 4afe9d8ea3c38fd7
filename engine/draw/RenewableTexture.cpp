/*
 * Brings pixels that may be made on other threads into OpenGL while the old ones are still shown.
 * A texture places an order, a worker carries it out, and deliver() sends finished rows, within a
 * budget for each frame, into a second OpenGL texture that replaces the shown one after its last
 * row. If frames must wait, handle() does all this at once. The lists and totals have no lock, so
 * only the order itself may be touched by workers.
 */
#include "engine/draw/RenewableTexture.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <limits>
#include <vector>

#include "engine/base/HeapReserve.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/PictureWorkshop.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Runtime.h"

namespace engine {

namespace {

// That is 4 MiB, or 1024 by 1024 pixels of four bytes.
constexpr size_t BYTES_OF_A_FRAME = 4 << 20;

std::vector<RenewableTexture*> filled, expected;  // with pixels, and with an order, the oldest first
size_t pixelsOfAll = 0;
bool hasMadeRoom = false;  // since memory was last given back

struct Patience {
    bool mayBeLate = false;
};

bool& mayBeLate() {
    return Runtime::current().part<Patience>().mayBeLate;
}

}  // namespace

RenewableTexture::~RenewableTexture() {
    // Both lists hold plain pointers, and these two calls take this texture out of them.
    cancel();
    letGo();
}

void RenewableTexture::letComeLate(bool areLate) {
    mayBeLate() = areLate;
}

void RenewableTexture::prepare(Texture* texture) {
    auto* renewable = dynamic_cast<RenewableTexture*>(texture);
    if (!renewable || !isDrawing()) return;
    renewable->lastPainted = time().frameNumber;
    if (renewable->hasPixels() || renewable->ordered) return;
    renewable->order();
    // The work holds the order and not the texture, which may be destroyed before a worker gets to
    // it.
    PictureWorkshop::current().add([order = renewable->ordered] { order->carryOut(); });
}

bool RenewableTexture::isOnItsWay(const Texture* texture) {
    const auto* renewable = dynamic_cast<const RenewableTexture*>(texture);
    return renewable && renewable->ordered && isDrawing();
}

unsigned RenewableTexture::handle() {
    lastPainted = time().frameNumber;
    const bool waits = !mayBeLate();
    // If frames go on, an outdated order that has begun is left to finish, so a texture renewed
    // again and again still shows something. The mark stays set, and a fresh order follows once
    // this one is complete.
    if (ordered && isOutdated && (waits || ordered->isWaiting())) cancel();
    if (!ordered && (isOutdated || !hasPixels())) order();
    if (!ordered) return number;
    if (waits) {
        ordered->finish();
        receive(std::numeric_limits<size_t>::max());
    } else if (!std::exchange(isUrgent, true)) {
        // After prepare() the same order stands in both queues; the second to come up finds it
        // begun and does nothing.
        PictureWorkshop::current().addUrgent([order = ordered] { order->carryOut(); });
    }
    return number;
}

void RenewableTexture::order() {
    ordered = std::make_shared<PictureOrder>(maker());
    expected.push_back(this);
    isOutdated = false;
    isUrgent = false;
}

void RenewableTexture::cancel() {
    if (!ordered) return;
    ordered->cancel();
    ordered = nullptr;
    std::erase(expected, this);
    arriving = nullptr;
    if (nextNumber && canDraw()) glDeleteTextures(1, &nextNumber);
    nextNumber = 0;
}

void RenewableTexture::deliver() {
    // Pictures already looked for come first, and the order within both groups is kept.
    std::ranges::stable_partition(expected, &RenewableTexture::isUrgent);
    size_t bytes = BYTES_OF_A_FRAME;
    // Goes through a copy, because receive() removes a completed texture from the list.
    for (RenewableTexture* texture : std::vector(expected))
        if (bytes > 0 && texture->ordered->isDone()) bytes -= texture->receive(bytes);
    if (expected.empty() && std::exchange(hasMadeRoom, false))
        PictureWorkshop::current().add(returnFreeMemory);
}

void RenewableTexture::awaitAll() {
    for (const RenewableTexture* texture : expected) texture->ordered->await();
}

// Returns how many bytes it has sent.
size_t RenewableTexture::receive(size_t mostBytes) {
    if (!arriving) begin(ordered->take());
    const size_t bytesOfRow = arriving->pitch;
    // The extra row guarantees progress even with a tiny budget. With rows of 4000 bytes and 10000
    // left, 3 rows are sent, and the return value is cut to 10000 so that the caller's unsigned
    // budget can't wrap around.
    const int rows = static_cast<int>(std::min<size_t>(arriving->h - rowsSent, mostBytes / bytesOfRow + 1));
    glBindTexture(GL_TEXTURE_2D, nextNumber);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, rowsSent, arriving->w, rows, GL_RGBA, GL_UNSIGNED_BYTE,
                    static_cast<const char*>(arriving->pixels) + rowsSent * bytesOfRow);
    rowsSent += rows;
    if (rowsSent == arriving->h) complete();
    return std::min(mostBytes, rows * bytesOfRow);
}

void RenewableTexture::begin(Surface surface) {
    arriving = std::move(surface);
    rowsSent = 0;
    // makeHandle() works on the member number, so the shown texture is set aside and put back
    // afterwards.
    const unsigned shown = std::exchange(number, 0);
    makeHandle();
    nextNumber = std::exchange(number, shown);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, arriving->w, arriving->h, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
}

void RenewableTexture::complete() {
    if (shrinksSmoothly) addSmallerPictures();
    // Must come before the new count is stored, as it subtracts the old one from the total.
    letGo();
    number = std::exchange(nextNumber, 0);
    pixels = static_cast<size_t>(arriving->w) * arriving->h;
    pixelsOfAll += pixels;
    filled.push_back(this);
    arriving = nullptr;
    ordered = nullptr;
    std::erase(expected, this);
    makeRoom();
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
    while (pixelsOfAll > mostPixels) {
        RenewableTexture* oldest = *std::ranges::max_element(filled, {}, age);
        // Stops even above the limit, or pictures in use would be thrown out and remade over and
        // over. At frame 500 one last painted at 440 goes, one from 441 stays.
        if (age(oldest) < framesInUse) break;
        oldest->letGo();
        hasMadeRoom = true;
    }
}

}  // namespace engine
