/*
 * Declares the banner's two ways of being filled, one for a single match and one for a sub-battle
 * of a relay, along with the widgets they write to. The caller fills it through one of them, and
 * Close then destroys the object, so a banner serves one presentation and must not be used after
 * that.
 */
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Grid;
class Label;
}  // namespace engine
class MyUnitSprite;
class PlayerData;
class UISocialCard;

// The banner that presents two players before their match, or before each sub-battle of their relay. Its clip
// closes it.
class UIBattleStart : public engine::Component {
  public:
    using Player = std::shared_ptr<PlayerData>;
    using Teams = std::map<int, std::vector<std::string>>;  // asset ids by sub-battle

    void Setup(const Player& left, const std::string& left_card_assetID, const Player& right,
               const std::string& right_card_assetID);
    // Both team maps are looked up with the same battleIndex, counted from 0. The first asset id
    // of a team also picks the picture on the player's social card.
    void SetupGVG(const Player& left, const Teams& left_card_assetIDs, const Player& right,
                  const Teams& right_card_assetIDs, int battleIndex, const std::vector<int>& GVGResultState);
    void Close();

  private:
    using Figures = std::vector<engine::Ref<MyUnitSprite>>;

    // Static, since the helpers work only on the widgets handed to them, which lets one routine
    // serve either side.
    static void SetupSocialCard(UISocialCard* card, const Player& player, const std::string& cardAssetID);
    static void SetupSpine(const Figures& uiList, engine::Grid* grid, const PlayerData& player,
                           const std::vector<std::string>& cardAssetIDs);

    engine::Ref<UISocialCard> player_left, player_right;
    engine::Ref<engine::Label> GVGCaption, GVGCaptionInfo, GVGRedGuildNameCaption, GVGBlueGuildNameCaption;
    engine::Ref<engine::Grid> GVGRedGrid, GVGBlueGrid;
    Figures GVGRedSpine, GVGBlueSpine;

    FIELDS(UIBattleStart, Component, player_left, player_right, GVGCaption, GVGCaptionInfo,
           GVGRedGuildNameCaption, GVGBlueGuildNameCaption, GVGRedGrid, GVGBlueGrid, GVGRedSpine,
           GVGBlueSpine)
    ACTIONS(Close)
};
