#pragma once

#include "engine/scene/Object.h"
#include "game/events/ranking/UIRankInfo.h"
#include "game/net/apidata/CampaignInfo.h"

// A template holds a rank widget for each kind of campaign, and tells them apart by their names.
namespace RankLayouts {

using List = std::vector<engine::Ref<engine::Object>>;

inline std::string NameOf(const CampaignInfo& campaign) {
    return campaign.type + "_" + std::to_string(campaign.bossHPType);
}

// Shows only the one of that name, and gives its widget if it has one.
inline UIRankInfo* Show(const List& layouts, const std::string& name) {
    UIRankInfo* shown = nullptr;
    for (engine::Object* layout : layouts) {
        if (!layout) continue;
        layout->setActive(layout->name == name);
        if (layout->name == name) shown = layout->get<UIRankInfo>();
    }
    return shown;
}

}  // namespace RankLayouts
