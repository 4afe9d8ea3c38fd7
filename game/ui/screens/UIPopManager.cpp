/*
 * Queues pop-ups and shows them one after another. EnqueueData only stores an entry; TriggerPOPUI
 * takes the next one out, makes it currentPOPUI and hands it on to Show, which waits a frame and
 * then runs the entry's own steps. A refused entry leads back to TriggerPOPUI, so the queue moves
 * on until one is shown or none can be taken. When nothing is left, the lobby is told once, if
 * entries were added since the last time.
 */
#include "game/ui/screens/UIPopManager.h"

#include <algorithm>

#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/UILoading.h"

using namespace engine;

namespace {

std::unique_ptr<UIPopManager>& instance() {
    return Runtime::current().part<std::unique_ptr<UIPopManager>>();
}

template <class T>
const T* Param(const PopUIData::Params& params, const std::string& name) {
    const auto found = params.find(name);
    return found == params.end() ? nullptr : std::any_cast<T>(&found->second);
}

bool Refuse(const char* why) {
    logWarning(why);
    return false;
}

// A step that is left out counts as passed. The first refusal ends the run, and obj is set only
// after the last step.
bool OpenPopUp(PopUIData& data) {
    Object* screen = nullptr;
    if (data.checkFunc && !data.checkFunc(data.paramDatas))
        return Refuse("[POPUP Manager]: checkFunction is not valid");
    if (data.createUIFunc && !data.createUIFunc(data.paramDatas, screen))
        return Refuse("[POPUP Manager]: createUIFunc is not valid");
    if (data.setupFunc && !data.setupFunc(data.paramDatas, screen))
        return Refuse("[POPUP Manager]: Setup is failed");
    data.obj = screen;
    return true;
}

}  // namespace

std::optional<std::string> PopUIData::key() const {
    if (const auto* text = Param<std::string>(paramDatas, "key")) return *text;
    // A literal put into std::any is kept as const char*, which a cast to std::string would not
    // find.
    if (const auto* literal = Param<const char*>(paramDatas, "key")) return *literal;
    return std::nullopt;
}

bool PopUIData::isSuper() const {
    const bool* flag = Param<bool>(paramDatas, "isSuper");
    return flag && *flag;
}

UIPopManager* UIPopManager::GetInstance() {
    if (!instance()) instance() = std::make_unique<UIPopManager>();
    return instance().get();
}

void UIPopManager::ClearInstance() {
    instance() = nullptr;
}

void UIPopManager::Setup() {
    ClearPopup();
    UnlockPopup();
}

void UIPopManager::ClearPopup() {
    popupList.clear();
    currentPOPUI = nullptr;
}

void UIPopManager::EnqueueData(PopUIData data) {
    const auto key = data.key();
    logInfo("EnqueueData: " + key.value_or(""));
    // Entries without a key are never taken for duplicates. The one on show has left the list, so
    // its key can be queued again.
    if (key && std::ranges::count(popupList, key, &PopUIData::key) > 0) return;
    popupList.push_back(std::make_shared<PopUIData>(std::move(data)));
    checkWhenQueueClear = true;
}

bool UIPopManager::HasSuperPOPUP() const {
    return std::ranges::any_of(popupList, &PopUIData::isSuper);
}

UIPopManager::Entry UIPopManager::DequeueData() {
    // With the lock on, a super entry overtakes the others: from a, b, c with only c super, c is
    // taken while a and b stay.
    const auto next = isLock ? std::ranges::find_if(popupList, &PopUIData::isSuper) : popupList.begin();
    if (next == popupList.end()) return nullptr;
    Entry entry = *next;
    popupList.erase(next);
    return entry;
}

void UIPopManager::TriggerPOPUI(const std::string& key) {
    if (!key.empty()) {
        // A late report from a pop-up other than the current one must not clear it or pull the
        // next one forward.
        if (IsPopping() && currentPOPUI->key() != key) return;
        currentPOPUI = nullptr;
    }
    // Leaving here keeps checkWhenQueueClear set, so the lobby's call is not spent while ordinary
    // entries wait behind the lock.
    if (isLock && !HasSuperPOPUP()) return;

    currentPOPUI = DequeueData();
    if (currentPOPUI) {
        logInfo("HandlePOPUI: " + currentPOPUI->key().value_or(""));
        HandlePOPUI(currentPOPUI);
    } else if (std::exchange(checkWhenQueueClear, false) && uiHooks.lobby.IsInLobby()) {
        uiHooks.lobby.MustTriggerAfterEveryGetUserData();
    }
}

void UIPopManager::HandlePOPUI(Entry data) {
    if (data) CoRoutineHub::GetInstance()->start(Show(std::move(data)));
}

// It ends by itself if the queue is dropped during its wait.
Routine<> UIPopManager::Show(Entry data) {
    const Ref<UIPopManager> self = this;
    const bool wasInLobby = uiHooks.lobby.IsInLobby();
    Hold loading = UILoading::Open();
    co_await nextFrame();

    bool isShown = false;
    // Only a start in the lobby counts here; an entry begun elsewhere is opened wherever the
    // player is now.
    const bool hasLeft = wasInLobby && !uiHooks.lobby.IsInLobby();
    if (!hasLeft) guarded([] { return std::string("pop-up queue"); }, [&] { isShown = OpenPopUp(*data); });
    loading = nullptr;
    if (isShown || !self) co_return;
    if (currentPOPUI == data) currentPOPUI = nullptr;
    if (!hasLeft) TriggerPOPUI();
}
