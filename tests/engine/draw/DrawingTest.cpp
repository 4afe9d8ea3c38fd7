/*
 * Draws small scenes off screen and checks single pixels, draw calls and the state of textures.
 * The fixture's camera shows 64 by 64 units on as many pixels, so a unit is a pixel. A test adds
 * panels or renderers, then pixelAt runs one frame of the runtime and reads the screen. A change
 * to the scene therefore shows only after the next pixelAt, and some tests call it just to get a
 * frame whose draw calls they can count.
 */
#include "engine/draw/Drawing.h"

#include <gmock/gmock.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Cover.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/SvgTexture.h"
#include "engine/scene/Object.h"
#include "tests/engine/draw/OffScreen.h"

using namespace engine;

namespace engine {
// GoogleTest finds this by argument-dependent lookup, so it must stand in the namespace of Pixel.
// As int the channels print as numbers, not as characters.
void PrintTo(const Pixel& pixel, std::ostream* out) {
    *out << int{pixel.r} << " " << int{pixel.g} << " " << int{pixel.b} << " " << int{pixel.a};
}
}  // namespace engine

namespace {

const Pixel black(0, 0, 0, 255), white(255, 255, 255, 255), red(255, 0, 0, 255), green(0, 255, 0, 255),
    blue(0, 0, 255, 255);

// A panel that shows one rectangle, in units of pixels from the middle of the screen.
class TestPanel : public Component, public Drawable {
  public:
    DrawOrder order{.panel = true};
    glm::vec4 colour{1};
    glm::vec2 size{64, 64};
    AssetPtr<Texture> texture;
    std::vector<ClipRegion> clips;

    DrawOrder drawOrder() const override { return order; }
    int layer() const override { return object()->layer; }
    void draw(Painter& painter) override {
        if (clips.size() == 1) painter.clip(clips[0]);
        if (clips.size() == 2) painter.clip(clips[0], clips[1]);
        Mesh mesh;
        mesh.addRectangle(-size / 2.f, size / 2.f, {0, 0}, {1, 1}, colour);
        painter.draw(mesh, Material(texture), object()->matrix());
    }
};

class TestCover : public Component, public Cover {
  public:
    bool isOpaque = true;
    bool hidesAllBehind() const override { return isOpaque; }
};

class DrawingTest : public testing::Test {
  protected:
    DrawingTest() { camera->orthographicSize = 32; }

    static TestPanel* addPanel(glm::vec4 colour, DrawOrder order = {.panel = true}) {
        auto* panel = createObject("Panel")->add<TestPanel>();
        panel->colour = colour;
        panel->order = order;
        return panel;
    }

    // `x` and `y` count from the middle, y up.
    Pixel pixelAt(int x, int y) {
        screen.runtime.step(0.1);
        const Image image = captureScreen();
        // Row 0 is at the top, so (0, 0) means column 32, row 31, the pixel just above and to the
        // right of the middle.
        return image.at(32 + x, 31 - y);
    }

    // Members are made in the order of their declaration, and the runtime in here must exist
    // before createObject makes the camera.
    OffScreen screen;
    Camera* camera = createObject("Camera")->add<Camera>();
};

}  // namespace

TEST_F(DrawingTest, AnSvgGetsAllItsPixelsOnlyOnceItIsShownThatLarge) {
    TestPanel* panel = addPanel(glm::vec4(1));
    panel->texture = SvgTexture::fromText(R"(<svg width="32" height="32">
        <rect width="32" height="32" fill="#f00"/><rect x="16.5" width="16" height="32" fill="#00f"/></svg>)");
    // The texture counts twice the size that the text names.
    EXPECT_EQ(panel->texture->size(), glm::ivec2(64));
    panel->size = {32, 32};
    // At 32 pixels half of the 64 are enough, hence the detail of 0.5. Column 33 shows units 17 to
    // 18 of the drawing, right of the edge at 16.5.
    EXPECT_EQ(pixelAt(1, 0), blue);
    EXPECT_EQ(panel->texture->detail(), 0.5f);

    panel->size = {64, 64};
    // Now a pixel shows half a unit: column 32 has 16 to 16.5, still red, and column 33 has 16.5
    // to 17. At half the detail one texel would hold both colours.
    EXPECT_EQ(pixelAt(0, 0), red);
    EXPECT_EQ(pixelAt(1, 0), blue);
}

