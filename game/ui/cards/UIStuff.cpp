#include "game/ui/cards/UIStuff.h"

#include "game/masterdata/BaseDataInfo.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/ThingLooks.h"
#include "game/userdata/ClientData.h"

using namespace OptionalWidgets;

namespace {

constexpr int FIRST_CURRENCY = 10000, LAST_CURRENCY = 10009;

}  // namespace

void UIStuff::enabled() {
    if (!isSetup) Setup();
}

void UIStuff::Setup(const Stuff& data, bool needInitial) {
    asset = nullptr;
    id = data.id;
    amount = data.amount;
    if (needInitial) Setup();
}

void UIStuff::Setup(std::shared_ptr<Asset> owned, Callback onClick, Callback onPress, bool needInitial) {
    asset = std::move(owned);
    clkCB = std::move(onClick);
    pressCB = std::move(onPress);
    id = asset ? asset->id : UNSET;
    amount = 1;
    if (needInitial) Setup();
}

void UIStuff::Setup() {
    const BaseDataInfo rows(id);
    if (!rows.originInfo) return Clear();
    DrawPicture(rows);
    DrawCounts(rows);
    DrawTexts(rows);
    isSetup = true;
}

void UIStuff::DrawPicture(const BaseDataInfo& rows) {
    const SerialDataInfo& info = *rows.originInfo;
    const bool usesCardIcon = cardIcon && (rows.cardInfo || rows.equipInfo);
    Show(usesCardIcon ? stuffIcon : cardIcon, false);
    info.GetSprite(usesCardIcon ? cardIcon : stuffIcon);
    if (rows.itemInfo)
        rows.itemInfo->GetSmallSprite(stuffIcon_small);
    else
        Show(stuffIcon_small, false);

    ThingLooks::ShowRareLetter(rareIcon, info.rare);
    ThingLooks::ShowBorder(borderIcon, info, !info.borderName.empty());
    ThingLooks::ShowSecondIcons(secondIcon, info);
    info.GetTexture(stuffTexture);
}

void UIStuff::DrawCounts(const BaseDataInfo& rows) {
    const int owned = ClientData::instance().GetAmount(id);
    const bool showsAmount = StuffNum && amount != UNSET && !(disableNumWhenZero && amount < 1);
    Write(StuffNum, std::to_string(amount));
    Show(StuffNum, showsAmount);
    Show(StuffNumKey, showsAmount);
    if (StuffNum && needCheckNumEnough)
        StuffNum->setColour(owned < amount ? StuffNumNotEnoughColor : StuffNumOriginColor);

    const bool showsOwned = !(rows.itemInfo && rows.itemInfo->HasUsage(ItemUsageType::TASK_PT));
    Write(StuffOwnNum, std::to_string(owned));
    Show(StuffOwnNum, showsOwned);
    Show(StuffOwnNumKey, showsOwned);
}

void UIStuff::DrawTexts(const BaseDataInfo& rows) {
    const std::string name = rows.originInfo->GetName();
    Write(StuffName, name);
    const std::string heading = infoNeedName ? "【" + name + "】\n" : "";
    Write(StuffInfo, rows.itemInfo || rows.equipInfo ? heading + rows.originInfo->GetInfo() : "");
    if (infoView) infoView->resetPosition();
}

void UIStuff::Clear() {
    asset = nullptr;
    id = amount = UNSET;
    isSetup = false;
    for (const auto* icon : {&cardIcon, &stuffIcon, &stuffIcon_small}) Show(*icon, false);
    Show(stuffTexture, false);
    for (const auto* label : {&StuffNum, &StuffOwnNum, &StuffInfo}) Write(*label, "");
    for (const auto* shown : {&StuffNumKey, &StuffOwnNumKey, &selectorUI}) Show(*shown, false);
    Show(starsGrid, true);
}

void UIStuff::ShowInfo() {
    if (StuffInfo) Show(StuffInfo->object()->parent(), true);
}

void UIStuff::ShowSpeedAccess() {
    if (id < FIRST_CURRENCY || id > LAST_CURRENCY)
        uiHooks.lobby.ExecuteCommand(LobbyServices::SPEED_ACCESS, id, amount, {});
}

void UIStuff::SelectThis(bool yes) {
    Show(selectorUI, yes);
}
