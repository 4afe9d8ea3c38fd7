/*
 * Draws a guild's flag and lets the player step through its emblems, backgrounds and colours. Each
 * change goes through a setter that records the id in flagInfo and then updates the sprite, so
 * GetFlag returns the current choice even where a sprite is missing.
 */
#include "game/guild/entrance/UIKnightFlagIcon.h"

#include "engine/widgets/Sprite.h"
#include "game/assets/FileManager.h"
#include "game/masterdata/config/ColorSettingData.h"
#include "game/masterdata/features/KnightFlagData.h"

namespace {

void ShowFlagPart(engine::Sprite* sprite, int id, KnightFlagType type) {
    const Row<KnightFlagInformation> part = KnightFlagData::GetDataInfo(id, type);
    if (!sprite || !part) return;
    sprite->setAtlas(FileManager::LoadIcon(part->bundleName, part->atlasName));
    sprite->setSpriteName(part->iconName);
}

// From an id that is none of the choices, forwards leads to the first and backwards to the last.
template <class Choice>
int ChoiceBeside(const Rows<Choice>& choices, int id, int step) {
    if (choices.empty()) return id;
    const auto found =
        std::ranges::find_if(choices, [id](const Row<Choice>& choice) { return choice->id == id; });
    if (found == choices.end()) return (step > 0 ? choices.front() : choices.back())->id;
    return choices[(found - choices.begin() + step + std::ssize(choices)) % std::ssize(choices)]->id;
}

}  // namespace

void UIKnightFlagIcon::Setup(const KnightInfo::Flag& flag) {
    SetBaseID(flag.backgroundID);
    SetBaseColor(flag.backgroundColor);
    SetMainID(flag.iconID);
    SetMainColor(flag.iconColor);
}

void UIKnightFlagIcon::SetBaseID(int id) {
    // The id is recorded before the lookup, so later steps start from it even if no picture was
    // found.
    flagInfo.backgroundID = id;
    ShowFlagPart(baseFlagSprite, id, KnightFlagType::background);
}

void UIKnightFlagIcon::SetMainID(int id) {
    flagInfo.iconID = id;
    ShowFlagPart(mainFlagSprite, id, KnightFlagType::main);
}

void UIKnightFlagIcon::SetBaseColor(int id) {
    flagInfo.backgroundColor = id;
    if (baseFlagSprite) baseFlagSprite->setColour(ColorSettingData::GetFlagColor(id));
}

void UIKnightFlagIcon::SetMainColor(int id) {
    flagInfo.iconColor = id;
    if (mainFlagSprite) mainFlagSprite->setColour(ColorSettingData::GetFlagColor(id));
}

void UIKnightFlagIcon::StepBase(int step) {
    SetBaseID(
        ChoiceBeside(KnightFlagData::GetDataInfos(KnightFlagType::background), flagInfo.backgroundID, step));
}

void UIKnightFlagIcon::StepMain(int step) {
    SetMainID(ChoiceBeside(KnightFlagData::GetDataInfos(KnightFlagType::main), flagInfo.iconID, step));
}

// Background and emblem share one table of colours.
int UIKnightFlagIcon::ColourBeside(int id, int step) {
    return ChoiceBeside(ColorSettingData::GetTable(), id, step);
}
