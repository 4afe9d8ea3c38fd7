#pragma once

#include "game/profile/card/CharaProfile.h"

// The profile of any card of the game, owned or not, as it is when fully grown. Its episodes play without a
// report and without a battle.
class CharaProfileLibrary : public CharaProfile {
  public:
    // The lobby's screens, still hidden
    static CharaProfileLibrary* GetCharaProfileLibraryUI();
    static CharaProfileLibrary* GetMemoryCardProfileLibraryUI();

    void InitialData(int id, std::vector<int> idList, bool isEnemy, bool isOpenFromLiraryList);
    void Next() override { StepInLibrary(1); }
    void Prev() override { StepInLibrary(-1); }
    void Close() override;

  private:
    void HandleOnEnable() override;
    void PresetCard() override;
    bool HasNeighbours() const override { return idList.size() > 1; }
    void SetCardLibraryAbilityObject() override;
    void UpdateGossipBtn() override;
    void UpdateBaseInfo(const CharBaseInformation* charInfo) override;
    engine::Routine<> UpdateStoryList() override;

    void StepInLibrary(int direction);
    static void ClickStoryCB(Episode story);

    Ref<engine::Object> taskBtn;  // leads to the tasks, which only a monster has
    Objects companionsOnly;       // hidden for a monster

    int id = 0;
    std::vector<int> idList;
    bool isOpenFromLiraryList = false;
    std::shared_ptr<Card> ownCard;  // none also for a monster

    FIELDS(CharaProfileLibrary, CharaProfile, taskBtn, companionsOnly)
};
