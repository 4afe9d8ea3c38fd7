#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopManager.h"
#include "tests/gallery/Gallery.h"

// The queue of pop-ups, and both kinds of overlay.
class QueuePage : public GalleryPage {
  public:
    void Enqueue(std::string key, bool isSuper) {
        auto show = [self = engine::Ref<QueuePage>(this), key](PopUIData::Params&, engine::Object*& screen) {
            if (!self) return false;
            screen = self->popUp;
            screen->setActive(true);
            self->popUpText->setText("Pop-up " + key);
            self->shownKey = key;
            Report(key + " shown");
            return true;
        };
        queue().EnqueueData({.paramDatas = {{"key", key}, {"isSuper", isSuper}}, .createUIFunc = show});
    }

    void Trigger() { queue().TriggerPOPUI(); }
    void SwitchLock() { queue().IsLocked() ? queue().UnlockPopup() : queue().LockPopup(); }

    void ReportClosed() {
        popUp->setActive(false);
        if (!shownKey.empty()) queue().TriggerPOPUI(std::exchange(shownKey, ""));
    }

    void OpenOverlay(int ver) {
        if (UILoading::Counter(ver) < 2) holds.push_back(UILoading::Open(ver));
    }
    void LetGo() {
        if (!holds.empty()) holds.pop_back();
    }

    void disabled() override { holds.clear(); }

    void lateFrame() override {
        std::string text = queue().IsLocked() ? "Locked. Waiting:" : "Waiting:";
        for (const auto& entry : queue().Queued()) text += " " + entry->key().value();
        waiting->setText(text);
    }

  private:
    static UIPopManager& queue() { return *UIPopManager::GetInstance(); }

    engine::Ref<engine::Object> popUp;
    engine::Ref<engine::Label> popUpText, waiting;
    std::string shownKey;
    std::vector<Hold> holds;

    FIELDS(QueuePage, GalleryPage, popUp, popUpText, waiting)
    ACTIONS(Enqueue, Trigger, SwitchLock, ReportClosed, OpenOverlay, LetGo)
};
