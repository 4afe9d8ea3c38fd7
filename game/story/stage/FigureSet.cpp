/*
 * Keeps one copied figure for each key and dresses it with a picture, a skin and animations. Fetch
 * makes the copy at the first call; Dress then starts a routine that sets up the picture and
 * afterwards calls the caller's handler. The copies stay in the map, so a figure that returns with
 * the same look needs neither a new copy nor a new set-up.
 */
#include "game/story/stage/FigureSet.h"

#include "engine/base/Number.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/cards/CardData.h"
#include "game/story/script/EventNode.h"
#include "game/story/stage/StageProps.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

// A path with "spine" in it is a skeleton, any other a flat picture; without one the id counts.
engine::Routine<> SetUpPicture(engine::Ref<MyUnitSprite> sprite, std::string assetName, int faceID) {
    const auto [bundle, asset] = FileManager::AnalysisPath(assetName);
    const bool hasPath = !bundle.empty() && !asset.empty();
    // A node without an id may carry it as its name: "1024" gives 1024. A name that is no number
    // gives -1, and then no picture is set up.
    if (!hasPath && faceID < 0) faceID = engine::parseInt(assetName).value_or(-1);

    if (hasPath && assetName.find("spine") == std::string::npos)
        sprite->Setup_big_texture(bundle, asset, {});
    else if (hasPath)
        co_await sprite->Setup_big_spine(bundle, asset, {});
    else if (faceID >= 0)
        co_await sprite->Setup_big(faceID, nullptr, {});
    // Only the set-up of a card shows the skeleton's root by itself.
    if (sprite && (hasPath || !CardData::GetDataInfo(faceID))) sprite->SetSpineRootPosition(nullptr);
}

}  // namespace

void StageFigure::Dress(const EventNode& node, const std::string& assetName, engine::Handler<> ready) {
    // A figure has one set-up at a time. One that is stopped halfway doesn't reach its `ready`, so
    // the latest caller's counts.
    setup.stop();
    setup = CoRoutineHub::GetInstance()->start(Dressing(node, assetName, std::move(ready)));
}

// The node and the name are copies because the routine may outlast the caller's own.
engine::Routine<> StageFigure::Dressing(EventNode node, std::string assetName, engine::Handler<> ready) {
    const std::string wanted = assetName + "#" + std::to_string(node.faceID);
    if (look != wanted) {
        // Cleared before the wait and set after it, so that a set-up stopped halfway isn't taken
        // for a finished one and the next Dress starts it anew.
        look.clear();
        co_await SetUpPicture(sprite, assetName, node.faceID);
        look = wanted;
    }
    StageProps::ChangeLook(sprite, node);
    ready();
}

MyUnitSprite* FigureSet::Find(const std::string& key) const {
    const auto found = figures.find(key);
    return found == figures.end() ? nullptr : found->second.sprite.get();
}

MyUnitSprite* FigureSet::Fetch(const std::string& key, MyUnitSprite* original, engine::Object* root,
                               const EventNode& node) {
    if (key.empty() || !original || !root) return nullptr;
    engine::Ref<MyUnitSprite>& sprite = figures[key].sprite;
    // For a copy that exists already, `root` and `node` no longer matter: it keeps its parent, and
    // a new skin comes with Dress.
    if (sprite) return sprite;
    engine::Object* copy = engine::copyObject(original->object(), root);
    copy->name = key;
    sprite = copy->get<MyUnitSprite>();
    sprite->SetSpineInit(node.skin, node.skinAnimate);
    return sprite;
}

void FigureSet::Dress(const std::string& key, const EventNode& node, const std::string& assetName,
                      engine::Handler<> ready) {
    figures[key].Dress(node, assetName, std::move(ready));
}

void FigureSet::SetActive(const std::string& key, bool isActive) const {
    OptionalWidgets::Show(Find(key), isActive);
}

// An empty key hides them all, since Fetch makes no figure under it.
void FigureSet::HideAllBut(const std::string& key) const {
    for (const auto& [other, figure] : figures)
        if (other != key) OptionalWidgets::Show(figure.sprite, false);
}

engine::Routine<> FigureSet::HideOnceDressed(std::string key) {
    co_await figures[key].setup;
    SetActive(key, false);
}
