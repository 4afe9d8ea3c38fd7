#pragma once

#include "game/cards/tiles/TagLabels.h"
#include "game/equipment/detail/Piece.h"
#include "game/net/Params.h"
#include "game/ui/cards/UITemplateCard.h"

namespace engine {
class Picture;
class Tween;
}  // namespace engine

class BaseUITable;
class SwitchGOButton;
class UIAssetLockAndSell;
class UIBuildInfo;
class UIEquipType;

// A piece of equipment with all that can be done with it. By its template it is a tile of a list, the row of
// a card's slot or the detail screen; as a screen it has a UIViewFlow beside it.
class UIEquipmentInfo : public UITemplateCard {
  public:
    using Changed = engine::Handler<std::shared_ptr<Asset>, int>;  // the piece as it is now, and its slot
    // Each runs after its action has succeeded.
    struct Callbacks {
        Changed refineCB = {};  // also after the actions on builds and customisations
        Changed refineBonusCB = {};
        engine::Handler<bool, std::shared_ptr<Asset>, int> limitBreakCB =
            {};                                 // true: a duplicate was used up
        Changed unbindCB = {};                  // also for the change button
        engine::Handler<> refreshPanelCB = {};  // after a rare up, and when it closes
    };

    // For the screens that hold it as a row
    engine::Ref<UIEquipType> equipTypeUI;
    engine::Ref<engine::Label> noneEquipmentHint;
    engine::Ref<UIButton> refineBtn;
    int slot = -1;  // of the last piece that was worn
    bool isLibrary = false;
    // Possible and paid for, as of the last RefreshButtonUI
    bool canEquip = false, canLimitBreak = false, canRefine = false, canRefineBonus = false,
         canRareUp = false;

    // -- What it shows (UIEquipmentInfo.cpp) --

    // Without an asset it is an empty slot for that type.
    void InitialForDetail(int idx, std::shared_ptr<Asset> asset, Callbacks callbacks, int equipmentType);
    void ResetAllData() override {}
    void ResetUI(const std::string& specifyUUID = "") override;
    void RefreshUI(const std::string& specifyUUID = "") override;
    void RefreshInfoTable();
    void SetOwnLibrary(bool own);
    void WatchInfo(engine::Object* go);
    void Close();

    // -- Its buttons (UIEquipmentInfoActions.cpp) --

    void RefreshButtonUI();
    void ClickRefine();
    void ClickRefineBonus();
    void ClickLimitBreak();
    void ClickRareUp();
    void ClickUnbind();
    void ClickChangeEquip();
    void ClickRefreshBuild();
    void ClickCustomize();
    void ClickClearCustomize();
    void ClickReCustomize();
    void ClickReCustomize_doubleCheck(int index);

  private:
    using Objects = std::vector<engine::Ref<engine::Object>>;

    void DrawLevels(const Piece& piece);
    void DrawEffects(int rare);
    void DrawWearer(const Piece& piece);
    void DrawExtraAbilities(const Piece& piece);
    void ShowRefine(const Piece& piece);
    void ShowTags();
    engine::Routine<> LayOutAfter(engine::Routine<> fill);

    void RegisterButtonIDs();
    void SwitchButtons(const Piece& piece);
    std::optional<Piece> PieceToChange() const;  // none for an empty slot and for another player's
    // Sends the action, shows the piece as the reply has it, and goes on with `then`.
    void DoAction(const std::string& action, engine::Handler<> then, const std::optional<Params>& json = {},
                  const std::optional<std::string>& targetAssetID = {});
    engine::Handler<> Sender(std::string action, Changed Callbacks::* tell,
                             void (UIEquipmentInfo::*again)() = nullptr, std::optional<Params> json = {});

    engine::Ref<engine::Picture> stuffTexture;
    engine::Ref<engine::Label> levelLabel, levelMaxLabel, rareLabel, bpLabel;
    int levelDisplayType = 0;  // 1 counts levels from 1; it also ends the key of their caption
    engine::Ref<engine::Object> cardBorder, cardImgFX, nameFX;
    engine::Ref<UIAssetLockAndSell> lockAndSell;
    engine::Ref<engine::Object> banSellHint;
    engine::Ref<UITemplateCard> equipedCard;
    Objects isEquipedTag, isntEquipedTag;
    engine::Ref<engine::Object> disableMask;
    glm::vec4 iconDisableColor{0.5f, 0.5f, 0.5f, 1};

    engine::Ref<::BaseScrollView> abilityScrollView;
    engine::Ref<UIBuildInfo> buildInfo;
    engine::Ref<BaseUITable> ability_customize, all_extra_ability_uitable;
    Objects build_closeWhenEmpty, customize_closeWhenEmpty, allExtraAbility_closeWhenEmpty;
    engine::Ref<engine::ScrollView> equipInfoScroll;
    std::vector<engine::Ref<engine::Container>> infoTable;  // the inner ones first

    engine::Ref<engine::Container> tagTable;
    engine::Ref<engine::Object> tagPrefab, emptyTagHint;
    engine::Ref<SwitchGOButton> infoBtn;
    engine::Ref<engine::Label> infoLabel;
    TagLabels::Labels tagList;
    TagLabels::Explanations infoList;

    engine::Ref<engine::Object> BtnObjs;
    std::vector<engine::Ref<engine::Container>> buttonGrid;
    engine::Ref<UIButton> refineBonusBtn, limitBreakBtn, rareUpBtn, unbindBtn, changeEquipBtn,
        refreshBuildBtn, customizeBtn, customizeClearBtn, customizeReDoBtn;
    engine::Ref<engine::Object> hint_refine, hint_refineBonus, hint_limitBreak, hint_rareUp, hint_customize,
        hint_canEquip, hint_canUpgrade;
    int equipmentType = -1;  // of the slot that it stands for
    Callbacks callbacks;

    FIELDS(UIEquipmentInfo, UITemplateCard, stuffTexture, levelLabel, levelMaxLabel, rareLabel, bpLabel,
           cardBorder, cardImgFX, nameFX, lockAndSell, banSellHint, equipTypeUI, equipedCard,
           abilityScrollView, tagTable, tagPrefab, emptyTagHint, buildInfo, build_closeWhenEmpty,
           ability_customize, customize_closeWhenEmpty, all_extra_ability_uitable,
           allExtraAbility_closeWhenEmpty, equipInfoScroll, isEquipedTag, isntEquipedTag, BtnObjs, buttonGrid,
           refineBtn, refineBonusBtn, limitBreakBtn, rareUpBtn, unbindBtn, changeEquipBtn, refreshBuildBtn,
           customizeBtn, customizeClearBtn, customizeReDoBtn, hint_refine, hint_refineBonus, hint_limitBreak,
           hint_rareUp, hint_customize, hint_canEquip, hint_canUpgrade, infoBtn, infoLabel, noneEquipmentHint,
           infoTable, disableMask, iconDisableColor, levelDisplayType, isLibrary)
    ACTIONS(Close, WatchInfo, ClickRefine, ClickRefineBonus, ClickLimitBreak, ClickRareUp, ClickUnbind,
            ClickChangeEquip, ClickRefreshBuild, ClickCustomize, ClickClearCustomize, ClickReCustomize)
};
