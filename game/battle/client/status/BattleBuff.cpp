/*
 * Fills the widgets of one buff from its master data row, and from a running buff where there is
 * one. Without a row, everything falls back to the placeholders of ResetUI.
 */
#include "game/battle/client/status/BattleBuff.h"

#include "engine/widgets/Sprite.h"
#include "game/battle/client/status/BuffIcon.h"
#include "game/battle/core/Buff.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/ui/cards/OptionalWidgets.h"

using OptionalWidgets::Write;

void BattleBuff::Setup(Row<BuffInformation> info, const Buff* buff) {
    constexpr int longestShown = 256;
    // A row from the caller wins; the buff's own ID is looked up only without one.
    if (!info && buff) info = BuffData::GetDataInfo(buff->BuffID);
    if (!info) return ResetUI();

    dataInfo = info;
    Write(BuffName, info->GetName());
    Write(BuffInfo, info->GetInfo());
    if (buff) Write(Stack, std::to_string(buff->Stack));
    Write(MaxStack, std::to_string(info->maxStack));
    // A running buff shows the turns it has left, otherwise the row's full length. 256 is still
    // written as a number, 257 as "--".
    const int turns = buff ? buff->LeftTurn : info->turn;
    Write(Turn, turns > longestShown ? "--" : std::to_string(turns));
    ShowBuffIcon(Sprite, info.get());
}

void BattleBuff::Setup_byId(int id) {
    Setup(BuffData::GetDataInfo(id), nullptr);
}

void BattleBuff::ResetUI() {
    for (engine::Label* label : {BuffInfo, Stack, MaxStack}) Write(label, "");
    for (engine::Label* label : {BuffName, Turn}) Write(label, "??");
    SetDefaultIcon();
}

void BattleBuff::SetDefaultIcon() {
    ShowBuffIcon(Sprite, nullptr);
}
