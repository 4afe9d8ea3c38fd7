// The command words of stories.
#include "game/story/EventMode.h"

#include <variant>

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "engine/motion/TweenAlpha.h"
#include "engine/motion/TweenPosition.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/motion/skeleton/SkeletonRenderer.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Picture.h"
#include "game/assets/DownloadImgManager.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/story/StageProps.h"
#include "game/story/script/StoryTiming.h"
#include "game/story/widgets/SubTitle.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/values/FadeController.h"
#include "game/userdata/ClientData.h"

struct EventMode::Command {
    using GoesOn = void (EventMode::*)(const EventNode&);
    using MayWait = Then (EventMode::*)(const EventNode&);

    std::variant<GoesOn, MayWait> run;
    bool isLasting = false;  // it also runs among the nodes before a played part
};

const EventMode::Command* EventMode::FindCommand(const std::string& word) {
    constexpr bool lasting = true;
    static const std::map<std::string, Command> commands = {
        {"char on", {&EventMode::CharOn, lasting}},
        {"char off", {&EventMode::CharOff, lasting}},
        {"char move", {&EventMode::CharMove, lasting}},
        {"char change", {&EventMode::ChangeNamedFigure, lasting}},
        {"char highlight", {&EventMode::CharHighlight, lasting}},
        {"wipe on", {&EventMode::WipeOn, lasting}},
        {"wipe off", {&EventMode::WipeOff, lasting}},
        {"wipe close", {&EventMode::WipeClose, lasting}},
        {"image on", {&EventMode::ImageOn, lasting}},
        {"image off", {&EventMode::ImageOff, lasting}},
        {"cg", {&EventMode::DownloadImage, lasting}},
        {"clearBG", {&EventMode::ClearBackground, lasting}},
        {"clear", {&EventMode::ClearStage, lasting}},
        {"spine on", {&EventMode::SpineOn, lasting}},
        {"spine animation", {&EventMode::SpineAnimation, lasting}},
        {"spine off", {&EventMode::SpineOff, lasting}},
        {"setFlag", {&EventMode::SetFlag, lasting}},
        {"mute", {&EventMode::Mute, lasting}},
        {"clear Prefab", {&EventMode::ClearCutscenes}},
        {"fx", {&EventMode::FxAtCentre}},
        {"fx_open", {&EventMode::FxOpen}},
        {"fx_close", {&EventMode::FxClose}},
        {"impact", {&EventMode::Impact}},
        {"lock", {&EventMode::Lock}},
        {"unlock", {&EventMode::Unlock}},
        {"movieMode", {&EventMode::MovieMode}},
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
    if (node.command != "switch") HideDialogs();
    if (!node.music.empty()) MusicManager::play(node.music, 1, 1);

    const Command* command = FindCommand(node.command);
    if (!command || (isPreview && !command->isLasting)) return Then::GoOn;
    if (auto* mayWait = std::get_if<Command::MayWait>(&command->run)) return (this->**mayWait)(node);
    (this->*std::get<Command::GoesOn>(command->run))(node);
    return Then::GoOn;
}

// -- Figures --

void EventMode::CharOn(const EventNode& node) {
    MyUnitSprite* figure =
        FetchFace(node.param, object(), node.assetName, node, {.isHighlight = node.isHighlight});
    if (!figure) return;
    if (auto* move = figure->object()->get<engine::TweenPosition>()) move->setEnabled(false);
    figure->object()->setLocalPosition({node.x, node.y, 0});
    figure->SetZAxisByIndex(++face_counter);
}

void EventMode::CharOff(const EventNode& node) {
    SetFaceActive(node.param, false);
}

void EventMode::CharMove(const EventNode& node) {
    if (MyUnitSprite* figure = Registered(faceList, node.param))
        engine::TweenPosition::begin(figure->object(), isPreview ? 0 : node.duration, {node.x, node.y, 0});
}

void EventMode::CharHighlight(const EventNode& node) {
    StageProps::Light(Registered(faceList, node.param), node.isHighlight);
}

void EventMode::WipeOn(const EventNode& node) {
    HideWipesBut(node.param);
    currentWipeKey = node.param;
    wipeCamCacheOffset = {node.wipeCamX, node.wipeCamY != 0 ? node.wipeCamY : 300, 0};
    FetchWipeFace(node.param, node, node.wipeChaScale);
    ShowWipe(wipeCamCacheOffset);
    inWipeMode = true;
}

void EventMode::WipeClose(const EventNode&) {
    OptionalWidgets::Show(Wipe, false);
    HideWipesBut("");
    currentWipeKey.clear();
    inWipeMode = false;
}

// -- Pictures and effects --

void EventMode::ImageOn(const EventNode& node) {
    if (!CGFrame) return;
    CGFrame->setTexture(FileManager::LoadBG(node.cg));
    FadeFrameIn();
}

void EventMode::ImageOff(const EventNode&) {
    if (!CGFrame) return;
    engine::TweenAlpha::begin(CGFrame->object(), 0.5f, 0)->onFinished +=
        {this, [this] {
             CGFrame->object()->setActive(false);
             CGFrame->setTexture(nullptr);
         }};
}

void EventMode::DownloadImage(const EventNode& node) {
    if (node.cg.empty() || !CGFrame) return;
    if (node.cg == "clear") return ImageOff(node);
    DownloadImgManager::GetInstance()->DownloadImg(node.cg, CGFrame);
    FadeFrameIn();
}

void EventMode::ClearBackground(const EventNode&) {
    if (background) background->setTexture(nullptr);
    HideBackgroundObject();
}

void EventMode::ClearStage(const EventNode&) {
    CurrentFace = -1;
    Clear();
}

void EventMode::ClearCutscenes(const EventNode&) {
    while (CutsceneRoot && !CutsceneRoot->childList().empty()) CutsceneRoot->childList().back()->destroy();
}

void EventMode::FxClose(const EventNode& node) {
    OptionalWidgets::Show(GetFx(node.param, true), false);
}

void EventMode::Impact(const EventNode& node) {
    ShakeTime = node.duration > 0 ? node.duration : 0.45f;
    if (node.param != "silence") SystemSFX::GetInstance().Play("impact");
}

// -- The skeletal scene --

void EventMode::SpineOn(const EventNode& node) {
    const auto data = FileManager::LoadSpineAsset(node.param);
    if (!data) return;
    ClearSpineCG();
    engine::Object* root = DuplicateSpineRoot();
    if (!root) return;
    spineObject = engine::addSkeleton(*root, data);
    spineObject->state()->event += {this, &EventMode::HandleEvent};
    spineObject->renderer().sortingOrder = spineOrder;
    if (ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_shadowMode))
        spineObject->setColour({0, 0, 0, 1});
}

