/*
 * Plays a tutorial script. Load or ShowCustomEvent sets the script and starts Show, which fades
 * the step in and calls Read after a short lock. Read goes through lines and commands until
 * something has to wait; Next, NextTo or the awaited event then moves on. At the end of the script
 * Close fades the step out and switches it off.
 */
#include "game/lobby/tutorial/TutorialStep.h"

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Panel.h"
#include "game/assets/FileManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/RegText.h"
#include "game/shell/sound/CVManager.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr double STEP_FADE_IN = 1.45, STEP_LOCK = 0.45, STEP_FADE_OUT = 0.45;

void PlaySoundsOf(const TutorialNode& node) {
    if (!node.music.empty()) MusicManager::play(node.music, 1, 1);
    if (!node.sound.empty()) SystemSFX::GetInstance().Play(node.sound);
    if (!node.cv.empty()) CVManager::GetManager().PlayVoice_canbeCovered(FileManager::LoadVoice(node.cv));
}

// Tells whether it has been called at the player's present main quest before.
bool HasSpokenAtThisQuest() {
    constexpr auto LAST_QUEST = "tutorial_lastQuest";
    const LobbyMode* lobby = LobbyMode::instance();
    const int quest = lobby ? lobby->GetMain_PlayerQuestID() : -1;
    // Asking also records the quest: at quest 12 the first call gives false and later ones true,
    // until the quest changes. Without a lobby, -1 is stored like a quest.
    if (ClientConfig::Get<int>(LAST_QUEST) == quest) return true;
    ClientConfig::Set(LAST_QUEST, quest);
    return false;
}

}  // namespace

void TutorialStep::ClearUI() {
    uiHooks.lobby.CloseAllUI();
    UIPopUp_::Close();
}

void TutorialStep::started() {
    MusicManager::refreshVolume();
    SystemSFX::GetInstance().RefreshVolume();
    CVManager::GetManager().RefreshVolume();
    const bool isSeen = !SkipFlag.empty() && ClientData::instance().HasFlag(SkipFlag);
    // An unseen step without an event name stays active and waits to be given a script. A step
    // already seen goes straight to being switched off, without PutOff.
    if (!isSeen && (EventName.empty() || Load(EventName))) return;
    // Without its script nothing would tell that the player has been through it.
    if (auto* tutorial = object()->getAbove<TutorialSystem>(); tutorial && !isSeen) tutorial->PutOff();
    object()->setActive(false);
}

bool TutorialStep::Load(const std::string& name) {
    Clear();
    ShowTyped();
    locking = false;
    std::optional<TutorialScript> loaded = TutorialScript::Load(name);
    if (!loaded) return false;
    script = std::move(*loaded);
    // The order matters: steps that may speak repeatedly do not touch the recorded quest.
    const bool isLineKnown = speaksOnceAQuest && HasSpokenAtThisQuest();
    if (isLineKnown) script.Advance();
    // A known line is skipped by the Advance above, so there is nothing to protect from a hasty
    // tap and the lock drops from 0.45 seconds to 0.
    CoRoutineHub::GetInstance()->start(Show(isLineKnown ? 0 : STEP_LOCK));
    return true;
}

void TutorialStep::ShowCustomEvent(std::vector<EventNode> nodes) {
    if (nodes.empty()) return;
    script = TutorialScript(std::move(nodes));
    CoRoutineHub::GetInstance()->start(Show(STEP_LOCK));
}

engine::Routine<> TutorialStep::Show(double lockTime) {
    isClosing = false;
    object()->setActive(true);
    // The fade runs beside the lock: reading starts after 0.45 seconds, while the panel needs 1.45
    // to appear fully.
    Fade(0, 1, STEP_FADE_IN);
    locking = true;
    co_await engine::seconds(lockTime);
    locking = false;
    Read();
}

engine::Routine<> TutorialStep::Close() {
    // A second call during the fade returns at once. The mark stays set until Show clears it,
    // which also keeps Read and Next from going on.
    if (std::exchange(isClosing, true)) co_return;
    if (const auto* panel = object()->get<engine::Panel>()) {
        // Starts from the present alpha, so closing a step that is still fading in causes no jump.
        Fade(panel->alpha(), 0, STEP_FADE_OUT);
        co_await engine::seconds(STEP_FADE_OUT);
    }
    object()->setActive(false);
}

