#include "game/ui/cards/UISortNFilterObject.h"

#include "engine/base/Number.h"
#include "game/assets/DownloadImgManager.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/features/TaskGroupData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/EquipTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"

using namespace OptionalWidgets;

namespace {

constexpr std::string_view EQUIP_TYPE_FILTER = "EQUIPTYPE_";

std::string NameOf(const Row<SerialDataInfo>& row) {
    return row ? row->GetName() : "";
}

}  // namespace

void UISortNFilterObject::enabled() {
    if (displayType.empty() || key.empty() || !cb) return Show(this, false);
    RefreshUI();
}

void UISortNFilterObject::RefreshUI() {
    if (typeLabel) typeLabel->setText(Name());
    if (typeIcon) ShowIcon();
    if (typeTexture && displayType == "taskGroup") ShowBanner();
    Show(isSelectThis, isThis);
}

std::string UISortNFilterObject::Name() const {
    if (const size_t at = key.find('@'); at != key.npos) return key.substr(at + 1);
    if (const size_t at = key.find(EQUIP_TYPE_FILTER); at != key.npos) {
        const auto type = engine::parseInt(key.substr(at + EQUIP_TYPE_FILTER.size()));
        return type ? NameOf(EquipTypeData::GetDataInfo(*type)) : "";
    }
    if (displayType != "card") return Caption::Get("2_lobby_" + displayType + "_" + key);
    const auto cardID = engine::parseInt(key);
    return cardID ? NameOf(CardData::GetDataInfo(*cardID)) : Caption::Get("ui_filter_character_0");
}

void UISortNFilterObject::ShowIcon() {
    typeIcon->setSpriteName("icon_" + displayType + "_" + key);
    typeIcon->sizeToPicture();
    Show(typeIcon, typeIcon->isValid());
}

void UISortNFilterObject::ShowBanner() {
    const size_t at = key.find('@');
    const auto groupID = at != key.npos ? engine::parseInt(key.substr(0, at)) : std::nullopt;
    const Row<TaskGroupInformation> group = groupID ? TaskGroupData::GetDataInfo(*groupID) : nullptr;
    const bool hasBanner = group && !group->bannerURL.empty();
    Show(typeTexture, hasBanner);  // the row may have stood for another group before
    if (hasBanner) DownloadImgManager::GetInstance()->DownloadImg(group->bannerURL, typeTexture);
}
