/*
 * Shows one figure of a cached cast in a frame and points a camera at it. "wipe on" notes its key
 * and camera position, which stay untouched while the main character borrows the frame, so that
 * Restore can return to them. PreSetAsset makes the same figures under the same keys in advance,
 * and the later command or line then finds them ready.
 */
#include "game/story/stage/StoryCloseUp.h"

#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/story/script/EventNode.h"
#include "game/story/stage/StageProps.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

namespace {

// The prefix keeps these figures apart from those that "wipe on" names by its parameter, since
// both share one list.
std::string MainCharacterKey(const EventNode& node) {
    return "autoWipe_" + std::to_string(node.faceID);
}

bool WantsMainCharacter() {
    const auto& wishes = ClientData::instance().myProfilePrivate;
    return wishes && wishes->displayMainCharOnWipe;
}

}  // namespace

bool StoryCloseUp::IsForMainCharacter(const EventNode& line) {
    return ProjectConfig::EVNET_MAINCHARACTER_USE_WIPE && line.IsMainCharacterLine();
}

engine::Routine<> StoryCloseUp::PreSetAsset(const EventNode* node) {
    const bool isLine = node->command.empty() && node->faceID >= 0;
    // A line needs a figure here only if it is the main character's and the player wants to see
    // them; of the other nodes only "wipe on" does.
    if (isLine ? !IsForMainCharacter(*node) || !WantsMainCharacter() : node->command != "wipe on") co_return;
    const std::string key = isLine ? MainCharacterKey(*node) : node->param;
    // Fetching also shows the figure, so it is hidden again once its set-up has ended.
    if (!wipeList.Find(key) && FetchWipeFace(key, *node, node->wipeChaScale))
        co_await wipeList.HideOnceDressed(key);
}

// Runs for a figure that exists already too: scale, skin and picture follow the node each time,
// but an unchanged picture isn't set up again.
MyUnitSprite* StoryCloseUp::FetchWipeFace(const std::string& key, const EventNode& node, float wipeChaScale) {
    MyUnitSprite* figure = wipeList.Fetch(key, FaceWipe, WipeRoot, node);
    if (!figure) return nullptr;
    engine::Object& stand = *figure->object();
    stand.setLocalPosition({0, 0, 0});
    stand.setLocalScale({wipeChaScale, wipeChaScale, 1});
    stand.setActive(true);
    wipeList.Dress(key, node, node.assetName);
    return figure;
}

void StoryCloseUp::WipeOn(const EventNode& node) {
    wipeList.HideAllBut(node.param);
    currentWipeKey = node.param;
    // A height of 0 counts as not given and becomes 300, while x is taken as it is: 40 and 0 give
    // {40, 300, 0}.
    wipeCamCacheOffset = {node.wipeCamX, node.wipeCamY != 0 ? node.wipeCamY : 300, 0};
    FetchWipeFace(node.param, node, node.wipeChaScale);
    ShowFrom(wipeCamCacheOffset);
    inWipeMode = true;
}

// Unlike WipeOff, this forgets the key as well, so a later Restore keeps the frame closed.
void StoryCloseUp::WipeClose() {
    OptionalWidgets::Show(Wipe, false);
    wipeList.HideAllBut("");
    currentWipeKey.clear();
    inWipeMode = false;
}

void StoryCloseUp::Clear() {
    WipeClose();
    OptionalWidgets::Show(FaceWipe, false);
}

void StoryCloseUp::ShowFrom(const glm::vec3& cameraPosition) {
    if (WipeCam) WipeCam->setLocalPosition(cameraPosition);
    OptionalWidgets::Show(Wipe, true);
}

// Redresses the figure that "wipe on" opened instead of fetching another. No path is passed on, so
// the speaker's id picks the picture. Without an open figure nothing happens.
void StoryCloseUp::ShowSpeaker(const EventNode& node) {
    if (wipeList.Find(currentWipeKey)) wipeList.Dress(currentWipeKey, node, "");
}

void StoryCloseUp::CharChange(const EventNode& node) {
    StageProps::ChangeLook(wipeList.Find(node.param), node);
}

// Scale and camera come from the configuration and not from the node, so the scale that
// PreSetAsset gave is replaced here. The current key and the noted camera position stay as they
// are for Restore.
bool StoryCloseUp::ShowMainCharacter(const EventNode& node) {
    if (node.faceID < 0 || !WantsMainCharacter()) {
        OptionalWidgets::Show(Wipe, false);
        return false;
    }
    auto config = [](const std::string& name) {
        return static_cast<float>(ConfigDoubleData::GetConfig("eventmode_mainChara_" + name));
    };
    wipeList.HideAllBut(MainCharacterKey(node));
    FetchWipeFace(MainCharacterKey(node), node, config("wipeChaScale"));
    ShowFrom({config("wipeCam_offset_x"), config("wipeCam_offset_y"), 0});
    return true;
}

void StoryCloseUp::Restore() {
    wipeList.HideAllBut(currentWipeKey);
    wipeList.SetActive(currentWipeKey, true);
    // Nothing was open before the main character spoke, or it has been closed since, so the frame
    // goes too.
    if (currentWipeKey.empty()) return OptionalWidgets::Show(Wipe, false);
    ShowFrom(wipeCamCacheOffset);
}
