#pragma once

#include <optional>

#include "engine/base/Dictionary.h"
#include "engine/widgets/Label.h"
#include "game/masterdata/cards/AbilityStatus.h"
#include "game/net/apidata/Preset.h"
#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/UIViewFlow.h"

class BaseScrollView;
class Card;
class DataSource;
class SwitchGOButton;
class UITab;
class UITabObject;

// The player's presets, page by page: to save what a card wears into one, or to put one on a card.
class UIPresetPanel : public UIViewFlow, public HasQuotes {
  public:
    using Slots = engine::Dictionary<std::string, std::string>;  // asset ids by "weaponslot@n"

    static UIPresetPanel* GetInstance();  // none if it can't be opened

    void Setup_savePreset(Slots reference);
    // The callback runs whenever the card may wear something else, also after a failure.
    void Setup_selectPresetToCard(const std::string& cardAssetID, engine::Handler<> setFinishedCallback);

    void enabled() override;
    void RefreshQuotes() override { Initialize(); }

  private:
    void Initialize();
    void ShowView();
    void SetupTabCallback(UITabObject* tabObj, const std::string& tabKey);
    std::shared_ptr<Card> card() const;
    std::string NamingCard(const std::string& captionKey) const;

    void SelectCallback(const Preset& preset);
    void ShowAbilityCallback(const AbilityStatus::ForInt& status);
    void SaveToPreset(Preset preset);
    void SaveIntoCard_askFirst(const Preset& preset);
    void SaveIntoCard(const Preset& preset);
    void BindPresetToCard(const engine::Dictionary<std::string, int>& slots);

    engine::Ref<engine::Label> hint;
    engine::Ref<UITab> uiTab;
    engine::Ref<BaseScrollView> view;
    engine::Ref<SwitchGOButton> abilityUI;
    engine::Ref<DataSource> ability;

    std::optional<Slots> reference;  // to be saved
    std::string cardAssetID;         // or else the card to be dressed
    engine::Handler<> setFinishedCallback;
    int VIPLevelOfLocks = 0;

    FIELDS(UIPresetPanel, UIViewFlow, hint, uiTab, view, abilityUI, ability)
};
