// The gallery shows every widget of the game at work, one page for each family: tools/gallery.cpp opens it in
// a window, GalleryTest presses all its buttons.
//
// A page is the template world/bundles/gallery/<name without blanks>.template. It begins with
// "use": "gallery/Page" and puts a subclass of GalleryPage, from a source file of its own, on its root; the
// menu offers those in PAGES. Its buttons use "gallery/Key" and show the name of their object.
#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/ui/UIHooks.h"

// Base of the code behind a page. Each visit gets a new copy of the page.
class GalleryPage : public engine::Component {
  public:
    virtual bool IsBusy() const { return false; }     // the test waits before it presses the next button
    virtual std::string Fault() const { return ""; }  // asked after each press, as for a row too many

  protected:
    static void Report(const std::string& callback);  // on the status line

  private:
    FIELDS(GalleryPage, Component)
};

// The scene's menu and status line. It stands in for the lobby while it lives.
class Gallery : public engine::Component {
  public:
    static constexpr std::array PAGES{"Screens", "Dialogs",  "Queue",      "Lists",        "Long list",
                                      "Cards",   "Choosers", "Items",      "Values",       "Time",
                                      "Tweens",  "Figures",  "Characters", "Small things", "Assets"};
    inline static engine::Ref<Gallery> ins;

    ~Gallery() override;

    void Open(const std::string& pageName);
    void Back();
    GalleryPage* Page() const { return page; }
    int BackKeyLocks() const { return *locks; }

    std::string lastCallback, lastSound;
    std::string awaitedEvent;  // while it is set, clicks on the page are judged as by the tutorial

    void created() override;
    void lateFrame() override;

  private:
    void FillHooks();
    void FillMenu();
    bool PassesGate(engine::Component& widget, const std::string& id);
    engine::Object* OpenScreen(const std::string& bundle, const std::string& asset, bool active);

    engine::Ref<engine::Object> menu, menuKey, backKey, pages, screens;
    engine::Ref<engine::Label> title, status;
    engine::Ref<GalleryPage> page;
    std::shared_ptr<int> locks = std::make_shared<int>();
    std::unique_ptr<UIHooks> hooksBefore;

    FIELDS(Gallery, Component, menu, menuKey, backKey, pages, screens, title, status)
    ACTIONS(Back)
};
