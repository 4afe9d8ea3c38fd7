#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/expedition/tree/TreeRules.h"

// One node of the ability tree: on the tree, in the detail and in the list of what is about to be learned.
class YggdrasillNodeObject : public engine::Component {
  public:
    using State = TreeRules::State;

    TreeRules::Node Data;

    void SetData(TreeRules::Node data);
    State NodeState() const { return nodeState; }
    void SetNodeSatate(State state);

  private:
    void ShowConnector();

    engine::Ref<engine::Label> abilityTitleLabel, abilityValueLabel, detailLabel;
    engine::Ref<engine::Object> learnedObject, unlearnedObject, lockedObject;
    engine::Ref<engine::Sprite> lineSprite;  // leads to the node before; each step of offset enlarges it
    int lineOriginWidth = 0, lineOriginHeight = 0, lineOffsetWidth = 0, lineOffsetHeight = 0;
    glm::vec4 lineColor_origin{1}, lineColor_locked{1};
    int lineSpriteMax = 0;  // variants
    std::string lineSpriteNameFormat;
    State nodeState = State::Locked;

    FIELDS(YggdrasillNodeObject, Component, abilityTitleLabel, abilityValueLabel, detailLabel, learnedObject,
           unlearnedObject, lockedObject, lineSprite, lineOriginWidth, lineOriginHeight, lineOffsetWidth,
           lineOffsetHeight, lineColor_origin, lineColor_locked, lineSpriteMax, lineSpriteNameFormat)
};