void EventMode::SpineAnimation(const EventNode& node) {
    const engine::SkeletonAnimation* animation =
        spineObject ? spineObject->data()->findAnimation(node.param) : nullptr;
    if (!animation) return;
    spineObject->loop = true;
    spineObject->setAnimation(node.param);
    if (isPreview || animation->duration <= 0 || node.lockCount <= 0) return;

    if (spineAnimationLockCount < 0) spine_lock_cache = isSkipLocked;
    spineAnimationLockCount = node.lockCount;
    spineAnimationLen = animation->duration / node.lockCount;
    LockSkip(true);
}

// -- Flags, controls and sound --

void EventMode::SetFlag(const EventNode& node) {
    ClientData::instance().SetFlag(node.param);
}

void EventMode::Lock(const EventNode& node) {
    if (node.param == "skipButton") LockSkip(true);
}

void EventMode::Unlock(const EventNode& node) {
    if (node.param == "skipButton") LockSkip(false);
}

void EventMode::MovieMode(const EventNode&) {
    OptionalWidgets::Show(NormalSkipDiag, false);
    OptionalWidgets::Show(MovSkipDiag, true);
}

void EventMode::Mute(const EventNode&) {
    MusicManager::stop(1);
}

// -- Those that wait --

EventMode::Then EventMode::GoOnAfter(engine::Wait wait, bool forceFadeFinish) {
    waiting = CoRoutineHub::GetInstance()->start(GoOnLater(std::move(wait), forceFadeFinish));
    return Then::Wait;
}

engine::Routine<> EventMode::GoOnLater(engine::Wait wait, bool forceFadeFinish) {
    co_await std::move(wait);
    while (ShakeTime > 0) co_await engine::nextFrame();
    waiting = {};
    locking = false;
    Next(forceFadeFinish);
}

EventMode::Then EventMode::Fade(const EventNode& node) {
    const StoryTiming::Fade times(node);
    if (engine::Object* effect = GetFx(node.param, true))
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
    if (!node.option.empty()) ShowChoices(node);
    return Then::Wait;
}

EventMode::Then EventMode::Input(const EventNode& node) {
    message.clear();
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