TEST_F(DrawingTest, PicturesThatWereNotPaintedForLongMakeRoomForOthers) {
    const auto add = [this] {
        TestPanel* panel = addPanel(glm::vec4(1));
        panel->texture = SvgTexture::fromText(
            R"(<svg width="2000" height="1000"><rect width="2000" height="1000" fill="#f00"/></svg>)");
        panel->size = {8000, 8000};  // so that all its pixels are wanted
        EXPECT_EQ(pixelAt(0, 0), red);
        return panel;
    };
    const auto hasPixels = [](const TestPanel* panel) {
        return dynamic_cast<const RenewableTexture&>(*panel->texture).hasPixels();
    };
    std::vector<TestPanel*> panels;
    for (int i = 0; i < 3; ++i) {
        panels.push_back(add());
        panels.back()->object()->setActive(false);
        for (int frame = 0; frame < 70; ++frame) screen.runtime.step(0.1);
    }
    // By now the first picture has gone unpainted for some 210 frames and the last for 70, which
    // alone does not cost it its pixels.
    EXPECT_FALSE(hasPixels(panels.front()));
    EXPECT_TRUE(hasPixels(panels.back()));

    // Pixels that were given up are made again when the picture is next painted.
    panels.front()->object()->setActive(true);
    EXPECT_EQ(pixelAt(0, 0), red);
}

TEST_F(DrawingTest, LaysPicturesOnEachOtherInOrder) {
    struct Case {
        DrawOrder below, above;
        bool showsWidgets = false;
    };
    // In order: the sorting layer outweighs the sorting order, which outweighs the depth of
    // panels; a greater depth lies above; what is no panel lies above panels; the smaller z lies
    // above, unless the camera shows widgets, when the greater one does.
    const Case cases[] = {
        {{.sortingLayer = 0, .sortingOrder = 9}, {.sortingLayer = 1}},
        {{.sortingOrder = 1, .panel = true, .depth = 9}, {.sortingOrder = 2, .panel = true}},
        {{.panel = true, .depth = 1}, {.panel = true, .depth = 2}},
        {{.panel = true, .depth = 9}, {}},
        {{.z = 2}, {.z = 1}},
        {{.z = 1}, {.z = 2}, true},
    };
    for (const Case& test : cases) {
        camera->showsWidgets = test.showsWidgets;
        // The upper panel is made first, so that drawing in order of creation would fail.
        TestPanel* above = addPanel({0, 1, 0, 1}, test.above);
        TestPanel* below = addPanel({1, 0, 0, 1}, test.below);
        EXPECT_EQ(pixelAt(0, 0), green) << "case " << &test - cases;
        above->object()->destroy();
        below->object()->destroy();
    }
}

TEST_F(DrawingTest, NeighboursThatArePaintedAlikeAreOneDrawCall) {
    const AssetPtr<Texture> texture = std::make_shared<Texture>(Image({2, 2}, white));
    // Depths 0 to 3 share a texture while 4 and 5 have none, which makes two runs of neighbours.
    for (int depth = 0; depth < 6; ++depth)
        addPanel(glm::vec4(1), {.panel = true, .depth = depth})->texture = depth < 4 ? texture : nullptr;
    pixelAt(0, 0);
    EXPECT_EQ(drawCalls(), 2);
}

TEST_F(DrawingTest, WhatLiesBesideTheViewTakesNoDrawCall) {
    // Panel and view each reach 32 units from their middles, so they overlap up to a distance of
    // 64: at 63 a strip of one pixel is left, at 65 nothing.
    const std::pair<glm::vec3, int> cases[] = {
        {{0, 0, 0}, 1}, {{63, -63, 0}, 1}, {{65, 0, 0}, 0}, {{0, -65, 0}, 0}, {{0, 65, 0}, 0}};
    TestPanel* panel = addPanel({1, 0, 0, 1});
    for (const auto& [place, calls] : cases) {
        panel->object()->setPosition(place);
        pixelAt(0, 0);
        EXPECT_EQ(drawCalls(), calls) << "at " << place.x << ", " << place.y;
    }

    panel->object()->setPosition({});
    // The corners lie 500 units out, so a check that looked at corners alone would wrongly skip
    // this panel.
    panel->size = {1000, 1000};  // no corner of it is seen
    EXPECT_EQ(pixelAt(0, 0), red);
}

TEST_F(DrawingTest, NothingIsDrawnBehindACoverOfWidgets) {
    camera->showsWidgets = true;
    addPanel({1, 0, 0, 1}, {.panel = true, .depth = 0});
    // This name hides the fixture's screen here, but pixelAt still uses the fixture's.
    TestPanel* screen = addPanel({0, 1, 0, 1}, {.panel = true, .depth = 1});
    screen->size = {32, 32};
    auto* cover = screen->object()->add<TestCover>();
    addPanel({0, 0, 1, 1}, {.panel = true, .depth = 2})->size = {8, 8};
    EXPECT_EQ(pixelAt(0, 0), blue);
    EXPECT_EQ(pixelAt(10, 0), green);
    // The cover reaches only 16 units from the middle, yet the red panel is missing at 20 too:
    // what lies behind is skipped whole, not just where it is hidden.
    EXPECT_EQ(pixelAt(20, 0), black);
    cover->isOpaque = false;
    EXPECT_EQ(pixelAt(20, 0), red);

    cover->isOpaque = true;
    camera->showsWidgets = false;  // as one that films a stage of its own
    EXPECT_EQ(pixelAt(20, 0), red);
}

TEST_F(DrawingTest, CutsOffWhatLiesOutsideOfTwoRegions) {
    TestPanel* panel = addPanel({1, 1, 1, 1});
    // Middle and size are given, so this reaches from 0 to 20 across and from -20 to 20 upwards.
    // Pixel 19 is the last inside.
    panel->clips = {ClipRegion::of(glm::mat4(1), {10, 0}, {20, 40})};
    EXPECT_EQ(pixelAt(1, 19), white);
    EXPECT_EQ(pixelAt(-1, 0), black);
    EXPECT_EQ(pixelAt(1, 20), black);
    // This one reaches from -5 to 5, and only what lies in both is seen, which is 0 to 5.
    panel->clips.push_back(ClipRegion::of(glm::mat4(1), {0, 0}, {10, 10}));
    EXPECT_EQ(pixelAt(4, 0), white);
    EXPECT_EQ(pixelAt(5, 0), black);
    EXPECT_EQ(pixelAt(-1, 0), black);
    // The last argument fades 10 pixels inside the left and right edges and none at the top and
    // bottom. Pixel 15 has its middle at 15.5, and 0.45 * 255 is about 115.
    panel->clips = {ClipRegion::of(glm::mat4(1), {0, 0}, {40, 40}, {10, 0})};
    EXPECT_EQ(pixelAt(0, 19), white);
    EXPECT_NEAR(pixelAt(15, 0).r, 115, 3);  // 4.5 of 10 pixels from the edge
}

TEST_F(DrawingTest, CamerasSeeTheirLayersAndDrawTheirStack) {
    TestPanel* panel = addPanel({0, 0, 1, 1});
    panel->object()->layer = 5;
    // Each layer number has its bit here, and this clears the one of layer 5.
    camera->layers = ~(1 << 5);
    EXPECT_EQ(pixelAt(0, 0), black);

    auto* overlay = createObject("Overlay")->add<Camera>();
    overlay->orthographicSize = 32;
    overlay->kind = CameraKind::Overlay;
    // An overlay draws nothing until a base camera has it in its stack.
    EXPECT_EQ(pixelAt(0, 0), black);
    camera->overlays.emplace_back(overlay);
    EXPECT_EQ(pixelAt(0, 0), blue);
    camera->background = {1, 0, 0, 1};
    panel->size = {8, 8};
    EXPECT_EQ(pixelAt(20, 0), red);  // an overlay never clears
    camera->background = {0, 0, 0, 1};
    // The test leaves the entry in the base's list, which must draw nothing once its camera is
    // gone.
    overlay->object()->destroy();
    EXPECT_EQ(pixelAt(0, 0), black);
}

TEST_F(DrawingTest, ATextureShowsWhatACameraDrewIntoIt) {
    const auto texture = std::make_shared<RenderTexture>(glm::ivec2(32, 32), 0, 4);
    auto* inner = createObject("Inner")->add<Camera>();
    // 2 is the bit of layer 1, and the main camera's 1 below is that of layer 0, so the green
    // panel reaches the screen only through the texture.
    inner->layers = 2;
    inner->orthographicSize = 32;
    inner->target = texture;
    inner->background = {1, 0, 0, 1};
    TestPanel* drawn = addPanel({0, 1, 0, 1});
    drawn->object()->layer = 1;
    drawn->object()->setPosition({0, 32, 0});  // the upper half
    camera->layers = 1;
    addPanel(glm::vec4(1))->texture = texture;
    EXPECT_EQ(pixelAt(0, 20), green);
    EXPECT_EQ(pixelAt(0, -20), red);
    EXPECT_EQ(texture->capture().at(16, 4), green);

    // The inner camera has to go first, or it would fill the texture again in the next frame.
    // Resizing drops what was drawn.
    inner->object()->destroy();
    texture->resize({8, 8});
    EXPECT_EQ(pixelAt(0, 0), black);
    texture->clear({0, 0, 1, 1});
    EXPECT_EQ(pixelAt(0, 0), blue);
}

TEST_F(DrawingTest, ATextureThatNobodyDrewIntoIsEmptyAndSpoilsNothing) {
    addPanel(glm::vec4(1))->texture = std::make_shared<RenderTexture>(glm::ivec2(64, 64));
    addPanel({0, 1, 0, 1}, {.panel = true, .depth = 1})->size = {8, 8};
    EXPECT_EQ(pixelAt(0, 0), green);
    EXPECT_EQ(pixelAt(20, 0), black);
}

TEST_F(DrawingTest, PicturesStandUprightAndKeepTheirColoursAtTheEdges) {
    Image image({2, 2}, Pixel(255, 0, 0, 0));  // red, but not to be seen
    image.at(0, 0) = white;                    // top left
    auto* sprite = createObject("Sprite")->add<SpriteRenderer>();
    sprite->sprite.texture = std::make_shared<Texture>(image);
    // Two pixels at 1/16 pixel per unit make 32 units, so each pixel of the image covers 16 by 16
    // on the screen.
    sprite->pixelsPerUnit = 1.f / 16;
    EXPECT_EQ(sprite->size(), glm::vec2(32, 32));
    EXPECT_EQ(pixelAt(-12, 12), white);
    EXPECT_EQ(pixelAt(12, 12), black);
    // This lies between the middles of the white texel at -8 and the clear one at 8, about 0.72 of
    // the way to white. Blending without regard to alpha would make red exceed green.
    const Pixel between = pixelAt(-4, 8);
    EXPECT_GT(between.g, 100);
    EXPECT_EQ(between.r, between.g);  // no red shines through
    sprite->flipX = true;
    EXPECT_EQ(pixelAt(12, 12), white);
}

TEST_F(DrawingTest, EveryShaderPaints) {
    auto* renderer = createObject("Mesh")->add<MeshRenderer>();
    renderer->size = {64, 64};
    // Dissolve has to stay last, because the check after the loop changes the material that the
    // last round leaves behind.
    for (const char* name : {"Widget", "Additive", "Custom/ScreenFade2", "Custom/TextureFade",
                             "Skeleton/Outline", "Skeleton/Dissolve"}) {
        const auto material = Material::make(name);
        ASSERT_NE(material, nullptr) << name;
        const auto texture = std::make_shared<Texture>(Image({4, 4}, white));
        material->mainTexture = texture;
        material->setColour("_Color", {0, 1, 0, 1});
        material->setColour("_OutlineColor", {0, 1, 0, 1});
        material->setFloat("_OutlineWidth", 1);
        material->setKeyword("_OUTLINE_FILL_INSIDE");
        material->setTexture("_DissolveTexture", texture);
        material->setFloat("_animation", -50);
        renderer->sharedMaterials = {material};
        EXPECT_EQ(pixelAt(0, 0), green) << name;
    }
    renderer->sharedMaterials[0]->setFloat("_animation", 30);
    EXPECT_EQ(pixelAt(0, 0), black);
    EXPECT_EQ(Material::make("Unknown"), nullptr);
}

TEST_F(DrawingTest, ARendererChangesItsOwnMaterialsOnly) {
    const auto shared = std::make_shared<Material>();
    auto* first = createObject("A")->add<MeshRenderer>();
    auto* second = createObject("B")->add<MeshRenderer>();
    first->sharedMaterials = second->sharedMaterials = {shared};
    // materials() puts a copy of its own in the renderer's sharedMaterials, so the value is found
    // there, while the shared material still answers 0 for a number never set on it.
    first->materials()[0]->setFloat("_x", 1);
    first->materials()[0]->setFloat("_y", 2);
    EXPECT_EQ(shared->number("_x"), 0);
    EXPECT_EQ(first->sharedMaterials[0]->number("_x"), 1);
    EXPECT_EQ(second->sharedMaterials[0], shared);
}

TEST_F(DrawingTest, FadesLieOverEverything) {
    addPanel(glm::vec4(1));
    pixelAt(0, 0);
    const auto fade = Material::make("Custom/ScreenFade2");
    fade->setColour("_Color", {0, 0, 0, 0.5f});
    // The fade goes onto the finished frame, so the screen is captured directly: pixelAt would
    // first draw a new frame without it. Black at half strength leaves 127.5 of 255.
    paintScreen(*fade);
    EXPECT_NEAR(captureScreen().at(5, 5).r, 127, 1);
}

TEST_F(DrawingTest, AMaterialTakesOverNoValueFromTheOneBefore) {
    auto* renderer = createObject("Mesh")->add<MeshRenderer>();
    renderer->size = {64, 64};
    renderer->sharedMaterials = {Material::make("Skeleton/Outline")};
    renderer->sharedMaterials[0]->setKeyword("_OUTLINE_FILL_INSIDE");
    // Keeps hold of the material without the colour, before materials() makes the copy that gets
    // it.
    const auto bare = renderer->sharedMaterials;
    renderer->materials()[0]->setColour("_OutlineColor", {0, 1, 0, 1});
    EXPECT_EQ(pixelAt(0, 0), green);
    // The shader stays the same, so a colour left over from the last frame would show as green
    // here.
    renderer->setMaterials(bare);
    EXPECT_NE(pixelAt(0, 0), green);
}
