/*
 * Gives a set of small behaviours the input they react to: numbers, JSON data, a signal, touches
 * and a safe area. The methods push this input into the widgets, and lateFrame() shows the state
 * of the flying effect. For as long as the page lives it replaces the device's way to open an
 * address, and its destructor puts that back.
 */
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/effects/behaviours/EffectController.h"
#include "game/ui/effects/behaviours/SignalReceiverProxy.h"
#include "game/ui/effects/behaviours/TouchZoom.h"
#include "game/ui/effects/behaviours/refreshForEmoji.h"
#include "game/ui/screens/FittingToSafeArea.h"
#include "tests/gallery/Gallery.h"

using namespace engine;

// The behaviours that templates attach without code; each box is its own trigger. The page stands in for the
// browser, the notch and a second finger.
class SmallThingsPage : public GalleryPage {
  public:
    void Tell(std::string what) { Report(what); }
    // The petal itself stays as the pattern; each copy joins it under the same parent and is
    // switched on.
    void DropPetal() { copyObject(petal, petal->parent())->setActive(true); }

    void NextNumber() {
        // Text that isn't a number counts as 0. The label then goes round 135, 120, 105 and back
        // to 135, so there are small steps down and one jump up.
        const int shown = parseInt(number->text()).value_or(0);
        number->setText(std::to_string(shown > 105 ? shown - 15 : 135));
    }

    void NextData() {
        // Flips first, so the call in created() shows the data with an attack of 12.
        hasAttack = !hasAttack;
        data->SetSource(hasAttack ? R"({"atk": 12, "def": 8, "hp": 90})"
                                  : R"({"atk": 0, "def": 15, "hp": 90})");
    }

    void Signal() {
        // A new signal that shares just the name with the one in the receiver's first reaction, so
        // the two can be matched by name but not by identity. The receiver must have at least one
        // reaction, as front() needs one.
        auto twin = std::make_shared<engine::Signal>();
        twin->name = proxy->object()->get<SignalReceiver>()->reactions.front().signal->name;
        proxy->onNotice(twin);
    }

    void Redraw() {
        refreshForEmoji::Refresh();
        Report("drawn anew");
    }

    void AddNotch() {
        // Sets the flag and reads its old value in one step, so a second press does nothing.
        if (std::exchange(hasNotch, true)) return;
        const glm::vec2 screen = device().screenSize;
        // Keeps a twentieth of the width free on either side: a screen 1000 wide gets 50 and 950.
        device().setSafeArea({screen.x / 20, 0, screen.x * 19 / 20, screen.y});
        fitting->setEnabled(true);
    }

    void Pinch() {
        const float spread = zoom->object()->localScale().x < zoom->maxScale ? 200 : -400;
        // The first call sets the fingers down at 0 and 500. The second moves one of them, so the
        // gap grows from 500 to 700, or shrinks to 100 once the largest scale is reached.
        zoom->ProcessZoom({}, {.position = {500, 0}});
        zoom->ProcessZoom({.phase = TouchPhase::Stationary},
                          {.phase = TouchPhase::Moved, .position = {500 + spread, 0}});
    }

    void created() override {
        emoji->uIRoot = UIRoot::of(object());
        browser =
            std::exchange(device().services.openAddress, [](const std::string& address) { Report(address); });
        NextData();
    }

    void lateFrame() override {
        effect->object()->get<Label>()->setText(effect->isHit ? "Struck!" : "Flying");
    }

    ~SmallThingsPage() override {
        // Undoes just what was done: browser is empty until created() has run.
        if (browser) device().services.openAddress = *browser;
        if (hasNotch) device().setSafeArea({});
    }

  private:
    Ref<Object> petal;
    Ref<EffectController> effect;
    Ref<Label> number;
    Ref<DataSource> data;
    Ref<SignalReceiverProxy> proxy;
    Ref<refreshForEmoji> emoji;
    Ref<FittingToSafeArea> fitting;
    Ref<TouchZoom> zoom;
    bool hasAttack = false, hasNotch = false;
    std::optional<std::function<void(const std::string&)>> browser;  // the device's own

    FIELDS(SmallThingsPage, GalleryPage, petal, effect, number, data, proxy, emoji, fitting, zoom)
    ACTIONS(Tell, DropPetal, NextNumber, NextData, Signal, Redraw, AddNotch, Pinch)
};
