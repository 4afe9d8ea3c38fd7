#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/foundation/Hold.h"

class AndroidBackComponent;

// Gives the back key to what is drawn on top, or else asks whether to quit. There is one for the whole run.
class AndroidBackManager : public engine::Component {
  public:
    inline static engine::Ref<AndroidBackManager> ins;
    static AndroidBackManager& GetInstance();

    void Push(AndroidBackComponent* component);
    void Pop(AndroidBackComponent* component = nullptr);  // none: the one on top
    bool HasList() const { return !list.empty(); }
    void ResortList();  // runs at every push, but not when panels change their order
    void ApplyAndroidBack();

    [[nodiscard]] static Hold HoldLock();  // the key does nothing while it is kept
    void LockBack() { ++islock; }
    void unlockBack() { islock = std::max(islock - 1, 0); }
    bool CanExcuateManager() const;

    void created() override;
    void frame() override;

  private:
    int islock = 0;
    std::vector<engine::Ref<AndroidBackComponent>> list;  // the last one is on top

    FIELDS(AndroidBackManager, engine::Component)
};
