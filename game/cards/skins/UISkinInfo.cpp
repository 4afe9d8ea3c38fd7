/*
 * Gathers the looks of a card and draws one of them as a row. Setup keeps a copy of the look, and
 * a tap hands control back through the handler that came with it.
 */
#include "game/cards/skins/UISkinInfo.h"

#include "engine/widgets/Sprite.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

std::vector<SkinObjData> SkinObjData::LooksOf(int cardID) {
    const ClientData& player = ClientData::instance();
    std::vector<SkinObjData> looks{{nullptr, CardData::GetDataInfo(cardID),
                                    LookUp::first(player.myCards, &Card::id, cardID) != nullptr}};
    const auto isForCard = [&](const ItemInformation& item) {
        return item.param1 == cardID && item.HasUsage(ItemUsageType::Skin);
    };
    // For a skin item, param1 is the card it belongs to and param2 the card row that draws the
    // look. Holding at least one of the item makes the look owned.
    for (const Row<ItemInformation>& item : ItemData::GetInfosByCondition(isForCard))
        looks.push_back({item, CardData::GetDataInfo(item->param2), player.GetItemAmount(item->id) > 0});
    return looks;
}

int SkinObjData::ItemID() const {
    return skinItemData ? skinItemData->id : 0;
}

std::string SkinObjData::Name() const {
    return skinItemData ? skinItemData->GetName() : Caption::Get("2_lobby_skin_original");
}

void UISkinInfo::Setup(const SkinObjData& skinObjData, engine::Handler<> onClick) {
    thisSkinObjData = skinObjData;
    clickCB = std::move(onClick);
    SkinViewModel();
}

void UISkinInfo::SkinViewModel() {
    const SkinObjData& look = thisSkinObjData;
    const bool hasIcon = look.cardData && look.cardData->GetSprite(icon);
    if (icon && !hasIcon) engine::logWarning("Setup MyUnitSprite failed (small sprite)");
    OptionalWidgets::Show(icon, hasIcon);
    OptionalWidgets::Write(skinName, look.Name());
    OptionalWidgets::Show(lockObj, !look.isOwn);
    OptionalWidgets::Show(selectObj, look.isPreview);
}

void UISkinInfo::OnClick_PreviewSkin() {
    // Runs a copy, because the handler from SkinPanel sets this row up again and so replaces
    // clickCB during the call. A tap on the look already shown does nothing.
    if (!thisSkinObjData.isPreview) engine::Handler<>{clickCB}();
}
