/*
 * Pushes an object inwards by the padding of the screen side that it is set to. The padding comes
 * from the row for the device model or, without one, from the safe area. frame() waits for a
 * playing clip to end, adds the shift to the anchor or the position, and disables the component.
 */
#include "game/ui/screens/FittingToSafeArea.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/widgets/Anchor.h"
#include "engine/widgets/Widget.h"
#include "game/masterdata/config/DeviceInformationData.h"

using namespace engine;

namespace {

// What must stay free at the bottom left and at the top right.
struct Padding {
    glm::vec2 low, high;
};

Padding PaddingOfDevice() {
    if (const auto row = DeviceInformationData::GetDeviceModelInfo(device().model))
        return {{row->paddingLeft, row->paddingBottom}, {row->paddingRight, row->paddingTop}};
    const ScreenArea safe = FittingToSafeArea::GetSafeArea();
    const glm::vec2 low{safe.x, safe.y};
    // On a screen of 1000 x 500 with a safe area of 900 x 470 at (40, 20), low is (40, 20) and
    // high is (1000 - 40 - 900, 500 - 20 - 470) = (60, 10).
    return {low, glm::vec2(device().screenSize) - low - glm::vec2(safe.width, safe.height)};
}

}  // namespace

void FittingToSafeArea::CheckVellum() {
    auto* widget = object()->get<Widget>();
    if (widget && widget->anchors().update == AnchorUpdate::EveryFrame)
        widget->setAnchorUpdate(AnchorUpdate::OnEnable);
}

void FittingToSafeArea::frame() {
    // Returns with the component still enabled, so the next frame tries again.
    if (const auto* animation = object()->get<ClipPlayer>(); animation && animation->isPlaying()) return;
    const glm::vec2 shift = Shift() + pixelOffset;
    if (auto* anchor = object()->get<Anchor>()) {
        anchor->offset += shift;
        anchor->place();
    } else {
        object()->setLocalPosition(object()->localPosition() + glm::vec3(shift, 0));
    }
    // The shift is added to what is there, so another run would move the object a second time.
    setEnabled(false);
}

glm::vec2 FittingToSafeArea::Shift() const {
    using enum SafeAreaSide;
    const auto isAt = [&](Side a, Side b, Side c) { return side == a || side == b || side == c; };
    const Padding padding = PaddingOfDevice();
    glm::vec2 shift{0, 0};
    // A corner matches one test for x and one for y: TopRight gets (-high.x, -high.y). Right and
    // top are negative because inwards means left and down there.
    if (isAt(BottomLeft, Left, TopLeft)) shift.x = padding.low.x;
    if (isAt(BottomRight, Right, TopRight)) shift.x = -padding.high.x;
    if (isAt(BottomLeft, Bottom, BottomRight)) shift.y = padding.low.y;
    if (isAt(TopLeft, Top, TopRight)) shift.y = -padding.high.y;
    return shift;
}
