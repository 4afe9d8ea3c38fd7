/*
 * Lets a person try how overlapping screens open, close, hide, return and get sorted. The page
 * acts on its screens directly or through the list of open ones that UIViewFlow shares, while
 * OrdersLabel writes out the sorting numbers that result.
 */
#include <fmt/format.h>

#include "engine/base/Text.h"
#include "engine/draw/Renderer.h"
#include "engine/widgets/Panel.h"
#include "game/ui/screens/UIViewFlow.h"
#include "tests/gallery/Gallery.h"

using namespace engine;

// Shows the numbers that the panels and renderers of its screen have now.
class OrdersLabel : public Component {
  public:
    // Collects everything anew each time, so changes made earlier in the frame show at once.
    // Inactive objects are left out by getAllBelow, so a hidden screen has no lines.
    void lateFrame() override {
        std::vector<std::string> lines;
        for (const Panel* panel : screen->getAllBelow<Panel>())
            lines.push_back(fmt::format("Panel ({}, {})", panel->sortingOrder, panel->depth));
        for (const Renderer* renderer : screen->getAllBelow<Renderer>())
            lines.push_back(fmt::format("{} {}", renderer->object()->name, renderer->sortingOrder));
        object()->get<Label>()->setText(join(lines, "\n"));
    }

  private:
    Ref<Object> screen;
    FIELDS(OrdersLabel, Component, screen)
};

// Three screens that overlap, all designed with the same numbers.
class ScreensPage : public GalleryPage {
  public:
    void created() override {
        // The name is copied into the callback, which therefore doesn't need the screen when it
        // runs.
        for (const auto& screen : screens)
            screen->closeCB = [name = screen->object()->name] { Report(name + " closed"); };
    }

    void Open(int number) { screens.at(number)->object()->setActive(true); }

    void CloseTop() {
        // A negative index means that no screen is open.
        const int index = UIViewFlow::openingIndex();
        if (index >= 0) UIViewFlow::openingViewFlowList()[index].viewFlow->Close();
    }

    void CloseAll() { UIViewFlow::CloseAllUI(); }

    void HideForAWhile() {
        // Marks just the screens that are active now. The mark is what ReOpen() looks for, so a
        // screen closed earlier isn't brought back by it.
        for (const auto& screen : screens) {
            if (!screen->object()->isActive()) continue;
            screen->needReOpen = true;
            screen->TemperateClose();
        }
    }

    void ReOpen() {
        // Walks over a copy, as reopening may change the shared list during the loop.
        for (const auto& entry : std::vector(UIViewFlow::openingViewFlowList()))
            if (entry.viewFlow && entry.viewFlow->needReOpen) entry.viewFlow->ReOpen();
    }

    void LiftPlain() {
        plain->setActive(!plain->isActive());
        UIViewFlow::PutUIToTheTop(plain);
    }

  private:
    std::vector<Ref<UIViewFlow>> screens;
    Ref<Object> plain;

    FIELDS(ScreensPage, GalleryPage, screens, plain)
    ACTIONS(Open, CloseTop, CloseAll, HideForAWhile, ReOpen, LiftPlain)
};
