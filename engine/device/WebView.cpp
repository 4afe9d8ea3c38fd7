/*
 * Shows a page as a sheet with a label, drawn by a camera of its own. load stores the address and
 * may start a request; lateFrame collects the answer, builds the sheet when it is first visible
 * and lays it out again in each visible frame, so changed margins or screen sizes take effect by
 * themselves.
 */
#include "engine/device/WebView.h"

#include "engine/base/Device.h"
#include "engine/base/Http.h"
#include "engine/base/Settings.h"
#include "engine/device/PageText.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/UIRoot.h"

namespace engine {

namespace {

// The sheet has a camera of its own, in front of all others and far from whatever they see.
constexpr int ownLayer = 31;
constexpr float frontmost = 10000;
constexpr glm::vec3 farAway{0, -500, 0};

constexpr int padding = 24;

}  // namespace

void WebView::load(std::string address) {
    loaded = std::move(address);
    text.clear();
    // Replacing the old request also keeps a late answer for the previous address from being
    // shown.
    request = settings().flag("device.readsWebPages") && !loaded.empty() ? httpGet(loaded) : nullptr;
}

void WebView::lateFrame() {
    // The request is dropped on failure too; the text then stays empty and the label falls back to
    // the address.
    if (request && request->isDone()) {
        if (request->outcome() == HttpOutcome::Success) text = pageText(request->text());
        request = nullptr;
    }
    if (isVisible && !root) makeSheet();
    if (root) root->object()->setActive(isVisible);
    if (isVisible) placeSheet();
}

void WebView::makeSheet() {
    root = createUIRoot();
    root->fitHeight = true;
    root->applyScale();
    Object* top = root->object();
    top->setParent(object());
    top->setPosition(farAway);
    Camera* camera = top->getBelow<Camera>(true);
    camera->clears = false;
    camera->depth = frontmost;
    // A bit mask: the camera draws this layer alone, so the objects of the sheet are put into it
    // below.
    camera->layers = 1 << ownLayer;

    sheet = createObject("Sheet", top)->add<Sprite>();
    sheet->setSpriteName("white");
    sheet->setColour({0.96f, 0.95f, 0.91f, 1});
    label = createObject("Address", sheet->object())->add<Label>();
    label->setUsesMarkup(false);
    label->setFit(LabelFit::Shrink);
    label->setFontSize(26);
    label->setEffect(TextEffect::None);
    label->setColour({0.2f, 0.25f, 0.4f, 1});
    label->setDepth(1);
    for (Object* part : {top, sheet->object(), label->object()}) part->layer = ownLayer;
}

void WebView::placeSheet() {
    const glm::vec2 low(margins.left, margins.bottom), high(margins.right, margins.top);
    // Margins are in pixels, the sheet in units: a screen 1000 wide with 100 off each side at 2
    // pixels per unit gives 400.
    const glm::ivec2 size = (glm::vec2(device().screenSize) - low - high) / root->pixelsPerUnit();
    // Unequal margins shift the centre by half their difference: 100 on the left and 0 on the
    // right move it 50 pixels to the right.
    sheet->object()->setLocalPosition({(low - high) / 2.f / root->pixelsPerUnit(), 0});
    sheet->setSize(size);
    label->setSize(size - 2 * padding);
    // The rest of the address tells who the player is.
    const std::string page = loaded.substr(0, loaded.find('?'));
    // While a request is running the label stays empty.
    label->setText(text.empty() && !request ? page : text);
}

}  // namespace engine
