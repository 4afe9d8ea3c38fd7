/*
 * Builds a unit's figure from master data: the unit and figure ID give a bundle and asset, whose
 * template is copied below the parent. A unit with both an owner and data is then dressed as that
 * player's avatar.
 */
#include "game/battle/client/scene/UnitFigure.h"

#include "engine/base/Log.h"
#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/client/effects/SetLayer.h"
#include "game/masterdata/records/Card.h"
#include "game/shell/avatar/AvatarFigures.h"

namespace RBattleSystem::Client {

engine::Object* CreateUnitFigure(const IAssetDepot& depot, const Data::BattleUnit& unit,
                                 const std::string& figureID, engine::Object& parent) {
    const auto [bundle, asset] = Data::MasterDataAdapter::GetUnitFigure(unit, figureID);
    const auto look = depot.GetAssetWithID<engine::Template>(bundle, asset);
    if (!look) {
        engine::logError(bundle + ": " + asset);
        return nullptr;
    }
    engine::Object* figure = look->copy(&parent);
    // Done before dressing, while the copy may still have its template's layer instead of the
    // parent's.
    SetLayer(*figure, parent.layer);
    // Any other figure stays as its template made it.
    if (const auto owner = Data::MasterDataAdapter::GetUnitOwner(unit); owner && unit.data) {
        Card card;
        card.id = unit.data->id;
        DressAvatarFigures(*figure, card, *owner);
    }
    return figure;
}

}  // namespace RBattleSystem::Client
