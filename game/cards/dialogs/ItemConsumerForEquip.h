#pragma once

#include "game/cards/dialogs/ItemConsumer.h"

class Asset;
class UITemplateCard;

// Confirms the limit break or the next rarity of a piece. If its template has a slot for one, OK waits until
// the player has chosen the duplicate that is used up.
class ItemConsumerForEquip : public ItemConsumer {
  public:
    using OkCallback = engine::Handler<std::shared_ptr<Asset>>;  // with the duplicate, if any

    void Setup(const std::string& AssetID, std::vector<Stuff> fixedConsume, OkCallback okCB, Action noCB,
               const std::string& title, const Texts& ability_json = {}, const Texts& str = {},
               const std::string& preAskTitle = "", const std::string& preAskContent = "",
               const std::string& hint = "");
    void Ok() override;
    void SelectEquip_changeEmptyTarget();
    void SelectEquip_selectorCB(const std::vector<std::shared_ptr<Asset>>& select);

  private:
    bool Prepare(const std::string& AssetID, const Texts& ability_json, const Texts& str) override;
    void InitializeUI() override;
    void UpdateResourceEquipUI();
    void SelectEquip_changeTarget(UITemplateCard*, std::shared_ptr<Asset>) {
        SelectEquip_changeEmptyTarget();
    }

    engine::Ref<UITemplateCard> equipUI, selectEquipUI;
    engine::Ref<engine::Object> emptySelectEquip;

    OkCallback okCB_select;
    std::shared_ptr<Asset> equip, selectEquip;
    bool prediceConsumeEnough = true;

    FIELDS(ItemConsumerForEquip, ItemConsumer, equipUI, emptySelectEquip, selectEquipUI)
    ACTIONS(SelectEquip_changeEmptyTarget)
};
