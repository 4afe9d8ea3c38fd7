#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ScrollView.h"
#include "game/masterdata/features/HelperData.h"

// Leafs through pages of help. Paging wraps around, though the arrows hide at the ends.
class Pager : public engine::Component {
  public:
    void SetupFromData(const Rows<HelperInformation>& infos);  // shown at the next enabling
    void Next() { Turn(1); }
    void Perv() { Turn(-1); }

    void enabled() override { Refresh(); }

  private:
    void Turn(int pages);
    void Refresh();

    int count = 0;  // the page that is shown
    std::vector<std::string> Caption, Content;
    std::vector<engine::AssetPtr<engine::Texture>> Pic;
    engine::Ref<engine::Label> CaptionLabel, ContentLabel;
    engine::Ref<engine::ScrollView> ContentScrollView;
    engine::Ref<engine::Picture> Tex;
    engine::Ref<engine::Object> NextBtn, PrevBtn;

    FIELDS(Pager, Component, count, Caption, Pic, Content, CaptionLabel, ContentScrollView, ContentLabel, Tex,
           NextBtn, PrevBtn)
    ACTIONS(Next, Perv)
};
