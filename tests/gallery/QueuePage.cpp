/*
 * Feeds the shared pop-up queue and lets the user trigger, lock and watch it. An entry carries a
 * function that shows the page's single pop-up object when its turn comes; closing that object
 * triggers the queue again with the key just shown. The overlays work apart from this, through
 * holds that the page collects. The waiting entries are drawn anew in each late frame from the
 * queue itself.
 */
#include <map>

#include "engine/widgets/Sprite.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopManager.h"
#include "tests/gallery/Gallery.h"

namespace {

struct News {
    const char* icon;
    const char* text;
};

const std::map<std::string, News> NEWS{{"A", {"medal", "You have reached level 12!"}},
                                       {"B", {"chest", "An expedition has come home."}},
                                       {"C", {"present", "The festival brings you a gift."}}};

}  // namespace

// The queue of pop-ups, and both kinds of overlay.
class QueuePage : public GalleryPage {
  public:
    void Enqueue(std::string key, bool isSuper) {
        // The queue is shared and may still have the entry when the page is gone. The Ref is empty
        // then, and the function returns false instead of using a destroyed page.
        auto show = [self = engine::Ref<QueuePage>(this), key](PopUIData::Params&, engine::Object*& screen) {
            if (!self) return false;
            screen = self->popUp;
            self->Show(key);
            return true;
        };
        queue().EnqueueData({.paramDatas = {{"key", key}, {"isSuper", isSuper}}, .createUIFunc = show});
    }

    void Trigger() { queue().TriggerPOPUI(); }
    void SwitchLock() { queue().IsLocked() ? queue().UnlockPopup() : queue().LockPopup(); }

    void ReportClosed() {
        popUp->setActive(false);
        // The key is cleared before the call, since the trigger may show the next entry at once
        // and set shownKey anew. Clearing it afterwards would lose that key. With no key left, a
        // second close triggers nothing.
        if (!shownKey.empty()) queue().TriggerPOPUI(std::exchange(shownKey, ""));
    }

    void OpenOverlay(int ver) {
        // Allows at most two holds for each kind of overlay, counting also those taken elsewhere.
        if (UILoading::Counter(ver) < 2) holds.push_back(UILoading::Open(ver));
    }
    void LetGo() {
        // The latest hold goes first, whichever kind of overlay it belongs to.
        if (!holds.empty()) holds.pop_back();
    }

    // Without this the overlays could outlast the visit and go on blocking the menu.
    void disabled() override { holds.clear(); }

    void lateFrame() override {
        lock->setActive(queue().IsLocked());
        const auto& waiting = queue().Queued();
        // Places without an entry get null and are blanked: with two waiting, the third place and
        // those after it are empty. Entries beyond the last place are not shown.
        for (size_t i = 0; i < places.size(); ++i)
            ShowWaiting(*places[i], i < waiting.size() ? waiting[i].get() : nullptr);
    }

  private:
    static UIPopManager& queue() { return *UIPopManager::GetInstance(); }

    void Show(const std::string& key) {
        popUp->setActive(true);
        popUpText->setText("Pop-up " + key);
        // The lookup throws for an unknown key, so what is enqueued must be "A", "B" or "C".
        popUpIcon->setSpriteName(NEWS.at(key).icon);
        popUpNote->setText(NEWS.at(key).text);
        shownKey = key;
        Report(key + " shown");
    }

    static void ShowWaiting(engine::Object& place, const PopUIData* entry) {
        // The parts are switched and not the place itself, which stays active while empty.
        for (engine::Object* part : place.children()) part->setActive(entry != nullptr);
        if (!entry) return;
        const std::string key = entry->key().value();
        place.child("Icon")->get<engine::Sprite>()->setSpriteName(NEWS.at(key).icon);
        place.child("Name")->get<engine::Label>()->setText(entry->isSuper() ? "Super " + key : key);
    }

    engine::Ref<engine::Object> popUp, lock;
    engine::Ref<engine::Label> popUpText, popUpNote;
    engine::Ref<engine::Sprite> popUpIcon;
    std::vector<engine::Ref<engine::Object>> places;  // of those that wait
    std::string shownKey;
    std::vector<Hold> holds;

    FIELDS(QueuePage, GalleryPage, popUp, popUpText, popUpIcon, popUpNote, lock, places)
    ACTIONS(Enqueue, Trigger, SwitchLock, ReportClosed, OpenOverlay, LetGo)
};
