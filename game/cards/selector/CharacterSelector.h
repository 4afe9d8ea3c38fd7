#pragma once

#include <string>
#include <vector>

#include "engine/widgets/TouchHandler.h"
#include "game/lobby/commands/OpenLobbyUIButton.h"
#include "game/ui/screens/UIViewFlow.h"

class Asset;
class HintUISetByKey;
class Locker;
class UICard;
class UITemplateCard;

// One portrait for each character of the game, met or not. A tap leads to a page about that character.
class CharacterSelector : public UIViewFlow {
  public:
    bool activeLocker = true;
    std::string hintFormat;  // only kept: the badges take the configured one
    bool onlyDisplayUnlockChar = false;
    bool closeAfterSelected = false;
    std::string nextPage_bundleName, nextPage_assetName;
    engine::Event<int> OnSelectedEvent;  // with the id of the origin card

    void Refresh();
    void RefreshLocker(bool activeLocker);
    void RefreshHint(const std::string& hintFormat);
    void ClickCardCallback(UITemplateCard* uiCard, std::shared_ptr<Asset> asset);

    void enabled() override;

  private:
    void AddTiles(size_t count);
    UICard* ShownCard(size_t index) const;

    engine::Ref<engine::Object> tile;  // the first; further characters get copies of it
    // In the order of the table of characters
    std::vector<engine::Ref<UICard>> characterUIList;
    std::vector<engine::Ref<Locker>> characterLockerList;
    std::vector<engine::Ref<HintUISetByKey>> characterHintList;

    FIELDS(CharacterSelector, UIViewFlow, tile, characterUIList, characterLockerList, characterHintList,
           activeLocker, onlyDisplayUnlockChar, closeAfterSelected, nextPage_bundleName, nextPage_assetName,
           OnSelectedEvent)
};

// Opens the character selector and tells it what a tap leads to.
class CharacterSelectorButton : public OpenLobbyUIButton, public engine::TouchHandler {
  public:
    static void OpenCharacterSelectorUI();  // it leads to the characters' own pages

    void OpenForProfiles() { OpenCharacterSelectorUI(); }
    void Trigger() override;
    void onClick() override;
    void created() override;

  private:
    std::string nextPage_bundleName, nextPage_assetName, hintFormat;
    bool triggerByUIButton = false;  // else by any click on its object
    bool activeLocker = true;
    bool closeAfterSelected = false;
    engine::Event<int> OnSelectedEvent;

    FIELDS(CharacterSelectorButton, OpenLobbyUIButton, nextPage_bundleName, nextPage_assetName, hintFormat,
           triggerByUIButton, activeLocker, OnSelectedEvent, closeAfterSelected)
    ACTIONS(OpenForProfiles)
};
