#pragma once

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

// A pop-up that waits for its turn. Each step may be left out, and may refuse by answering false.
struct PopUIData {
    // "key" (a text) names the entry, "isSuper" (true) lets it pass the lock; the rest is the caller's.
    using Params = std::map<std::string, std::any>;
    using CheckFunc = std::function<bool(Params&)>;                       // is it still wanted?
    using CreateUIFunc = std::function<bool(Params&, engine::Object*&)>;  // opens its screen
    using SetupFunc = std::function<bool(Params&, engine::Object*)>;      // fills it

    Params paramDatas;
    CheckFunc checkFunc = {};
    CreateUIFunc createUIFunc = {};
    SetupFunc setupFunc = {};
    engine::Ref<engine::Object> obj = {};  // once it is shown

    std::optional<std::string> key() const;
    bool isSuper() const;
};

// Shows the pop-ups that the lobby raises by itself one at a time. Each of them must report its key to
// TriggerPOPUI on every way out, or the queue stands still.
class UIPopManager : public engine::Referable {
  public:
    using Entry = std::shared_ptr<PopUIData>;

    static UIPopManager* GetInstance();
    static void ClearInstance();

    void Setup();       // empty and unlocked
    void ClearPopup();  // empty

    void EnqueueData(PopUIData data);  // shows nothing yet; dropped if its key is queued already
    Entry DequeueData();
    // The pop-up with this key has closed: shows the next. Without a key it does so even over another one.
    void TriggerPOPUI(const std::string& key = "");
    void HandlePOPUI(Entry data);
    void ExitPopUP() { currentPOPUI = nullptr; }  // without showing the next

    bool IsPopping() const { return currentPOPUI && currentPOPUI->key(); }
    std::optional<std::string> CurrentKey() const {
        return currentPOPUI ? currentPOPUI->key() : std::nullopt;
    }
    bool HasSuperPOPUP() const;
    const std::vector<Entry>& Queued() const { return popupList; }

    // While it is locked only super entries are shown.
    void LockPopup() { isLock = true; }
    void UnlockPopup() { isLock = false; }
    bool IsLocked() const { return isLock; }

  private:
    engine::Routine<> Show(Entry data);

    std::vector<Entry> popupList;
    Entry currentPOPUI;
    bool isLock = false;
    bool checkWhenQueueClear = false;  // the lobby's duties are due once the queue has run empty
};
