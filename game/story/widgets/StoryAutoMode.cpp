/*
 * Decides whether a story goes on by itself, out of the player's stored setting, pauses and the
 * skip lock. isAuto is what holds now, while Auto_cache and lock_Auto_cache keep what a pause or a
 * lock has to give back. Only Toggle writes the setting.
 */
#include "game/story/widgets/StoryAutoMode.h"

#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/cards/OptionalWidgets.h"

void StoryAutoMode::Begin() {
    SetAuto(ClientConfig::Get<bool>(ClientConfigKey::ForBool::eventmode_auto));
}

void StoryAutoMode::SetAuto(bool isOn) {
    isAuto = isOn;
    OptionalWidgets::Show(autoSymbol, isAuto);
}

void StoryAutoMode::Toggle() {
    SetAuto(!isAuto);
    SystemSFX::GetInstance().Play(isAuto ? "ui_yes" : "ui_no");
    ClientConfig::Set(ClientConfigKey::ForBool::eventmode_auto, isAuto);
}

void StoryAutoMode::Pause() {
    StartWaiting();
    // A second Pause must not store again, or it would keep the false set just below.
    if (!std::exchange(isPaused, true)) Auto_cache = isAuto;
    SetAuto(false);
}

void StoryAutoMode::Resume() {
    StartWaiting();
    if (std::exchange(isPaused, false)) SetAuto(Auto_cache);
}

// A locked part plays by itself.
void StoryAutoMode::LockSkip(bool isLocked) {
    if (std::exchange(isSkipLocked, isLocked) == isLocked) return;
    // A timer may bring the lock while a panel is open. Its closing must not switch auto mode off again.
    bool& wanted = isPaused ? Auto_cache : isAuto;
    if (isLocked) lock_Auto_cache = wanted;
    wanted = isLocked || lock_Auto_cache;
    SetAuto(isAuto);
    StartWaiting();
    for (UIButton* button : disableWhenLockSkip) OptionalWidgets::Enable(button, !isLocked);
    OptionalWidgets::Show(lockImg, isLocked);
}

void StoryAutoMode::LockForAnimation(int nodes, float duration) {
    // An animation that follows a running one keeps the earlier answer; asked now, it would find
    // the running one's own lock.
    if (spineAnimationLockCount < 0) spine_lock_cache = isSkipLocked;
    spineAnimationLockCount = nodes;
    spineAnimationLen = duration / static_cast<float>(nodes);
    LockSkip(true);
}

void StoryAutoMode::CountNode() {
    // After LockForAnimation with 3 nodes, the calls find 3, 2, 1 and 0, and the fourth lifts the
    // lock, unless skipping was locked before.
    if (spineAnimationLockCount >= 0 && spineAnimationLockCount-- == 0 && !spine_lock_cache) LockSkip(false);
}

bool StoryAutoMode::HasWaited(float readingTime) const {
    return _d > std::max(readingTime, spineAnimationLockCount >= 0 ? spineAnimationLen : 0);
}
