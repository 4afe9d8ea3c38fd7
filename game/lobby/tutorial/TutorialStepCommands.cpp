// The commands of a tutorial's script. When one runs, the script has already moved to the next node.
#include "game/lobby/tutorial/TutorialStep.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "game/foundation/EventNote.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/lobby/tutorial/TutorialAnchor.h"
#include "game/lobby/tutorial/TutorialButtonEvent.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/net/ServerAPI.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"

namespace {

// Seconds a figure takes to reach its place on one axis, whatever the distance.
constexpr double FIGURE_MOVE_TIME = 0.15;
// Seconds without a request under way before the script's own flag is asked for again.
constexpr double FLAG_RETRY_TIME = 5;
// With no request ever under way, the flag is sent again after about 5, 10, 15 and 20 seconds, and
// the tutorial is given up at about 25.
constexpr int FLAG_RETRIES = 4;
// From this many seconds after the wait began, a request still under way no longer holds back the
// retries.
constexpr double SLOWEST_FLAG = 60;

// Text that is not a number counts as 0, so a bad `waitSec` does not wait and a bad sprite command
// moves the figure to 0.
float NumberIn(const std::string& text) {
    return engine::parseFloat(engine::trim(text)).value_or(0);
}

// For zero or less it ends without suspending, which ReadAfter recognises by the unchanged frame
// number.
engine::Routine<> WaitSeconds(float length) {
    if (length > 0) co_await engine::seconds(length);
}

// The click that was awaited sends its request only after the script has read on. If the answer ends the
// session, the hub fades out and the script has no more to say.
engine::Routine<> WaitForServer() {
    // While the hub's blocker is shown this stays false, so the script remains paused even if no
    // request is under way.
    const auto isAnswered = [] {
        const LobbyMode* lobby = LobbyMode::instance();
        const bool isLeaving = lobby && lobby->blocker.IsShown();
        return !isLeaving && !ServerAPI::IsDoingAPI() && !ServerAPI::IsChangingPlayer() &&
               UILoading::Counter() == 0;
    };
    co_await engine::nextFrame();
    co_await engine::until(isAnswered);
}

void ModifyUnitMP(const std::string& param) {
    std::vector<std::string> parts = engine::split(param, ",");
    // Missing parts become empty text instead of an access beyond the end: "3" gives actor 3 and
    // value 0, and an empty parameter gives actor -1 and value 0.
    parts.resize(2);
    const int actorIndex = engine::parseInt(engine::trim(parts[0])).value_or(-1);
    const int value = engine::parseInt(engine::trim(parts[1])).value_or(0);
    EventNote::TriggerEvent(EventNote::EventName::Tutorial_BattleModifyUnitMP,
                            EventNote::Tutorial_BattleModifyUnitMPEventData(actorIndex, value));
}

// The commands that leave the step itself as it is.
void CommandGame(const std::string& command, const std::string& param) {
    if (command == "clearUI") return TutorialStep::ClearUI();
    if (command == "battle_modifyUnitMP") return ModifyUnitMP(param);
    if (command == "mute") return MusicManager::stop(1);
    if (command == "impact") return SystemSFX::GetInstance().Play("fx_fistHit");
    if (command == "morale") {
        SystemSFX::GetInstance().Play("charge");
        engine::logWarning("Plz maintein morale command");
    }
    LobbyMode* lobby = LobbyMode::instance();
    // The commands below need the hub. Elsewhere they do nothing, and the script simply reads on.
    if (!lobby) return;
    if (command == "returnToLobby") return lobby->ReturnToLobby();
    if (command == "updateUserData") return lobby->TriggerUpdateUserData();
    if (command == "QuestSelector")
        CommandManager::Execute(CommandData(CommandType::QUEST, engine::parseInt(param).value_or(0), 0));
}

}  // namespace

// Commands that touch the step's own state are handled here and the rest go to CommandGame. Those
// that take time go through Pause, while `wait` only records the event that SendWaitEvent is to
// bring.
void TutorialStep::Execute(const EventNode& node) {
    const std::string &command = node.command, &param = node.param;
    if (command == "on" || command == "off") {
        SwitchChildren(node, command == "on");
    } else if (command == "wait") {
        waitingEvent = param;
    } else if (command == "wait_event_mode") {
        // Only a running story can be closed, so without one the script does not begin to wait.
        if (lobbyHooks.story.eventRunning()) waitingEvent = TutorialButtonEvent::STORY_CLOSED;
    } else if (command == "waitSec") {
        Pause(WaitSeconds(NumberIn(param)));
    } else if (command == "waitServerAPI") {
        Pause(WaitForServer());
    } else if (command == "waitFlag") {
        // An empty name is passed over, since WaitForFlag would otherwise look for a flag without
        // a name.
        if (!param.empty()) Pause(WaitForFlag(param));
    } else if (command == "setFlag") {
        // WaitForFlag looks here to tell the script's own flags from those that are set elsewhere.
        requestedFlags.push_back(param);
        ClientData::instance().SetFlag(param);
    } else if (command == "clear") {
        Clear();
        CurrentFace = -1;
    } else if (command == "sprite_x") {
        MoveFigure(0, NumberIn(param));
    } else if (command == "sprite_y") {
        MoveFigure(1, NumberIn(param));
    } else if (command == "sprite_xy") {
        const std::vector<std::string> parts = engine::split(param, ",");
        // "120,-40" moves both axes, "120" only x, and parts after the second are ignored.
        for (int axis : {0, 1})
            if (axis < std::ssize(parts)) MoveFigure(axis, NumberIn(parts[axis]));
    } else if (command == "changeScene") {
        ChangeScene(node);
    } else {
        CommandGame(command, param);
    }
}

