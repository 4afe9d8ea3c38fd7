#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "game/net/apidata/CampaignInfo.h"

// The entrance of one campaign in the hub. Its template may leave out any widget.
class CampaignButton : public engine::Component {
  public:
    enum class LobbyType { None = 0, Main = 1, Sub = 2 };  // a fixed button, the large slot, the others

    std::string type;  // the campaign's key
    LobbyType lobbyType = LobbyType::None;

    void Setup(std::string _type, LobbyType _lobbyType = LobbyType::None);
    void RefreshUI();
    void DisableButton() { object()->setActive(false); }
    void OnClk();

    void enabled() override { RefreshUI(); }

  private:
    void ShowBanner();

    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::Label> iconName, restTime, displayMsg;
    engine::Ref<engine::Picture> texture;
    engine::Ref<engine::ProgressBar> progress;

    engine::Ref<engine::Object> prefab;
    std::string shownBanner;
    std::shared_ptr<CampaignInfo> info;

    FIELDS(CampaignButton, engine::Component, type, icon, iconName, texture, restTime, progress, displayMsg)
    ACTIONS(OnClk, RefreshUI, DisableButton)
};
