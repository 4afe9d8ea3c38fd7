/*
 * Plays a short scene with the models of the given cards. Open loads it and passes the cards to
 * Setup, frame counts the lifetime down, and Close reports the end and destroys the object.
 */
#include "game/expedition/errands/CardAnimate.h"

#include "engine/draw/AmbientLight.h"
#include "engine/scene/Clock.h"
#include "game/assets/FileManager.h"
#include "game/foundation/SceneHelpers.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/cards/CardData.h"

CardAnimate* CardAnimate::Open(const std::string& bundle, const std::string& asset,
                               const std::vector<int>& cardIDs, engine::Handler<> endCB) {
    const LobbyMode* lobby = LobbyMode::instance();
    engine::Object* scene =
        FileManager::OpenUI(bundle, asset, lobby ? lobby->GetRootTransform() : nullptr, true);
    auto* animate = scene ? scene->get<CardAnimate>() : nullptr;
    if (animate)
        animate->Setup(cardIDs, std::move(endCB));
    else if (scene)
        scene->destroy();
    return animate;
}

void CardAnimate::Setup(const std::vector<int>& cardIDs, engine::Handler<> ended) {
    endCB = std::move(ended);
    engine::setAmbientLight(glm::vec4(1));
    // Cards and slots pair up by index: three cards in five slots fill the first three. An ID
    // below 1, an empty slot reference or a missing model skips that place without moving the
    // others.
    for (size_t i = 0; i < std::min(cards.size(), cardIDs.size()); ++i) {
        const auto info = cards[i] && cardIDs[i] >= 1 ? CardData::GetDataInfo(cardIDs[i]) : nullptr;
        engine::Object* model = info ? info->Get3DModel() : nullptr;
        if (!model) continue;
        engine::Object* figure = engine::copyObject(model, cards[i]);
        MiscUtilities::ResetLocalTransformation(figure);
        figure->setActive(true);
    }
}

void CardAnimate::frame() {
    lifeTime -= engine::time().frameTime;
    if (lifeTime <= 0) Close();
}

void CardAnimate::Close() {
    // CallEnd empties the handler as it calls it, so destroyed() doesn't report the end again.
    CallEnd();
    object()->destroy();
}
