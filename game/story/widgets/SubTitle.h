/*
 * Writes a chapter's title and subtitle into their labels; either label may be absent, and its
 * text is then left out.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"

// The card that opens a chapter.
class SubTitle : public engine::Component {
  public:
    void Setup(const std::string& Title, const std::string& subTitle) {
        if (TitleLabel) TitleLabel->setText(Title);
        if (subTitleLabel) subTitleLabel->setText(subTitle);
    }

  private:
    engine::Ref<engine::Label> subTitleLabel, TitleLabel;

    FIELDS(SubTitle, Component, subTitleLabel, TitleLabel)
};
