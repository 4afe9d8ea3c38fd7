// Wearing, improving, locking and selling equipment, and its presets.
#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/masterdata/things/RefineData.h"
#include "game/net/apidata/AssetLocker.h"
#include "server/commands/Actions.h"
#include "server/game/Commands.h"
#include "server/rules/Growth.h"
#include "server/rules/Owning.h"
#include "server/rules/Wearing.h"

namespace server {

namespace {

namespace Key = AttributeKey::Equip;

// Both members are references: changes through `asset` reach the player's own piece, and a Piece
// must not be used after its asset was given up.
struct Piece {
    Asset& asset;
    const EquipmentInformation& info;
};

Piece pieceOf(Call& call, const std::string& assetID) {
    Asset& asset = ownPiece(call.player(), assetID);
    return {asset, *requireRow<EquipmentData>(asset.id)};
}

Piece chosenPiece(Call& call) {
    return pieceOf(call, call.text("assetID"));
}

Deed deedOf(const std::string& condition, const Piece& piece) {
    return {.condition = condition,
            .param1 = piece.asset.id,
            .param2 = piece.asset.rare,
            .param4 = piece.info.type};
}

// The details name the slot of each piece, or list the slots for the chosen one.
void bind(Call& call) {
    // The target is the card here, while "assetID" names the piece. In spareOf the same parameter
    // names a piece.
    Card& card = ownCard(call.player(), call.text("targetAssetID"));
    // In this form only the first slot of the list is used. Without a list, the slots are read
    // from a dictionary by asset ID instead, and if that is empty too the request is refused.
    if (const auto slots = detailOf<std::vector<int>>(call, "slotIDs"); !slots.empty())
        return wear(call.player(), card, slots.front(), chosenPiece(call).asset);
    const auto slots = call.get<engine::Dictionary<std::string, int>>("json");
    requireValid(!slots.empty());
    for (const auto& [assetID, slot] : slots)
        wear(call.player(), card, slot, ownPiece(call.player(), assetID));
}

void unbind(Call& call) {
    Card& card = ownCard(call.player(), call.text("targetAssetID"));
    for (const int slot : detailOf<std::vector<int>>(call, "slotIDs")) freeSlot(call.player(), card, slot);
}

// Nothing was spent on it. Its builds are as it was found.
bool isUntouched(const Asset& asset, const EquipmentInformation& info) {
    return asset.limit == 0 && asset.rare <= info.rare &&
           std::ranges::none_of(asset.attribute, [](const auto& entry) {
               // Entries of 0 do not count, because reading an attribute with [] as refine does is
               // enough to create one.
               return entry.second > 0 && entry.first != Key::buildID && entry.first != Key::buildID_suffix;
           });
}

// Another piece of the same kind: the chosen one, or else one that nobody would miss.
Asset& spareOf(Call& call, const Piece& piece) {
    // Comparing the addresses keeps the piece that is being improved from being used up as its own
    // material.
    auto isLike = [&](const Asset& other) { return other.id == piece.asset.id && &other != &piece.asset; };
    // For a piece that the player has chosen, only the kind is tested here. The conditions on
    // lock, wearer and earlier improvements hold for the search below, where nobody has pointed at
    // the piece.
    if (const std::string chosen = call.text("targetAssetID"); !chosen.empty()) {
        Asset& spare = ownPiece(call.player(), chosen);
        require(isLike(spare), "server_doesNotFit");
        return spare;
    }
    for (const auto& [assetID, spare] : call.player().asset)
        if (isLike(*spare) && !spare->isLocked && spare->bindingAssetID.empty() &&
            isUntouched(*spare, piece.info))
            return *spare;
    throw Refusal{"server_notEnough"};
}

// `level` refers to the value inside the piece that is to grow: its limit, its rarity or one of
// its attributes. It sets the price and is raised at the end, so it must stay valid while spare
// pieces are given up; spareOf never returns the piece itself.
void raise(Call& call, const Piece& piece, int& level, int highest, int refineType) {
    const std::vector builds{piece.asset.GetAttribute(Key::buildID),
                             piece.asset.GetAttribute(Key::buildID_suffix)};
    const std::vector<Stuff> materials = RefineData::GetRefineRequire(piece.info, refineType, level, builds);
    // A step without materials also counts as the end of growth, so a gap in the data does not
    // give a step for free.
    require(level < highest && !materials.empty(), "server_fullyGrown");
    for (const Stuff& material : materials) {
        // A material with the id of the piece itself means further copies of it, which are
        // separate assets and cannot be paid like items.
        if (material.id != piece.asset.id) {
            pay(call, material.id, material.amount);
            continue;
        }
        // Each copy is searched for only when the one before it has been given up, so the same
        // spare is not found twice.
        for (int i = 0; i < material.amount; ++i) giveUp(call.player(), spareOf(call, piece));
        // Counted once for this material, whatever the number of copies.
        countForTasks(call, deedOf("equipconsume", piece));
    }
    // Reached only when everything has been paid, as each refusal above leaves the function.
    ++level;
}

void refine(Call& call) {
    const Piece piece = chosenPiece(call);
    Deed deed = deedOf("equipenhance", piece);
    int& level = piece.asset.attribute[Key::enhance];
    // `level` is a reference that raise changes, so the old value has to be copied first. Going
    // from 4 to 5, the deed gets 4 here and 5 below.
    deed.levelBefore = level;
    // The highest level depends on the limit and rarity of the piece, so raising those can make
    // room for more.
    raise(call, piece, level, piece.info.GetEnhanceMax(piece.asset.limit, piece.asset.rare),
          piece.info.refineType_enhance);
    deed.level = level;
    countForTasks(call, deed);
}

void refineBonus(Call& call) {
    const Piece piece = chosenPiece(call);
    raise(call, piece, piece.asset.attribute[Key::enhanceBonus], piece.info.max_enhanceBonus,
          piece.info.refineType_enhanceBonus);
}

void limitBreakPiece(Call& call) {
    const Piece piece = chosenPiece(call);
    raise(call, piece, piece.asset.limit, piece.info.limit, piece.info.refineType_limit);
}

void rareUpPiece(Call& call) {
    const Piece piece = chosenPiece(call);
    raise(call, piece, piece.asset.rare, piece.info.GetRareMax(), piece.info.refineType_rare);
}

void drawNewBuilds(Call& call) {
    const Piece piece = chosenPiece(call);
    require(piece.info.CanRefreshBuild(), "server_doesNotFit");
    int option = 0;
    const std::vector<Stuff> price =
        RefineTypeAction::GetReplaceStuff(piece.info.refineType_regacha, option, 0);
    // An empty price means that there is no way to pay for this, not that it is free.
    require(!price.empty(), "server_notEnough");
    pay(call, price);
    drawBuilds(piece.asset, true);
}

// Its slots are filled from 1 upwards.
int customizedSlots(const Asset& asset) {
    // Counts until the first number that is missing: with slots 1, 2 and 4 the result would be 2.
    // Slots must therefore be filled without gaps and cleared all together.
    int slots = 0;
    while (asset.IsAttributeExists(engine::compose(Key::customize_grade, slots + 1))) ++slots;
    return slots;
}

void rollSlot(Call& call, const Piece& piece, int slot, int refineType) {
    payForStep(call, materialsOf(refineType, slot));
    // The index runs from 0 to one less than the number of curves, the grade below from 1 to
    // grade_customize, as the upper end is not drawn. Both keys are always written together, and
    // rolling again replaces both.
    piece.asset.attribute[engine::compose(Key::customize_curveIndex, slot)] =
        Call::random(0, static_cast<int>(piece.info.curveAbility_customize.size()));
    piece.asset.attribute[engine::compose(Key::customize_grade, slot)] =
        Call::random(1, piece.info.grade_customize + 1);
}

void customize(Call& call) {
    const Piece piece = chosenPiece(call);
    const int slot = customizedSlots(piece.asset) + 1;
    require(piece.info.CanCustomize() && slot <= piece.info.max_customize, "server_fullyGrown");
    // The client has to name the slot that comes next. If a request for slot 3 arrives twice, the
    // second finds slot 4 due and is refused instead of being charged.
    requireValid(detailOf<int>(call, "customize_times") == slot);
    rollSlot(call, piece, slot, piece.info.refineType_customize);
}

void customizeAgain(Call& call) {
    const Piece piece = chosenPiece(call);
    const int slot = detailOf<int>(call, "customize_times");
    // Only slots that are already filled can be rolled again; a new one has to go through
    // customize.
    require(slot >= 1 && slot <= customizedSlots(piece.asset), "server_nothingToUndo");
    rollSlot(call, piece, slot, ConfigIntData::GetConfig("equip_customize_refineID_redo"));
}

void clearCustomizing(Call& call) {
    Asset& asset = chosenPiece(call).asset;
    // Counted before anything is erased, since the count rests on the very keys that the loop
    // removes.
    const int slots = customizedSlots(asset);
    require(slots > 0, "server_nothingToUndo");
    payForStep(call, materialsOf(ConfigIntData::GetConfig("equip_customize_refineID_clearAll"), 0));
    for (int slot = 1; slot <= slots; ++slot)
        for (const char* key : {Key::customize_curveIndex, Key::customize_grade})
            asset.attribute.erase(engine::compose(key, slot));
}

void sellPieces(Call& call) {
    auto assetIDs = detailOf<std::vector<std::string>>(call, "assetIDs");
    if (assetIDs.empty()) assetIDs.push_back(call.text("assetID"));
    int gold = 0;
    for (const std::string& assetID : assetIDs) {
        const Piece piece = pieceOf(call, assetID);
        require(piece.info.canSell, "server_notForSale");
        // With 100 gold for each rarity and 5 for each level, a piece of rarity 4 at level 10
        // brings 4 * 100 + 10 * 5 = 450. This has to be added up before giveUp, after which the
        // piece must not be read.
        gold += piece.asset.rare * growthRules().goldPerRarityOfASoldPiece +
                piece.asset.GetAttribute(Key::enhance) * growthRules().goldPerLevelOfASoldPiece;
        giveUp(call.player(), piece.asset);
    }
    sendResult(call, {{ConfigIntData::GetConfig("itemIDForGold"), gold}});
}

void lockAssets(Call& call) {
    const bool areCards = call.text("collection") == "Card";
    // Any other collection is refused; without this test it would be taken for equipment below.
    requireValid(areCards || call.text("collection") == "Asset");
    for (const auto& [assetID, isLocked] : call.get<std::vector<AssetLocker>>("list"))
        (areCards ? ownCard(call.player(), assetID) : ownPiece(call.player(), assetID)).isLocked = isLocked;
    call.sendOwn({areCards ? "card" : "asset"});
}

// There are two separate ranges. With 10 presets on a page, 3 pages and a VIP start of 1000, ids 0
// to 29 are open to everybody; two extra pages add 1000 to 1019. Ids from 30 to 999 belong to
// neither and stay closed.
bool isOpenPreset(int id) {
    const int perPage = ConfigIntData::GetConfig("preset_preTab_max_size");
    const int firstOfVIP = ConfigIntData::GetConfig("preset_vipStartID");
    if (id < firstOfVIP) return id >= 0 && id < perPage * ConfigIntData::GetConfig("preset_tab_max_size");
    return id - firstOfVIP < perPage * vipExtra(VIPCurveData::TYPE::PresetPage);
}

void fillPreset(Player& player, Preset& preset, const engine::Dictionary<std::string, std::string>& wanted) {
    // Emptied first, so a slot that the request does not name, or names with an empty text, ends
    // up free.
    preset.reference = {};
    // Goes by the slots that exist rather than by the request, so unknown keys are ignored. Each
    // piece is looked up among the player's own before its ID is stored.
    for (int slot = 0; slot < ConfigIntData::GetConfig("equipmentType_max_size"); ++slot)
        if (const std::string* assetID = wanted.get(slotKey(slot)); assetID && !assetID->empty())
            preset.reference[slotKey(slot)] = ownPiece(player, *assetID).assetID;
}

// What the request leaves out stays.
void setPreset(Call& call) {
    const int id = call.integer("id");
    // Has to come before the next line, where [] creates a preset that does not exist yet.
    require(isOpenPreset(id), "server_locked");
    Preset& preset = call.player().preset[Preset::GetKey(id)];
    preset.id = id;
    if (const std::string name = call.text("name"); !name.empty()) {
        // The default names, which clients send back, may be longer than those that players can type.
        constexpr size_t longestName = 100;
        requireValid(name.size() <= longestName);
        preset.name = name;
    }
    // The optional tells a missing reference from an empty one: without it the pieces stay as they
    // are, while an empty dictionary clears the preset.
    if (const auto wanted =
            call.get<std::optional<engine::Dictionary<std::string, std::string>>>("reference"))
        fillPreset(call.player(), preset, *wanted);
    call.sendOwn({"preset"});
}

const Commands equipmentCommands{{"LockAssets", lockAssets}, {"SetPreset", setPreset}};

const Actions equipmentActions("equip", {{"bind", bind},
                                         {"unbind", unbind},
                                         {"refine", refine},
                                         {"refineBonus", refineBonus},
                                         {"limitbreak", limitBreakPiece},
                                         {"rareup", rareUpPiece},
                                         {"regacha", drawNewBuilds},
                                         {"customize", customize},
                                         {"reCustomize", customizeAgain},
                                         {"clearCustomize", clearCustomizing},
                                         {"sell", sellPieces}});

}  // namespace

}  // namespace server
