#pragma once

#include <string>

#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"

enum class MarqueeDirection { up = 0, down = 1, left = 2, right = 3 };
ENUM_NAMES(MarqueeDirection, up, down, left, right)

// Scrolls a label that is longer than its clipping panel: it rests, scrolls to its end, rests, and slides out
// while a copy slides into its first place. It stands on the label's object.
class LabelMarquee : public engine::Component {
  public:
    using direction = MarqueeDirection;

    engine::Ref<engine::Panel> rootPanel;
    engine::Ref<engine::Label> label;
    direction dir = direction::left;
    float waitTime = WAIT_TIME;
    float moveSpeed = MOVE_SPEED, backSpeed = BACK_SPEED;  // units in a second
    bool jumpBack = false;                                 // instead of sliding out
    glm::vec3 originLocalPos{0}, localPosOffset{0};

    void Init();

    // Each starts a move and tells whether the label is too long; its callback follows when the move has
    // ended.
    bool CheckLabel();
    void MoveCB();
    bool CheckLabelNext();
    void MoveCBNext();
    bool CheckLabelBack();  // the other way home: backwards
    void MoveCBBack();

    void enabled() override { Init(); }
    void disabled() override { DropCopy(); }
    void frame() override;

  private:
    static constexpr float WAIT_TIME = 5, MOVE_SPEED = 100, BACK_SPEED = 500;

    enum class Phase { AtStart = 0, Moving = 1, AtEnd = 2 };

    bool IsVertical() const { return dir == direction::up || dir == direction::down; }
    glm::vec3 Forward() const;
    float PanelSize() const;
    float Overflow() const;
    bool MoveIfLong();
    void Rest(Phase phase);
    void MakeCopy();
    void DropCopy();

    engine::Ref<LabelMarquee> newLabel;  // of the copy
    float counter = 0;
    bool isLong = false;
    std::string cacheText;
    Phase type = Phase::AtStart;

    FIELDS(LabelMarquee, Component, rootPanel, label, dir, waitTime, moveSpeed, backSpeed, jumpBack,
           originLocalPos, localPosOffset)
    ACTIONS(Init, MoveCB, MoveCBNext, MoveCBBack)
};
