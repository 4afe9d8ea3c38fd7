/*
 * Declares the profile screen, whose actions and widgets are listed in the FIELDS and ACTIONS
 * blocks at its end. An editing action opens a dialog, panel or card selector, and the player's
 * answer comes back through a callback. That callback sends a ServerAPI::ChangeProfile request,
 * and ChangeProfileCB leads both success and failure back to RefreshUI. The player shown comes
 * from myData for someone else, while edits of the own profile work on the records in ClientData,
 * with isMyProfile deciding whether a dialog may open.
 */
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/cards/tiles/TagLabels.h"
#include "game/masterdata/records/PlayerData.h"
#include "game/net/ServerAPI.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class ProgressBar;
}

class ChangeAvatar;
class MyUnitSprite;
class UIPlayerTitle;
class UITemplateCard;
struct UIPopUpInputData;

// A player's profile: another's to read, the own one to edit too. Its template may leave out any widget.
class ProfilePersonal : public UIViewFlow {
  public:
    static ProfilePersonal* GetInstance();  // none outside the lobby
    static void Open(const std::string& uid);

    // Both show it, unless the player is unknown.
    void Setup(const std::string& uid);
    void Setup(std::shared_ptr<PlayerData> player);

    void RefreshUI();
    void CopyPublicID();
    void WatchTagInfo(engine::Object* tag);

    // -- Of the own profile (ProfilePersonalEditing.cpp) --
    void ChangeName();
    void ChangeEventName();
    void ChangeIntro();
    // The three card actions differ just in the timing they pass; SelectCard derives the card type
    // and the hint text from it.
    void ChangeDisplay_profile() { SelectCard(SupportTime::represents_profile); }
    void ChangeDisplay_battle() { SelectCard(SupportTime::represents_battle_normal); }
    void ChangeDisplay_MemoryCard() { SelectCard(SupportTime::represents_memoryCard); }
    // Called back by the selector that SelectCard opens, with the same timing it was opened for.
    void ChangeDisplay_CB(SupportTime timing, const std::string& assetID);
    void Change_Avatar();
    void SelectProfileTag();
    // Gets the whole new selection, not the difference, so it replaces the old tag list.
    void SelectProfileTagCB(std::vector<int> tags, bool isCancelled);
    void ActiveWatchDog_ChangeAvatar() { watchDog_avatarChange = true; }

    void enabled() override;
    void frame() override;
    void Close() override;

  private:
    void Show(const std::string& uid, std::shared_ptr<PlayerData> player);
    std::shared_ptr<UserInfo> ShownProfile() const;
    std::shared_ptr<Card> CardOnShow(SupportTime timing) const;

    void ShowTexts(const UserInfo& profile);
    void PageOneExpSetup(const UserInfo& profile);
    void ShowFigures();
    void ShowIllustration(const std::shared_ptr<Card>& card);
    void ShowTotals(const UserInfo& profile);
    void RefreshProfileTagList();

    // The limit and changeHint of `field` are overwritten inside, so callers set just the starting
    // value and, where needed, the least length.
    void AskForChange(const std::string& messageKey, const std::string& sizeKey, UIPopUpInputData field,
                      engine::Handler<std::string> ok);
    void SelectCard(SupportTime timing);
    // `undo` is for changes already made to the live profile; it runs on failure, before the
    // redraw.
    ServerAPI::callback_sro ChangeProfileCB(engine::Handler<> undo = {});

    engine::Ref<engine::Label> myName, myEventName, myLevel, Level, MyExpRate, MyExpLabel;
    engine::Ref<engine::ProgressBar> MyExpProgress;
    engine::Ref<UIPlayerTitle> myTitle_ui;
    engine::Ref<engine::Label> myPublicID, myKnightName, myIntroduction, myBirthDay, myBirthDay_month,
        myBirthDay_day;
    engine::Ref<MyUnitSprite> represnet_profile, represnet_mainAvatar;
    engine::Ref<UITemplateCard> represnet_battle, represnet_memoryCard;
    engine::Ref<engine::Object> characterCardCGRoot;
    engine::Ref<ChangeAvatar> changeAvatar_panel;
    engine::Ref<engine::Container> tagTable;
    engine::Ref<engine::Object> tagPrefab;
    engine::Ref<engine::Label> tagLabel, infoLabel;
    engine::Ref<SwitchGOButton> infoBtn;
    engine::Ref<engine::Label> myTeamTrainingLayer, myYggdrasillCount, myExpeditionCollectionTotalLevel;
    engine::Ref<engine::Label> amount_charBpSum, amount_charLvSum, amount_char, amount_title, amount_friend,
        amount_loginDay, pvpHighestRank;
    std::vector<engine::Ref<engine::Object>> btnChange;

    std::shared_ptr<PlayerData> myData;  // of another player
    // Checked before a dialog, panel or selector opens. The callbacks ChangeDisplay_CB and
    // SelectProfileTagCB don't test it again; they work on ClientData's own profile.
    bool isMyProfile = false;
    bool watchDog_avatarChange = false;
    TagLabels::Labels tagList;
    TagLabels::Explanations infoList;
    std::map<std::string, engine::Ref<engine::Object>> characterCardCGDictionary;

    // Lists the widget members; the player data, flags, tag texts and the dictionary are filled by
    // code and stay out. ChangeDisplay_CB and SelectProfileTagCB are missing from the actions
    // because code hands them out as callbacks.
    FIELDS(ProfilePersonal, UIViewFlow, myTeamTrainingLayer, myYggdrasillCount,
           myExpeditionCollectionTotalLevel, myName, myEventName, myLevel, Level, MyExpProgress, MyExpRate,
           MyExpLabel, myTitle_ui, myPublicID, myKnightName, myIntroduction, myBirthDay, myBirthDay_month,
           myBirthDay_day, represnet_profile, represnet_battle, represnet_mainAvatar, changeAvatar_panel,
           tagTable, tagPrefab, tagLabel, infoBtn, infoLabel, represnet_memoryCard, amount_charBpSum,
           amount_charLvSum, amount_char, amount_title, amount_friend, amount_loginDay, pvpHighestRank,
           characterCardCGRoot, btnChange)
    ACTIONS(ChangeName, ChangeEventName, ChangeIntro, ChangeDisplay_profile, ChangeDisplay_battle,
            ChangeDisplay_MemoryCard, Change_Avatar, CopyPublicID, SelectProfileTag, WatchTagInfo,
            ActiveWatchDog_ChangeAvatar)
};
