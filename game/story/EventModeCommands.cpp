// The command words of stories.
#include "game/story/EventMode.h"

#include <variant>

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "engine/scene/Runtime.h"
#include "game/assets/FileManager.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/story/script/StoryChoices.h"
#include "game/story/script/StoryTiming.h"
#include "game/story/stage/StageProps.h"
#include "game/story/widgets/SubTitle.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/values/FadeController.h"
#include "game/userdata/ClientData.h"

struct EventMode::Command {
    using GoesOn = void (*)(EventMode& story, const EventNode& node);
    using MayWait = Then (EventMode::*)(const EventNode& node);

    std::variant<GoesOn, MayWait> run;
    bool isLasting = false;  // it also runs among the nodes before a played part
};

const EventMode::Command* EventMode::FindCommand(const std::string& word) {
    using Story = EventMode&;
    using Node = const EventNode&;
    constexpr bool lasting = true;
    static const std::map<std::string, Command> commands = {
        {"char on", {[](Story story, Node node) { story.figures.CharOn(node); }, lasting}},
        {"char off", {[](Story story, Node node) { story.figures.CharOff(node); }, lasting}},
        {"char move",
         {[](Story story, Node node) { story.figures.CharMove(node, story.isPreview ? 0 : node.duration); },
          lasting}},
        {"char change", {[](Story story, Node node) { story.ChangeNamedFigure(node); }, lasting}},
        {"char highlight", {[](Story story, Node node) { story.figures.CharHighlight(node); }, lasting}},
        {"wipe on", {[](Story story, Node node) { story.closeUp.WipeOn(node); }, lasting}},
        {"wipe off", {[](Story story, Node) { story.closeUp.WipeOff(); }, lasting}},
        {"wipe close", {[](Story story, Node) { story.closeUp.WipeClose(); }, lasting}},
        {"image on", {[](Story story, Node node) { story.scenery.ImageOn(node); }, lasting}},
        {"image off", {[](Story story, Node) { story.scenery.ImageOff(); }, lasting}},
        {"cg", {[](Story story, Node node) { story.scenery.DownloadImage(node); }, lasting}},
        {"clearBG", {[](Story story, Node) { story.scenery.ClearBackground(); }, lasting}},
        {"clear", {[](Story story, Node) { story.ClearStage(); }, lasting}},
        {"spine on", {[](Story story, Node node) { story.skeletalScene.Show(node.param); }, lasting}},
        {"spine animation", {[](Story story, Node node) { story.PlaySpineAnimation(node); }, lasting}},
        {"spine off", {[](Story story, Node) { story.skeletalScene.ClearSpineCG(); }, lasting}},
        {"setFlag", {[](Story, Node node) { ClientData::instance().SetFlag(node.param); }, lasting}},
        {"mute", {[](Story, Node) { MusicManager::stop(1); }, lasting}},
        {"clear Prefab", {[](Story story, Node) { story.scenery.ClearCutscenes(); }}},
        {"fx", {[](Story story, Node node) { story.effects.Show(node.param, {0, 0, 0}); }}},
        {"fx_open", {[](Story story, Node node) { story.effects.Show(node.param, {node.x, node.y, 0}); }}},
        {"fx_close", {[](Story story, Node node) { story.effects.Hide(node.param); }}},
        {"impact", {[](Story story, Node node) { story.Impact(node); }}},
        {"lock", {[](Story story, Node node) { story.LockControls(node, true); }}},
        {"unlock", {[](Story story, Node node) { story.LockControls(node, false); }}},
        {"movieMode", {[](Story story, Node) { story.SwitchToMovie(); }}},
        {"fade", {&EventMode::Fade}},
        {"sub title", {&EventMode::ShowSubTitle}},
        {"wait", {&EventMode::WaitSeconds}},
        {"waitFlag", {&EventMode::WaitFlag}},
        {"switch", {&EventMode::Switch}},
        {"input", {&EventMode::Input}},
        {"changeScene", {&EventMode::ChangeScene}},
    };
    const auto found = commands.find(word);
    return found == commands.end() ? nullptr : &found->second;
}

bool EventMode::IsCommand(const std::string& word) {
    return FindCommand(word) != nullptr;
}

EventMode::Then EventMode::RunCommand(const EventNode& node) {
    if (node.command != "switch") dialogs.Hide();
    if (!node.music.empty()) MusicManager::play(node.music, 1, 1);

    const Command* command = FindCommand(node.command);
    if (!command || (isPreview && !command->isLasting)) return Then::GoOn;
    if (auto* mayWait = std::get_if<Command::MayWait>(&command->run)) return (this->**mayWait)(node);
    std::get<Command::GoesOn>(command->run)(*this, node);
    return Then::GoOn;
}