// The scene's index stands in the node's message, not in its parameter. Only a load that has begun
// pauses the script; after a failure it reads on in the old scene, with the speech already
// cleared.
void TutorialStep::ChangeScene(const EventNode& node) {
    Clear();
    const std::optional<int> index = engine::parseInt(node.message);
    if (!index) engine::logError("\"" + node.message + "\" is not a number.");
    if (index && engine::loadScene(*index).isValid())
        isPaused = true;  // until it ends with its scene
    else
        engine::logError("Invalid change scene command!!");
}

void TutorialStep::SwitchChildren(const EventNode& node, bool isOn) {
    // Only direct children are searched, and all that share the name are switched.
    for (engine::Object* child : object()->children()) {
        if (child->name != node.param) continue;
        // The anchor gets its target before its object is switched on, so it does not appear with
        // the target of an earlier command.
        if (auto* pointer = child->get<TutorialAnchor>(); pointer && isOn) pointer->Follow(node.pointTo);
        child->setActive(isOn);
    }
}

// The other axis may be on its own way.
void TutorialStep::MoveFigure(int axis, float target) {
    const auto* figure = dynamic_cast<engine::Component*>(CurrentSprite.get());
    // Without a picture, or with one that is no component, there is nothing to move and the
    // command is dropped.
    if (!figure) return;
    engine::Object* moved = figure->object();
    engine::tweenValue(moved, moved->localPosition()[axis], target, FIGURE_MOVE_TIME, [=](float at) {
        // The place is read anew at each step and only one axis is changed. With `sprite_xy` two
        // tweens run side by side, and a place remembered from the start would let each undo the
        // other's progress.
        glm::vec3 place = moved->localPosition();
        place[axis] = at;
        moved->setLocalPosition(place);
    });
}

void TutorialStep::Pause(engine::Routine<> wait) {
    // Set before the routine starts, because a wait that ends at once clears it again within
    // start(). Set afterwards, it would stay and the script would hang.
    isPaused = true;
    start(ReadAfter(std::move(wait)));
}

engine::Routine<> TutorialStep::ReadAfter(engine::Routine<> wait) {
    // After `waitSec` 0 the frame is still the same and the Read that ran the command carries on
    // by itself. After `waitSec` 2 that Read has long returned, so a new one is needed. Calling it
    // in both cases would read nodes from within a reading.
    const int frame = engine::time().frameNumber;
    co_await wait;
    isPaused = false;
    if (engine::time().frameNumber != frame) Read();  // else the reading that began the pause goes on
}

// A flag that the script has set itself is asked for again: after a failed request nobody else would.
engine::Routine<> TutorialStep::WaitForFlag(std::string waitingFlag) {
    // A flag that the script has not set is waited for without limit, as neither the retry nor the
    // giving up applies to it.
    const bool isOwn = std::ranges::count(requestedFlags, waitingFlag) > 0;
    const double begin = engine::time().gameTime;
    double askedAt = begin;
    int retries = 0;
    while (!ClientData::instance().HasFlag(waitingFlag)) {
        // A slow answer is no failure, but may never come.
        const bool isHopeless = engine::time().hasPassed(SLOWEST_FLAG, begin);
        // Moves the start of the retry time along while a request is under way, so the 5 seconds
        // count from its end.
        if (ServerAPI::IsSettingFlag() && !isHopeless) askedAt = engine::time().gameTime;
        if (isOwn && engine::time().hasPassed(FLAG_RETRY_TIME, askedAt)) {
            // Giving up destroys the whole tutorial, not just this step, so the routine leaves at
            // once instead of asking again.
            if (++retries > FLAG_RETRIES) co_return TutorialSystem::GetInstance()->GiveUp();
            askedAt = engine::time().gameTime;
            ClientData::instance().SetFlag(waitingFlag);
        }
        co_await engine::nextFrame();
    }
}
