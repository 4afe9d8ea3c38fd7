/*
 * Shows widgets that pick one of several things: a dropdown, a carousel, a check box and two rows
 * of days that centre on a tile. They are wired up in created and started, and each choice ends in
 * a Report that names what was picked. Gestures arrive as actions and are written to one label,
 * where Feel starts a count anew and Repeat carries it on.
 */
#include "game/ui/lists/CheckBox.h"
#include "game/ui/lists/UICenterOn.h"
#include "game/ui/lists/UIDropdown.h"
#include "game/ui/lists/UIFocusOnChild.h"
#include "tests/gallery/Gallery.h"

// The widgets by which the player picks one of several things.
class ChoosersPage : public GalleryPage {
  public:
    // Sets shared state of the gallery, so destroyed has to clear it again.
    void AwaitNext(bool waits) { Gallery::ins->awaitedEvent = waits ? "Next" : ""; }

    void Feel(std::string gesture) {
        repeats = 0;
        felt->setText(gesture);
        Report(gesture);
    }
    // Counts before it writes, so the first repeat after a gesture reads "Held × 1".
    void Repeat() { felt->setText("Held × " + std::to_string(++repeats)); }
    void OnSlideLeft() { Feel("Swipe left"); }
    void OnSlideRight() { Feel("Swipe right"); }

    void created() override {
        FillDays(*centring);
        FillDays(*focus);
        focus->panelCenter = object()->child("Focus mark")->position();
        checkBox->clkCB = [](bool isOn) { Report(isOn ? "ticked" : "not ticked"); };
        // The carousel counts its pages from 0; the report counts from 1.
        carousel->SetMoveCallback([](int page) { Report("page " + std::to_string(page + 1)); }, nullptr);
    }

    void started() override {
        carousel->UpdateLastNextBtn();
        std::vector<UIDropdownItem::Data> entries;
        // The name is a copy that the callback captures by value, so it remains valid when the
        // loop is over.
        for (const std::string name :
             {"Harbour Isle", "Windmill Rise", "Orchard Steps", "Ember Peak", "Mirror Lake", "Frost Hollow",
              "Whale Road", "Thunder Gate", "Starlit Crown"})
            entries.push_back({name, {}, [name](const std::any&) { Report(name); }});
        dropdown->Setup(std::move(entries), 0);
    }

    void destroyed() override {
        // The gallery may be gone before its page; then there is nothing left to clear.
        if (Gallery::ins) AwaitNext(false);
    }

  private:
    static void FillDays(UICentring& days) {
        for (int day = 1; day <= 9; ++day) {
            // Copies the tile "Day" into the same parent. The copy is renamed at once, because the
            // next pass looks for "Day" again, and it is switched on last, when its text is set.
            engine::Object* tile = engine::copyObject(days.object()->child("Day"), days.object());
            tile->name = "Day " + std::to_string(day);
            tile->getBelow<engine::Label>(true)->setText(tile->name);
            tile->setActive(true);
        }
        // Reports by object name, which is why the name and the label are given the same text.
        days.onCenter = [](engine::Object* tile) { Report(tile->name); };
    }

    engine::Ref<UIDropdown> dropdown;
    engine::Ref<UICenterOn> carousel;
    engine::Ref<CheckBox> checkBox;
    engine::Ref<UICentring> centring;
    engine::Ref<UIFocusOnChild> focus;
    engine::Ref<engine::Label> felt;
    int repeats = 0;

    FIELDS(ChoosersPage, GalleryPage, dropdown, carousel, checkBox, centring, focus, felt)
    ACTIONS(AwaitNext, Feel, Repeat, OnSlideLeft, OnSlideRight)
};
