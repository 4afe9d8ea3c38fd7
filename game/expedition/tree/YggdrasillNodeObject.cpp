/*
 * Shows one node of the ability tree: SetData writes its texts and shapes the line to its
 * prerequisite, and SetNodeSatate switches between the three looks. The two are independent, so a
 * change of state leaves the texts alone.
 */
#include "game/expedition/tree/YggdrasillNodeObject.h"

#include "engine/base/Random.h"
#include "engine/base/Rounding.h"
#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"

void YggdrasillNodeObject::SetData(TreeRules::Node data) {
    using OptionalWidgets::Write;
    Data = std::move(data);
    // A null row is stored, but the widgets keep what they showed. ShowConnector reads Data
    // unchecked and relies on this return.
    if (!Data) return;
    const std::string key = TreeRules::GetAbilityKey(*Data);
    const bool isRate = Data->ValueIsDouble();
    const double value = isRate ? Data->GetDoubleValue() : Data->GetIntValue();
    Write(abilityTitleLabel, Caption::Get("ability_" + key));
    Write(abilityValueLabel,
          isRate ? Caption::Get("2_lobby_yggdrasill_abilityValue_double", engine::roundTo(value * 100, 6))
                 : Caption::Get("2_lobby_yggdrasill_abilityValue_int", value));
    // The detail text receives the raw value, 0.07 and not 7.
    Write(detailLabel, engine::compose(Caption::Get("2_lobby_yggdrasill_nodeDetail_" + key), value));
    ShowConnector();
}

void YggdrasillNodeObject::ShowConnector() {
    OptionalWidgets::Show(lineSprite, Data->requireID >= 0);
    if (!lineSprite || Data->requireID < 0) return;
    // Without variants to choose from, the sprite keeps its picture.
    if (lineSpriteMax > 0)
        lineSprite->setSpriteName(
            engine::compose(lineSpriteNameFormat, engine::generalRandom().range(0, lineSpriteMax)));
    // Grows with the node's offset: a height of 100 plus 20 per step gives 140 for an offset of 2.
    lineSprite->setSize({lineOriginWidth + lineOffsetWidth * Data->offset,
                         lineOriginHeight + lineOffsetHeight * Data->offset});
}

void YggdrasillNodeObject::SetNodeSatate(State state) {
    nodeState = state;
    OptionalWidgets::Show(learnedObject, state == State::Learned);
    OptionalWidgets::Show(unlearnedObject, state == State::Unlearned);
    OptionalWidgets::Show(lockedObject, state == State::Locked);
    if (lineSprite) lineSprite->setColour(state == State::Locked ? lineColor_locked : lineColor_origin);
}
