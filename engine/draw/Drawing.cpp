/*
 * Draws the frame in the Draw stage. Drawables are collected once, then each base camera draws its
 * view, followed by its overlays onto the same target. A view picks the entries in its layers,
 * sorts them from back to front and draws them between begin and end of the one shared painter. A
 * pause belongs to the current runtime and holds back both the frame and paintScreen.
 */
#include "engine/draw/Drawing.h"

#include <SDL_video.h>
#include <algorithm>
#include <tuple>

#include "engine/base/Guard.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Cover.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/RenewableTexture.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

namespace engine {

namespace {

// Order and layer are asked for once per frame, and then serve all cameras and every comparison
// while sorting.
struct Seen {
    Drawable* drawable;
    DrawOrder order;
    int layer;
};

struct Pause {
    bool isOn = false;
};

// It belongs to the context in which it was made.
Painter& painter() {
    static std::unique_ptr<Painter> made;
    static SDL_GLContext context = nullptr;
    if (!made || context != SDL_GL_GetCurrentContext()) made = std::make_unique<Painter>();
    context = SDL_GL_GetCurrentContext();
    return *made;
}

// From back to front. Ties between panels, or at the same z, stay in order of creation.
std::vector<Seen> sorted(std::vector<Seen> all, bool greaterZInFront) {
    const auto rank = [&](const Seen& seen) {
        const DrawOrder& order = seen.order;
        const float z = order.panel ? 0 : greaterZInFront ? order.z : -order.z;
        // False sorts before true, so panels come first and lie behind. The z of others is negated
        // unless greater z is in front: z 5 becomes -5 and is drawn before z 2.
        return std::tuple(order.sortingLayer, order.sortingOrder, !order.panel, order.panel ? order.depth : 0,
                          z);
    };
    std::ranges::stable_sort(all, {}, rank);
    return all;
}

bool hidesAllBehind(const Seen& entry) {
    const Cover* cover = entry.drawable->asComponent()->object()->get<Cover>();
    return cover && cover->hidesAllBehind();
}

// Covers lie among widgets: a camera that films a stage of its own doesn't look at them.
auto firstInSight(const Camera& camera, const std::vector<Seen>& seen) {
    if (!camera.showsWidgets) return seen.begin();
    const auto cover = std::ranges::find_if(seen.rbegin(), seen.rend(), hidesAllBehind);
    // A reverse iterator's base lies one past its element, so prev gives the cover itself, which
    // is still drawn. With five entries and covers at 1 and 3, drawing starts at 3.
    return cover == seen.rend() ? seen.begin() : std::prev(cover.base());
}

void drawView(const Camera& camera, RenderTexture* target, const std::vector<Seen>& all) {
    std::vector<Seen> seen;
    std::ranges::copy_if(all, std::back_inserter(seen),
                         [&](const Seen& entry) { return camera.sees(entry.layer); });
    painter().begin(camera.worldToClip(), target);
    // An overlay never clears, whatever its setting: it would wipe out what its base has drawn.
    if (camera.clears && camera.kind == CameraKind::Base) painter().clear(camera.background);
    seen = sorted(std::move(seen), camera.showsWidgets);
    for (const Seen& entry : std::ranges::subrange(firstInSight(camera, seen), seen.cend())) {
        guarded([&] { return entry.drawable->asComponent()->description(); },
                [&] { entry.drawable->draw(painter()); });
        // Otherwise a clip left behind by one drawable would cut off the next.
        painter().unclip();
    }
    painter().end();
}

void drawStack(const Camera& base, const std::vector<Seen>& all) {
    RenderTexture* target = base.target.get();
    drawView(base, target, all);
    // Goes through a copy, because drawing runs the components' code, which may change the list.
    // The overlay's own target is not used here.
    for (const Ref<Camera>& overlay : std::vector(base.overlays))
        if (overlay && overlay->isActive() && overlay->kind == CameraKind::Overlay)
            drawView(*overlay, target, all);
}

// By depth, but textures before the screen that may show them.
std::vector<Camera*> baseCameras() {
    std::vector<Camera*> cameras = Camera::active();
    std::erase_if(cameras, [](const Camera* camera) { return camera->kind != CameraKind::Base; });
    std::ranges::stable_sort(cameras, {}, [](const Camera* camera) {
        // False sorts first, so a camera with a texture at depth 5 still draws before one for the
        // screen at depth 0.
        return std::pair(camera->target == nullptr, camera->depth);
    });
    return cameras;
}

void drawFrame() {
    if (!isDrawing()) return;
    RenewableTexture::deliver();
    painter().beginFrame();
    painter().begin(glm::mat4(1), nullptr);
    // Keeps the screen black where no camera draws, instead of leaving it undefined.
    painter().clear(glm::vec4(0, 0, 0, 1));
    std::vector<Seen> all;
    for (Drawable* drawable : Drawable::active())
        all.push_back({drawable, drawable->drawOrder(), drawable->layer()});
    for (const Camera* camera : baseCameras()) drawStack(*camera, all);
}

const StageWork drawing(Stage::Draw, drawFrame);

}  // namespace

void paintScreen(const Material& material) {
    if (!isDrawing()) return;
    Mesh screen;
    // With identity matrices these corners are those of clip space, so the rectangle fills the
    // screen.
    screen.addRectangle({-1, -1}, {1, 1}, {0, 0}, {1, 1}, glm::vec4(1));
    painter().begin(glm::mat4(1), nullptr);
    painter().draw(screen, material, glm::mat4(1));
    painter().end();
}

void pauseDrawing(bool isPaused) {
    Runtime::current().part<Pause>().isOn = isPaused;
}

bool isDrawing() {
    return canDraw() && !Runtime::current().part<Pause>().isOn;
}

int drawCalls() {
    // Asking the painter would create one, so it is left alone where drawing isn't possible.
    return canDraw() ? painter().drawCalls() : 0;
}

}  // namespace engine
