/*
 * Works out what a piece can still gain and what that costs, from its own state and its master
 * row. Each kind of growth becomes a Step; CanPay then holds the Step's cost against what the
 * player owns in ClientData. Nothing is cached, so each call reads the present state. A Piece only
 * refers to its asset and row, so both must outlive it.
 */
#include "game/equipment/detail/Piece.h"

#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/RefineData.h"
#include "game/userdata/ClientData.h"

namespace {

// A kind of growth that the row lacks (refineType 0 or less) or that has reached its cap gives an
// empty Step: not possible, no cost. Level 10 of 10 ends here, 9 of 10 gets a price.
Piece::Step StepOf(const Piece& piece, int refineType, int reached, int cap) {
    if (reached >= cap || refineType <= 0) return {};
    const std::vector<int> builds{piece.asset.GetAttribute(AttributeKey::Equip::buildID),
                                  piece.asset.GetAttribute(AttributeKey::Equip::buildID_suffix)};
    return {true, RefineData::GetRefineRequire(piece.info, refineType, reached, builds)};
}

bool HasDuplicate(const Asset& piece) {
    return std::ranges::any_of(ClientData::instance().myAssets, [&](const auto& entry) {
        const Asset& other = *entry.second;
        return other.id == piece.id && other.assetID != piece.assetID && other.CanSell();
    });
}

}  // namespace

int Piece::enhance() const {
    return asset.GetAttribute(AttributeKey::Equip::enhance);
}

int Piece::enhanceBonus() const {
    return asset.GetAttribute(AttributeKey::Equip::enhanceBonus);
}

int Piece::BattlePower() const {
    double power = 0;
    info.GetSortUID("BP", 0, &asset, power);
    return BattleFormula::ToInt(power);
}

std::shared_ptr<Card> Piece::Wearer() const {
    return std::dynamic_pointer_cast<Card>(ClientData::instance().GetAsset(asset.bindingAssetID));
}

// The slot number is what follows the '@' in the key, so a weapon slot key ending in "@2" gives 2.
// A number that can't be read gives -1, the same as not worn.
int Piece::SlotOn(const Card& card) const {
    for (const auto& [key, worn] : card.reference)
        if (worn == asset.assetID && key.find(AttributeKey::Card::weaponSlot) != key.npos)
            return engine::parseInt(key.substr(key.find('@') + 1)).value_or(-1);
    return -1;
}

Piece::Step Piece::Refine() const {
    return StepOf(*this, info.refineType_enhance, enhance(), enhanceMax());
}

Piece::Step Piece::RefineBonus() const {
    return StepOf(*this, info.refineType_enhanceBonus, enhanceBonus(), info.max_enhanceBonus);
}

Piece::Step Piece::LimitBreak() const {
    return StepOf(*this, info.refineType_limit, asset.limit, info.limit);
}

Piece::Step Piece::RareUp() const {
    return StepOf(*this, info.refineType_rare, asset.rare, info.GetRareMax());
}

Piece::Step Piece::Customize() const {
    const int number = NextCustomisation();
    const auto price =
        number > 0 ? RefineData::GetDataInfo(info.refineType_customize, number, true) : nullptr;
    return price ? Step{true, price->GetAllRequire()} : Step{};
}

// A step that is possible but costs nothing can be paid, as all_of is true for an empty list.
bool Piece::CanPay(const Step& step) const {
    return step.isPossible && std::ranges::all_of(step.cost, [&](const Stuff& cost) {
               return cost.id == asset.id ? HasDuplicate(asset)
                                          : ClientData::instance().IsItemEnough(cost.id, cost.amount);
           });
}

std::vector<EquipCustomize> Piece::Customisations() const {
    std::vector<EquipCustomize> present;
    for (int number = 1; info.CanCustomize() && number <= info.max_customize; ++number) {
        const int* curve =
            asset.attribute.get(engine::compose(AttributeKey::Equip::customize_curveIndex, number));
        const int* grade = asset.attribute.get(engine::compose(AttributeKey::Equip::customize_grade, number));
        if (curve && grade) present.push_back({number, *curve, *grade});
    }
    return present;
}

// Counts on Customisations being in ascending order. With 1, 2 and 4 present, number moves to 2,
// then 3, and stays there at 4, so 3 is the answer. With 1 to 3 present and a maximum of 3 it ends
// at 4, which gives 0.
int Piece::NextCustomisation() const {
    int number = 1;
    for (const EquipCustomize& present : Customisations())
        if (present.slot == number) ++number;
    return info.CanCustomize() && number <= info.max_customize ? number : 0;
}