// -- Those that go on at once --

void EventMode::ClearStage() {
    figures.ForgetSpeaker();
    Clear();
}

void EventMode::PlaySpineAnimation(const EventNode& node) {
    const float duration = skeletalScene.Play(node.param);
    if (!isPreview && duration > 0 && node.lockCount > 0) autoMode.LockForAnimation(node.lockCount, duration);
}

void EventMode::Impact(const EventNode& node) {
    shake.Start(node.duration > 0 ? node.duration : 0.45f);
    if (node.param != "silence") SystemSFX::GetInstance().Play("impact");
}

void EventMode::LockControls(const EventNode& node, bool areLocked) {
    if (node.param == "skipButton") autoMode.LockSkip(areLocked);
}

void EventMode::SwitchToMovie() {
    OptionalWidgets::Show(NormalSkipDiag, false);
    OptionalWidgets::Show(MovSkipDiag, true);
}

// -- Those that wait --

EventMode::Then EventMode::GoOnAfter(engine::Wait wait, bool forceFadeFinish) {
    waiting = CoRoutineHub::GetInstance()->start(GoOnLater(std::move(wait), forceFadeFinish));
    return Then::Wait;
}

engine::Routine<> EventMode::GoOnLater(engine::Wait wait, bool forceFadeFinish) {
    co_await std::move(wait);
    while (shake.IsOn()) co_await engine::nextFrame();
    waiting = {};
    locking = false;
    Next(forceFadeFinish);
}

EventMode::Then EventMode::Fade(const EventNode& node) {
    const StoryTiming::Fade times(node);
    if (engine::Object* effect = effects.GetFx(node.param, true))
        StageProps::Replay(*effect);
    else if (fadeController)
        fadeController->Fade(times.out, times.in, times.hold, 0);
    locking = true;
    return GoOnAfter(engine::seconds(times.in), false);
}

EventMode::Then EventMode::ShowSubTitle(const EventNode& node) {
    const auto [bundle, asset] = FileManager::AnalysisPath(node.assetName);
    subTitleGO = StageProps::Place(FileManager::LoadPrefab(bundle, asset), object());
    if (auto* card = subTitleGO ? subTitleGO->get<SubTitle>() : nullptr) {
        const std::vector<std::string> parts = engine::split(node.message, "|");
        card->Setup(parts.size() > 1 ? parts[1] : "", parts[0]);
    }
    return node.duration > 0 ? GoOnAfter(engine::seconds(node.duration), true) : Then::Wait;
}

void EventMode::CloseSubTitle() {
    if (subTitleGO) subTitleGO->destroy();
}

EventMode::Then EventMode::WaitSeconds(const EventNode& node) {
    locking = true;
    return GoOnAfter(engine::seconds(node.duration), true);
}

EventMode::Then EventMode::WaitFlag(const EventNode& node) {
    auto hasCome = [flag = node.param] { return ClientData::instance().HasFlag(flag); };
    if (node.param.empty() || hasCome()) return Then::GoOn;
    locking = true;
    return GoOnAfter(engine::until(hasCome), true);
}

EventMode::Then EventMode::Switch(const EventNode& node) {
    if (!node.option.empty()) choiceList.Show(node, Choices(), figures.SpeakerOrder());
    return Then::Wait;
}

EventMode::Then EventMode::Input(const EventNode& node) {
    dialogs.ForgetLine();
    if (!command_input_callback) {
        engine::logWarning("Didn't set correctly input callback, directly continue.");
        return Then::GoOn;
    }
    isWaitingInput = true;
    command_input_callback(node.message, {this, [this] {
                                              if (std::exchange(isWaitingInput, false))
                                                  GoOnAfter(engine::nextFrame(), true);
                                          }});
    return Then::Wait;
}

EventMode::Then EventMode::ChangeScene(const EventNode& node) {
    Clear();
    const std::optional<int> index = engine::parseInt(node.message);
    if (!index) engine::logError("\"" + node.message + "\" is no number.");
    if (!index || *index < 0 || *index >= engine::Runtime::current().scenes().count()) {
        engine::logError("Invalid change scene command!!");
        return Then::GoOn;
    }
    engine::loadScene(*index);
    return Then::Wait;
}
