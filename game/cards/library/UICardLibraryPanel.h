#pragma once

#include <vector>

#include "game/cards/lists/CardGrid.h"
#include "game/cards/selector/ISpecifyCharacter.h"
#include "game/masterdata/MasterTable.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class Toggle;
}

class Asset;
class CircleStatus;
class DataSource;
class UITemplateCard;

// The catalogue of all cards, owned or not, in four views. It is a section of the library, for companions or
// for monsters, and also the screen of one character's cards.
class UICardLibraryPanel : public UIViewFlow, public ISpecifyCharacter {
  public:
    enum class LibraryType { Unit = 0, Ability = 1, Memory = 2, ITEM = 3 };

    std::vector<int> cardList;  // ids in the order shown

    static UICardLibraryPanel* GetLibrarySpecificUI();

    void SpecifyCharacterID(int baseCardID) override;
    void ClearFilterCardList() { filterCardList.clear(); }
    void UpdateUI();
    void SwitchLibrary(int libraryTypeInt, engine::Toggle* toggle);
    void SortNFilterCB();
    void ClickCardCB(UITemplateCard* row, std::shared_ptr<Asset> asset);

    void enabled() override;
    void Close() override;

  private:
    void SwitchSortFilter();
    void UpdateCardLibraryAbility();
    Rows<CardInformation> SourceRows() const;
    Rows<CardInformation> ChooseRows();
    engine::Routine<> ShowList();
    engine::Routine<> ShowLibraryItemList();

    std::vector<engine::Ref<engine::Object>> toggleUIRoot;  // by LibraryType
    engine::Ref<BaseScrollView> scrollView, libraryAbilityStatusScrollView, libraryItemScrollView;
    engine::Ref<UISortNFilterHint> sfoHint;
    engine::Ref<CircleStatus> circleStatus;  // owned among listed
    engine::Ref<engine::Label> baseCharNameLabel;
    engine::Ref<DataSource> libraryAbilityDataSource,
        cardLibraryAbilityDataSource;  // of all cards, of one character's
    bool isEnemy = false;

    std::vector<int> filterCardList;  // empty: all
    int baseCardID = -1;
    LibraryType currentWatching = LibraryType::Unit;
    CardGrid::Build build;

    FIELDS(UICardLibraryPanel, UIViewFlow, toggleUIRoot, scrollView, libraryAbilityStatusScrollView,
           libraryItemScrollView, sfoHint, circleStatus, baseCharNameLabel, isEnemy, libraryAbilityDataSource,
           cardLibraryAbilityDataSource)
    ACTIONS(SwitchLibrary)
};
