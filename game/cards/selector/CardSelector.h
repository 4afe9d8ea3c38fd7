#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/cards/lists/CardGrid.h"
#include "game/cards/selector/CardSelection.h"
#include "game/masterdata/cards/CardData.h"
#include "game/ui/screens/UIViewFlow.h"

class UIButton;
class UICard;
class UITemplateCard;

// The screen on which the player picks cards, for whoever asks: get it, set it up, open it. With a limit of
// one a tap ends it; else OK does. It hides before it calls back.
class CardSelector : public UIViewFlow {
  public:
    enum class Type { TEAM = 0, CASTLE = 1, OTHER = 99 };  // in a team each card keeps its place
    using AssetIDs = std::vector<std::string>;
    using OneChosen = engine::Handler<const std::string&>;  // "" for "take out"
    using ManyChosen = engine::Handler<const AssetIDs&>;    // a function's result is ignored

    inline static CardData::Type targetCardType = CardData::Type::Unit;  // of the pick in progress
    static CardSelector* GetCardSelectorUI();                            // still hidden, unless it is open

    engine::Handler<> updateCB;  // a tile's card has got another look

    // The texts are the captions `uiHint` + "_title", "_hint" and "_empty".
    void Setup(AssetIDs displayList, bool canRemoveOrigin, const std::string& uiHint, OneChosen okCB,
               engine::Handler<> noCB = {}, CardData::Type cardType = CardData::Type::Unit);
    void Setup(Type type, AssetIDs displayList, AssetIDs defaultSelect, int limit, bool canEmpty,
               const std::string& uiHintKey, ManyChosen okCB, engine::Handler<> noCB = {});
    void SetUpBonusHintByAreaQuestID(int areaID = -1, int questID = -1);
    void Open() { object()->setActive(true); }

    void Ok();
    void Cancel();
    void RemoveOne() { SelectOne(""); }
    void SelectOne(std::string assetID);
    void SelectAll() { Select(specifyDisplayList); }  // also what the filter hides
    void DeSelectAll() { Select({}); }
    void DeSelectCard(const std::string& cID);  // all but that one
    void ClickCardCB(UITemplateCard* tile, std::shared_ptr<Asset> asset);
    void SortNFilterCB() { build.Start(*this, ShowList()); }
    void RefreshWhenSellCardCB() { SortNFilterCB(); }
    int SelectingCounter() const { return selection.Count(); }

    void enabled() override;

  private:
    void Begin(AssetIDs displayList, CardData::Type cardType, const std::string& hintKey,
               engine::Handler<> noCB);
    void ShowTexts(const std::string& hintKey);
    void CardTypeSwitchShow(CardData::Type cardType);
    void StartList();
    engine::Routine<> ShowList();
    void SetupTile(int index, const std::shared_ptr<Card>& card, UICard* tile);
    void Mark(UICard& tile) const;
    void Select(AssetIDs assetIDs);
    void RefreshSelectUI();
    void UpdateOkBtnState();

    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<UIRecycleGrid> grid_Unit, grid_MemoryCard;
    engine::Ref<engine::Label> titleLabel, hintLabel, emptyLabel, selectorHintLabel;
    engine::Ref<UISortNFilterHint> sfoHint;
    engine::Ref<engine::Container> uitable;
    engine::Ref<engine::Object> okBtn, removeOneBtn, selectAllBtn, deSelectAllBtn;
    engine::Ref<UIButton> button_ok;

    AssetIDs specifyDisplayList;
    CardSelection selection;
    bool canSelectEmpty = false;
    int areaID = -1, questID = -1;
    OneChosen closeOneCB;
    ManyChosen closeManyCB;
    engine::Handler<> cancelCB;
    CardGrid::Build build;

    FIELDS(CardSelector, UIViewFlow, scrollView, grid_Unit, grid_MemoryCard, titleLabel, hintLabel,
           emptyLabel, selectorHintLabel, sfoHint, uitable, okBtn, button_ok, removeOneBtn, selectAllBtn,
           deSelectAllBtn)
    ACTIONS(Ok, Cancel, RemoveOne, SelectAll, DeSelectAll)
};