void TutorialStep::Fade(float from, float to, double seconds) {
    auto* panel = object()->get<engine::Panel>();
    if (!panel) return;
    // Two fades at once would both write the panel's alpha.
    fading.stop();
    fading = engine::tweenValue(panel, from, to, seconds, [panel](float alpha) { panel->setAlpha(alpha); },
                                {.easing = engine::Ease::OutExponential});
}

// Read does not resume by itself. Whoever ends one of these states has to call Read afterwards, as
// Show and SendWaitEvent do.
bool TutorialStep::IsWaiting() const {
    return locking || isPaused || isClosing || !waitingEvent.empty();
}

// Goes through the nodes until one of them has to wait.
void TutorialStep::Read() {
    while (!isExpired() && !IsWaiting()) {
        if (!script.currentNode()) {
            CoRoutineHub::GetInstance()->start(Close());
            return;
        }
        // A copy, because Load and ShowCustomEvent replace the script, and a reference into the
        // old nodes would not survive that.
        const EventNode node = *script.currentNode();
        // A line that waits stays the current node; Next advances past it.
        if (node.command.empty() && Speak(node)) return;
        // Moves on before the command runs. If the command waits, reading resumes at the following
        // node, and if it brings a new script, that one starts at its first node.
        script.Advance();
        if (!node.command.empty()) Execute(node);
    }
}

bool TutorialStep::Speak(const EventNode& node) {
    typewriter.Start(MiscUtilities::RegText(node.message));
    ShowTyped();
    ShowNameBox(MiscUtilities::RegText(node.name));
    PlaySoundsOf(node);
    ShowSpeaker(node);
    // True makes Read stop for a tap. A node without text, say one that merely plays a sound,
    // passes straight on.
    return !typewriter.message().empty() && node.param != "sys_auto_next";
}

void TutorialStep::ShowSpeaker(const EventNode& node) {
    if (!CurrentSprite) return;
    engine::Handler<> dress;
    if (!node.skin.empty() || !node.skinAnimate.empty())
        dress = {this, [this, node] { CurrentSprite->ChangeSkinAndAnimate(node.skin, node.skinAnimate); }};
    // For the same figure the change of skin can run now. For a new one it is handed to Setup_big
    // below, together with the card it belongs to.
    if (node.faceID < 0 || node.faceID == CurrentFace) return dress();
    CurrentFace = node.faceID;
    if (const auto card = CardData::GetDataInfo(node.faceID))
        start(CurrentSprite->Setup_big(card, nullptr, false, dress, 0));
}

void TutorialStep::ShowNameBox(const std::string& name) {
    if (!NameLabel) return;
    NameLabel->setText(name);
    engine::Object* box = NameLabel->object()->parent();
    // If the label hangs directly below the step, its parent is the step itself, and an empty name
    // would switch all of it off.
    if (box != object()) box->setActive(!name.empty());
}

void TutorialStep::ShowTyped() {
    OptionalWidgets::Write(Text, typewriter.shown());
}

// What is written stays until the next line.
void TutorialStep::Clear() {
    typewriter.Start("");
    ShowNameBox("");
}

void TutorialStep::frame() {
    if (typewriter.Advance(engine::time().frameTime, TypingSpeed)) ShowTyped();
}

void TutorialStep::Next() {
    if (IsWaiting()) return;
    // While Hurry returns true the tap is spent on the text, and the script stays at its node
    // until another tap.
    if (Text && typewriter.Hurry()) return ShowTyped();
    script.Advance();
    Read();
}

void TutorialStep::NextTo(int index) {
    if (!script.currentNode()) return engine::logInfo("currentNode is null.");
    typewriter.Start("");
    ShowTyped();
    script.Advance();
    // A negative index continues with the next node. For 0 or more the script is put at its end,
    // so Read starts Close.
    if (index >= 0) {
        engine::logInfo("unknown index:" + std::to_string(index));
        script.End();
    }
    Read();
}

void TutorialStep::Skip() {
    SystemSFX::GetInstance().Play("ui_no");
    End();
}

void TutorialStep::End() {
    // An event that arrives during the fade then finds nothing to match and does not set off Read.
    waitingEvent.clear();
    CoRoutineHub::GetInstance()->start(Close());
}

void TutorialStep::SendWaitEvent(const std::string& eventName) {
    // Events are not stored: one that comes before the step waits for it is lost.
    if (waitingEvent.empty() || eventName != waitingEvent) return;
    // Must come before Read, which returns at once while an event is awaited.
    waitingEvent.clear();
    Read();
}
