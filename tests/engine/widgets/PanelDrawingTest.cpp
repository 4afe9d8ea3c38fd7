/*
 * Draws panels into an off-screen image and reads single pixels back. Tests put a green square
 * somewhere, change its parent, material, mask or bundle, and then look at the green channel,
 * where 255 means fully drawn and 0 means nothing there. Reading a pixel steps the runtime first,
 * so a change made just before it is already in the picture.
 */
#include "engine/widgets/Panel.h"

#include "engine/assets/Bundle.h"
#include "engine/base/Files.h"
#include "engine/widgets/Picture.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/draw/OffScreen.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {
namespace {

const Pixel white(255), green(0, 255, 0, 255);

// What panels really bring onto the screen.
class PanelDrawingTest : public WidgetTest {
  public:
    PanelDrawingTest() { drawOffScreen({1280, 1280}); }

    // A green square of 100 in the middle.
    Picture* square(Object* parent) {
        auto* picture = make<Picture>("Square", {0, 0}, parent);
        picture->setTexture(std::make_shared<Texture>(Image({2, 2}, green)));
        return picture;
    }

    int greenAt(glm::vec2 units) {
        steps(1);
        // Units count upwards but the rows of the captured image count downwards, hence the turned
        // sign of y.
        const glm::ivec2 at = pixel({units.x, -units.y});
        return captureScreen().at(at.x, at.y).g;
    }
};

TEST_F(PanelDrawingTest, AWidgetFadesWithItsNewParent) {
    auto* faint = make<Widget>("Faint");
    faint->setAlpha(0.2f);
    Picture* picture = square(faint->object());
    // An alpha of 0.2 over a background without green leaves 0.2 * 255 = 51.
    EXPECT_EQ(greenAt({0, 0}), 51);
    picture->object()->setParent(root->object());
    EXPECT_EQ(greenAt({0, 0}), 255);
}

TEST_F(PanelDrawingTest, AWidgetThatChangesItsPanelLeavesTheOldOne) {
    Panel* panels[] = {make<Panel>("A"), make<Panel>("B")};
    // Goes from A to B and then from B to A, so that the result can't hang on which panel was made
    // first.
    for (int from : {0, 1}) {
        Picture* picture = square(panels[from]->object());
        steps(1);
        picture->object()->setParent(panels[1 - from]->object());
        // The new panel collects the square before the next step, so the old one has to let go of
        // a widget that already belongs elsewhere.
        panels[1 - from]->rebuild();
        steps(1);
        EXPECT_THAT(panels[from]->widgets(), IsEmpty());
        EXPECT_THAT(panels[1 - from]->widgets(), ElementsAre(picture));
        picture->object()->destroy();
    }
}

TEST_F(PanelDrawingTest, AChangedMaterialShowsAtOnce) {
    Picture* picture = square(root->object());
    picture->setMaterial(std::make_shared<Material>());
    // This draws the material once, so the colour set below changes one that is already in use.
    EXPECT_EQ(greenAt({0, 0}), 255);
    picture->material()->setColour("_Color", {1, 0.2f, 1, 1});
    EXPECT_EQ(greenAt({0, 0}), 51);
}

TEST_F(PanelDrawingTest, AMaskIsStretchedOverTheViewOfItsOwnPanel) {
    auto* outer = make<Panel>("Outer");
    auto* inner = make<Panel>("Inner", {150, 0}, outer->object());
    outer->clips = inner->clips = true;
    inner->clipSize = {100, 100};
    // The inner view reaches from x = 100 to 200 and the square fills it. The white texel covers
    // 100 to 150 and the empty one 150 to 200, so 110 is drawn and 190 is not.
    Image leftHalf({2, 1}, Pixel(0));
    leftHalf.at(0, 0) = white;
    const auto mask = std::make_shared<Texture>(leftHalf);
    square(inner->object())->onRender = [=](Material& material) { material.setTexture("_SubClipTex", mask); };
    EXPECT_EQ(greenAt({190, 0}), 0);  // in the very first frame too
    EXPECT_EQ(greenAt({110, 0}), 255);
}

TEST_F(PanelDrawingTest, APictureOutlastsItsBundle) {
    const TemporaryFolder folder;
    writeFile(folder.path / "leaf.png", writePng(Image({2, 2}, green)));
    const auto bundle = Bundle::open("plants", folder.path);
    make<Picture>("Leaf")->setTexture(bundle->get<Texture>("leaf"));
    // Nothing has been drawn yet, so the first frame already has to do with a texture whose bundle
    // is gone.
    bundle->unload();
    EXPECT_EQ(greenAt({0, 0}), 255);
    EXPECT_EQ(bundle->get<Texture>("leaf"), nullptr);
}

}  // namespace
}  // namespace engine
