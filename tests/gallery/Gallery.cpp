/*
 * Runs the gallery scene: it builds the menu, opens and closes pages, and takes the lobby's place
 * by putting its own functions into the global uiHooks. These open screens, judge clicks, note
 * sounds and count the locks of the back key, and the destructor puts the former hooks back. Pages
 * are destroyed on the way back to the menu, whereas screens opened through the hook are kept for
 * the next time. The status line is written anew in each late frame from what the hooks and
 * callbacks have left behind.
 */
#include "tests/gallery/Gallery.h"

#include <fmt/format.h>

#include "engine/base/Text.h"
#include "game/assets/FileManager.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/ui/screens/ClickGate.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopManager.h"
#include "game/ui/screens/UIPopUpDoubleInput.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/ui/screens/UIPopUpOptions.h"
#include "game/ui/screens/UIViewFlow.h"

using namespace engine;

namespace {

const std::string BUNDLE = "gallery";

// Only the blanks go, the case stays: "Long list" becomes "Longlist", and its opened object is
// named "LonglistPage".
std::string AssetOf(const std::string& pageName) {
    return replaceAll(pageName, " ", "");
}

}  // namespace

// Writes the name of a button on it, so that a person and a test call it the same.
class GalleryKey : public Component {
  public:
    void created() override { object()->getBelow<Label>(true)->setText(object()->name); }
    FIELDS(GalleryKey, Component)
};

void GalleryPage::Report(const std::string& callback) {
    // A callback that comes when there is no gallery is dropped.
    if (Gallery::ins) Gallery::ins->lastCallback = callback;
}

Gallery::~Gallery() {
    // Without a call of created() there is no copy, and the hooks stay as they are.
    if (hooksBefore) uiHooks = *hooksBefore;
}

void Gallery::created() {
    // The hooks reach the gallery through ins, so it is set before they are installed.
    ins = this;
    FillHooks();
    FillMenu();
    UIPopUp_::InitUIPopUp(screens);
    UIPopUpInput::InitUIPopUp(screens);
    UIPopUpDoubleInput::InitUIPopUp(screens);
    UIPopUpOptions::InitUIPopUp(screens);
    UIPopUpNoReply::InitUIPopUp(screens);
}

void Gallery::FillHooks() {
    // The copy holds the whole struct and is taken before the first change. Restoring it therefore
    // also undoes what pages such as PlayerPage replace later.
    hooksBefore = std::make_unique<UIHooks>(uiHooks);
    uiHooks.lobby.IsInLobby = [] { return ins != nullptr; };
    uiHooks.lobby.OpenUI = [](const std::string& bundle, const std::string& asset, bool active, bool) {
        return ins->OpenScreen(bundle, asset, active);
    };
    uiHooks.lobby.MustTriggerAfterEveryGetUserData = [] { ins->lastCallback = "the lobby's duties"; };
    uiHooks.clickGate = [](Component& widget, const std::string& id) { return ins->PassesGate(widget, id); };
    // The capture takes the former function before the assignment happens, so the call is passed
    // on to that one and not back to this lambda.
    uiHooks.PlaySound = [play = uiHooks.PlaySound](const std::string& name) {
        ins->lastSound = name;
        play(name);
    };
    // The hold shares ownership of the counter and can thus lower it even after the gallery is
    // gone. It also keeps the former hook's lock for as long as it lives itself.
    uiHooks.LockBack = [lockBack = uiHooks.LockBack, locks = locks] {
        ++*locks;
        return MakeHold([locks, lock = lockBack()] { --*locks; });
    };
}

void Gallery::FillMenu() {
    for (const std::string name : PAGES) {
        Object* key = copyObject(menuKey, menu);
        key->name = name;
        key->setActive(true);
        key->get<UIButton>()->clicked += {this, [this, name] { Open(name); }};
    }
}

void Gallery::Open(const std::string& pageName) {
    Object* opened = FileManager::OpenUI(BUNDLE, AssetOf(pageName), pages, false);
    // If the page cannot be opened, the menu stays up and nothing else changes.
    if (!opened) return;
    opened->name = AssetOf(pageName) + "Page";
    page = opened->get<GalleryPage>();
    menu->setActive(false);
    backKey->setActive(true);
    title->setText(pageName);
    opened->setActive(true);
}

void Gallery::Back() {
    // The view flow, the pop-up queue and the awaited event outlive a page, so they are reset here
    // and do not carry over to the next one.
    UIViewFlow::ClearViewFlow();
    UIPopManager::GetInstance()->Setup();
    awaitedEvent.clear();
    for (Object* opened : pages->children()) opened->destroy();
    menu->setActive(true);
    backKey->setActive(false);
    title->setText("Gallery");
}

// Like the lobby it keeps one object of each screen.
Object* Gallery::OpenScreen(const std::string& bundle, const std::string& asset, bool active) {
    // The key serves as the object's name, by which the next call finds the screen again: "a/b"
    // and "C" give "a_b_C".
    const std::string key = replaceAll(bundle, "/", "_") + "_" + asset;
    Object* screen = screens->child(key);
    if (!screen) screen = FileManager::OpenUI(bundle, asset, screens, false);
    if (!screen) return nullptr;
    screen->name = key;
    if (auto* view = screen->get<UIViewFlow>()) {
        // A screen with a view flow is told through FirstSetting whether to be active, and its
        // preparation runs as a coroutine. The others are just switched.
        view->FirstSetting(active);
        view->FadeOutFinished();
        CoRoutineHub::GetInstance()->start(view->PrepareState());
    } else {
        screen->setActive(active);
    }
    return screen;
}

bool Gallery::PassesGate(Component& widget, const std::string& id) {
    // Clicks are judged only while an event is awaited, and only below pages. The rest pass and
    // leave lastCallback untouched.
    if (awaitedEvent.empty() || !widget.object()->isBelow(pages)) return true;
    const bool passes = IsAwaitedClick(awaitedEvent, widget, id);
    lastCallback = (passes ? "tutorial got " : "tutorial waits for ") + awaitedEvent;
    return passes;
}

void Gallery::lateFrame() {
    status->setText(
        fmt::format("Stack ({}): {}\nHolds: {} + {}   Back-key locks: {}   Sound: {}\nCallback: {}",
                    UIViewFlow::openingIndex(), UIViewFlow::ShowInfoList(), UILoading::Counter(0),
                    UILoading::Counter(1), *locks, lastSound, lastCallback));
}
