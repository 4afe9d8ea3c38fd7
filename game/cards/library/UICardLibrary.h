#pragma once

#include "game/ui/cards/UITemplateCard.h"

class UICardLibraryAbilityObject;

// The library's tile: a card by its own rarity, marked if the player doesn't have it.
class UICardLibrary : public UITemplateCard {
  public:
    bool ownThisCard = false;

    using UITemplateCard::Setup;
    void ResetAllData() override {}
    bool Setup(const std::string& specifyUUID = "") override;
    void SetRareStar(int rare_orig, int rare_now, int rare_max) override;
    void SetBorderIcon(int rare_orig, int rare_now, int rare_max) override;
    void OriginResetAllData() { UITemplateCard::ResetAllData(); }

  private:
    engine::Ref<engine::Sprite> elemS, elemB, jobS;
    engine::Ref<engine::Object> notOwnHint;
    engine::Ref<UICardLibraryAbilityObject> libraryAbilityObject;

    FIELDS(UICardLibrary, UITemplateCard, elemS, elemB, jobS, notOwnHint, libraryAbilityObject)
};
