#pragma once

#include <vector>

#include "engine/widgets/Label.h"
#include "game/masterdata/things/BuildData.h"

class BaseScrollView;

// The builds that a card wears, with how many of its pieces bear each: inside the profile, or as a window.
class UIBuildInfoList : public engine::Component {
  public:
    // `builds` has one id for each worn piece. Without `infos` their rows are looked up.
    static void OpenList(const std::vector<int>& builds, const Rows<BuildInformation>& infos = {});
    void Setup(const std::vector<int>& builds, const Rows<BuildInformation>& infos = {});

    void ShowDetail() { OpenList(builds, infos); }
    void Close();

  private:
    engine::Ref<engine::Label> title;
    engine::Ref<BaseScrollView> scrollView;
    std::vector<int> builds;
    Rows<BuildInformation> infos;

    FIELDS(UIBuildInfoList, engine::Component, title, scrollView)
    ACTIONS(ShowDetail, Close)
};
