/*
 * Plays the game's tweens side by side and makes their values visible. A tween that just holds a
 * value is passed to one of the methods here, which writes it to the label or widget on the
 * tween's own object.
 */
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/Picture.h"
#include "game/ui/effects/tweens/ValueTweens.h"
#include "tests/gallery/Gallery.h"

// One box for each of the game's tweens. Those that only hold a value send it here.
class TweensPage : public GalleryPage {
  public:
    void PlayAll() {
        // Reaches active tweens alone, as getAllBelow leaves out inactive objects.
        for (engine::Tween* tween : object()->getAllBelow<engine::Tween>()) tween->restart();
    }

    void Ring() { Report("the timer has rung"); }
    void Paint(TweenColorValue* tween) {
        tween->object()->get<engine::Widget>()->setColour(tween->CurrentValue());
    }
    void WriteFloat(TweenFloatValue* tween) {
        // Two decimals, so 1.5 is written as 1.50.
        Write(*tween, engine::compose("{0:0.00}", tween->CurrentValue()));
    }
    // Plain methods around one template, so that each size of vector has a name that ACTIONS can
    // list.
    void Write2(TweenVector2* tween) { WriteParts(*tween); }
    void Write3(TweenVector3* tween) { WriteParts(*tween); }
    void Write4(TweenVector4* tween) { WriteParts(*tween); }

    void created() override {
        // The camera draws into the same texture that the picture shows. It has twice the
        // picture's size each way, so a view of 200 by 100 gets 400 by 200 pixels.
        studio->target = std::make_shared<engine::RenderTexture>(view->size() * 2);
        view->setTexture(studio->target);
    }

  private:
    static void Write(const engine::Tween& tween, const std::string& text) {
        tween.object()->get<engine::Label>()->setText(text);
    }

    template <class Vector>
    static void WriteParts(const ValueTween<Vector>& tween) {
        std::vector<std::string> parts;
        // The vector type tells its own number of parts, so one loop serves two, three and four of
        // them.
        for (int i = 0; i < Vector::length(); ++i)
            parts.push_back(engine::compose("{0:0}", tween.CurrentValue()[i]));
        Write(tween, engine::join(parts, ", "));
    }

    engine::Ref<engine::Picture> view;
    engine::Ref<engine::Camera> studio;

    FIELDS(TweensPage, GalleryPage, view, studio)
    ACTIONS(PlayAll, Ring, Paint, WriteFloat, Write2, Write3, Write4)
};
