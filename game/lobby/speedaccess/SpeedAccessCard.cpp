/*
 * Puts one row of data on its widgets and decides what a tap does. Setup asks once whether the
 * command can run and keeps the reason against it in invalidHint; Clk goes by that stored answer
 * until the next Setup.
 */
#include "game/lobby/speedaccess/SpeedAccessCard.h"

#include "game/assets/FileManager.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUp_.h"

using OptionalWidgets::Write;

void SpeedAccessCard::Setup(const SpeedAccessData& data, Callback chosen) {
    command = data.command;
    cb = std::move(chosen);
    invalidHint = command ? CommandManager::PrecheckCanExecute(*command) : "";

    // Text in the data wins over that of the command. A heading has no command, so its empty texts
    // stay empty.
    Write(title, data.title.empty() && command ? command->displaySpeedAccessTitle : data.title);
    Write(subTitle, data.subTitle.empty() && command ? command->displaySpeedAccessSubTitle : data.subTitle);
    Write(lockHint, invalidHint);
    OptionalWidgets::Show(lockHint, !invalidHint.empty());
    GetSprite(data.iconName);
    SetupUID(data.UID.empty() && command ? command->GetUID() : data.UID);
}

bool SpeedAccessCard::GetSprite(const std::string& iconName) {
    if (!iconSprite) return false;
    const FileManager::Path path = FileManager::AnalysisPath(iconName);
    const auto atlas = path.bundle.empty() ? nullptr : FileManager::LoadIcon(path.bundle);
    if (atlas) iconSprite->setAtlas(atlas);
    iconSprite->setSpriteName(path.asset);
    // A path without a bundle keeps the present atlas. If a named bundle gives no atlas, the icon
    // is hidden even when the old atlas has a sprite of that name.
    const bool isValid = (atlas || path.bundle.empty()) && iconSprite->isValid();
    OptionalWidgets::Show(iconSprite, isValid);
    return isValid;
}

void SpeedAccessCard::Clk() {
    if (!command) return;
    if (invalidHint.empty()) return cb(CommandData(*command));  // what it opens may fill this row anew
    UIPopUp_::Open(Caption::Get("uipop_system"), invalidHint, UIPopUp_::Action());
}
