#pragma once

#include <string>
#include <vector>

#include "game/cards/lists/CardGrid.h"
#include "game/ui/screens/UIViewFlow.h"

class Asset;
class EmbeddedProfile;
class UICard;
class UITab;
class UITemplateCard;

// The player's characters or, with the display type "MemoryCardPanel", memory cards. A tap leads to the
// card's profile: the one that stands beside the list, or else the full screen. It is a part of another
// screen.
class UICardPanel : public UIViewFlow {
  public:
    inline static engine::Ref<UICardPanel> Instance;  // shown last

    engine::Ref<engine::Label> titleLabel;
    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<UISortNFilterHint> sfoHint;
    engine::Ref<UITab> uiTab;
    engine::Ref<EmbeddedProfile> subInfo;
    engine::Ref<engine::Object> nonSelectedSubHint;  // in its place

    std::vector<std::string> cardList;  // asset ids in the order shown
    std::shared_ptr<Asset> selectCard;

    void SortNFilterCB() { build.Start(*this, ShowList()); }
    void RefreshWhenSellCardCB() { SortNFilterCB(); }
    void ClickCardCB(UITemplateCard* row, std::shared_ptr<Asset> asset);
    void OpenCardProfile();
    void EnterMopup();

    void enabled() override;
    void Close() override { object()->setActive(false); }

  private:
    bool ListsMemoryCards() const;
    CardGrid::Cards CardsOfTab() const;
    engine::Routine<> ShowList();
    void SetupTile(int index, const std::shared_ptr<Card>& card, UICard* tile);
    void Mark(UICard& tile) const;
    void HideProfile();

    CardGrid::Build build;

    FIELDS(UICardPanel, UIViewFlow, titleLabel, scrollView, sfoHint, nonSelectedSubHint, uiTab, subInfo)
    ACTIONS(OpenCardProfile, EnterMopup)
};
