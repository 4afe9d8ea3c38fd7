/*
 * Shows the icon and name of an equipment type, and hides itself if the type has no row.
 */
#include "game/equipment/detail/UIEquipType.h"

#include "game/ui/cards/OptionalWidgets.h"

void UIEquipType::Setup(Row<EquipTypeInformation> row, bool active) {
    if (!row) return;
    info = std::move(row);
    Setup(info->id, active);
}

void UIEquipType::Setup(int typeID, bool active) {
    id = typeID;
    if (object()->isActiveInScene()) return RefreshUI();
    // Switching it on runs enabled(), which draws it; otherwise the id waits until then.
    if (active) object()->setActive(true);
}

void UIEquipType::RefreshUI() {
    if (!info || info->id != id) info = id > 0 ? EquipTypeData::GetDataInfo(id) : nullptr;
    if (!info) return object()->setActive(false);
    info->GetSprite(icon);
    OptionalWidgets::Write(typeName, info->GetName());
}
