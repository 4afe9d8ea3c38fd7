// What a tap on a thing shows, and the items that can be used from there.
#include "game/lobby/LobbyMode.h"

#include "game/lobby/LobbyHooks.h"
#include "game/lobby/ScreenName.h"
#include "game/lobby/speedaccess/SpeedAccess.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/net/apidata/UseItemCache.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/cards/UIQualitySelection.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr auto RESULT_TITLE = "2_lobby_resultTitle_useItem";

// One use of an item, from the choice of how many to the server's answer.
struct ItemUse {
    // The lambdas below capture *this by value. ClickItem makes this object as a temporary, which
    // is gone long before the player chooses or the server answers.
    engine::Ref<LobbyMode> lobby;
    engine::Handler<> successCallback, errorCallback;

    // First picks a card, then opens the feeding dialog for it. Only cards of type 0 that are
    // below their highest level are offered.
    void UseItemCB_AddCardExp(Row<ItemInformation> item) const {
        UseItemCache::startedItemInfo = item;
        LobbyHooks::AssetIDs growing;
        for (const auto& card : ClientData::instance().myCards)
            if (card->cardType == 0 && card->GetLevel() < CardData::GetMaxLevel(*card, false))
                growing.push_back(card->assetID);
        const auto chosen = [*this](const LobbyHooks::AssetIDs& assetIDs) {
            // The limit of 1 below makes the first id the whole choice; an empty one opens
            // nothing.
            if (!assetIDs.empty()) OpenItemConsume_CardExp(assetIDs.front());
            return true;
        };
        lobbyHooks.cards.SelectCards({growing, {}, 1, "2_lobby_item_selectCard_cardExp", chosen});
    }

    // The dialog opens again after each use, so that the player can go on feeding the card.
    void OpenItemConsume_CardExp(const std::string& assetID) const {
        lobbyHooks.cards.OpenItemConsume_CardExp(assetID, [*this, assetID](std::vector<Stuff> books) {
            // The dialog may return books of which none were taken; they must not go to the
            // server.
            std::erase_if(books, [](const Stuff& book) { return book.amount < 1; });
            // There is no reward handler, as the gain goes to the card. The last argument reopens
            // the dialog for the same card after the reply.
            UseItem(std::move(books), assetID, {}, [*this, assetID] { OpenItemConsume_CardExp(assetID); });
        });
    }

    void UseItemCB_IDLE_GAME(Row<ItemInformation> item) const {
        UseSeveral(item, [*this](const std::vector<Stuff>& finds) {
            // Playing the gathering is handed over as a callback to the reward screen.
            lobby->rewards.ShowRewards("2_lobby_resultTitle_idleGame", finds, 0,
                                       {&lobby->rewards, &LobbyRewards::PlayIdleGameGather});
        });
    }

    void DrinkOil(Row<ItemInformation> item) const {
        // The result is shown directly, whereas OpenBoxes reveals the contents first.
        UseSeveral(item,
                   [*this](const std::vector<Stuff>& oil) { lobby->rewards.ShowRewards(RESULT_TITLE, oil); });
    }

    void OpenBoxes(Row<ItemInformation> item) const {
        UseSeveral(item, [*this](const std::vector<Stuff>& contents) {
            lobby->rewards.RevealAndShowRewards(RESULT_TITLE, contents);
        });
    }

    // Asks how many first.
    void UseSeveral(Row<ItemInformation> item, engine::Handler<const std::vector<Stuff>&> showRewards) const {
        // Without the dialog no number can be asked for, so only the refusal sound plays and
        // nothing is used.
        auto* dialog = lobby->OpenUIByConfig<UIQualitySelection>("2_lobby_qualitySelection2");
        if (!dialog) return SystemSFX::GetInstance().Play("ui_no");
        // Set only once the dialog is there, so a failed opening leaves no started item behind.
        UseItemCache::startedItemInfo = item;
        const Stuff one(item->id, 1);
        // The upper limit comes from CountCanUseMaxTimes for a single piece.
        dialog->Setup(
            one, one, ClientData::instance().CountCanUseMaxTimes(&one),
            "2_lobby_itemPanel_idleGame_selectMsg", "",
            [*this, one, showRewards](int quality) {
                // `quality` is the number chosen: 5 sends one entry with the item's id and an
                // amount of 5.
                UseItem({Stuff(one.id, quality)}, "", showRewards, {});
            },
            UseItemCache::Clear);
    }

    // A screen that the reply names takes the place of `showRewards`.
    void UseItem(std::vector<Stuff> stuffs, const std::string& assetID,
                 engine::Handler<const std::vector<Stuff>&> showRewards, engine::Handler<> then) const {
        // The request call below takes no items, so what is to be used has to be in UseItemCache
        // before it.
        UseItemCache::stuffs = std::move(stuffs);
        UseItemCache::assetID = assetID;
        const auto used = [*this, showRewards, then](const ServerAPI::UserDataReply& reply) {
            const ScreenName named = {reply->responsePrefab_uiBundle, reply->responsePrefab_uiAsset};
            // Both bundle and asset must be named; with only one of them the rewards are shown, as
            // an empty list if the reply has none.
            if (named.IsComplete())
                lobby->OpenUI(named.bundle, named.asset, true);
            else
                showRewards(reply->rewardList.value_or(std::vector<Stuff>()));
            successCallback();
            // Cleared before `then`, because that may open the next dialog, whose use fills the
            // cache again.
            UseItemCache::stuffs.clear();
            then();
        };
        // If the use fails, errorCallback goes with the failure dialog as its `ok` action; `used`
        // runs only for a reply that is merged.
        ServerAPI::UseItem(UseItemType::USE, Request(lobby, {.ok = errorCallback}).Merge(used));
    }

    // None for an item that can't be used from here.
    engine::Handler<Row<ItemInformation>> ActionFor(const ItemInformation& item) const {
        // The kind of use is decided first, and param1 matters only for consumables. Each result
        // captures a copy of this object, so it stays usable after ActionFor returns.
        if (item.usage == ItemUsageType::Lottery || item.usage == ItemUsageType::GachaBox)
            return [*this](Row<ItemInformation> row) { OpenBoxes(row); };
        if (item.usage != ItemUsageType::Consumables) return {};
        if (item.param1 == ItemParam_Consumable::ADD_AP)
            return [*this](Row<ItemInformation> row) { DrinkOil(row); };
        if (item.param1 == ItemParam_Consumable::IDLE_GAME)
            return [*this](Row<ItemInformation> row) { UseItemCB_IDLE_GAME(row); };
        if (item.param1 == ItemParam_Consumable::ADD_CARD_EXP)
            return [*this](Row<ItemInformation> row) { UseItemCB_AddCardExp(row); };
        return {};
    }
};

}  // namespace

void LobbyMode::ClickItem(int itemID, Action successCallback, Action errorCallback) {
    // Drops what an earlier use left behind, before the new card can start another.
    UseItemCache::Clear();
    const auto item = ItemData::GetDataInfo(itemID);
    // An unknown id opens nothing, and neither callback is called.
    auto* card = item ? OpenUIByConfig<SpeedAccess>("2_lobby_speedAccess") : nullptr;
    if (card)
        card->Setup(Stuff(itemID, -1), item, ItemUse{this, successCallback, errorCallback}.ActionFor(*item));
}

void LobbyMode::ShowProfile(int id, const std::vector<int>& idList, Action uiCloseCB, Action profileCloseCB,
                            bool letCardisMaxLV, bool canPreviewEvent) {
    using Type = SerialDataInfo::Type;
    // The type of the id picks the screen. If it is none of the three below, or equipment or a
    // card without a row, nothing opens and no callback runs.
    const Type type = SerialDataInfo::GetDataTypeByID(id);
    if (type == Type::ITEM) {
        auto* card = OpenUIByConfig<SpeedAccess>("2_lobby_speedAccess");
        if (!card) return;
        // Here the calling screen is told at once, while the equipment and card screens are handed
        // the callback.
        uiCloseCB();
        card->closeCB = profileCloseCB;
        // The empty handler makes this card one to read: unlike in ClickItem, the item can't be
        // used from it.
        card->Setup(Stuff(id, -1), nullptr, {});
    } else if (const auto piece = type == Type::EQUIPMENT ? EquipmentData::GetDataInfo(id) : nullptr) {
        // The suffix is added for the lookup of the screen's name, so the two sorts of equipment
        // can have different screens.
        const auto [bundle, asset] =
            ScreenName::ByConfig("2_lobby_profile", piece->IsIsntEquipment() ? "_isntequip" : "_equip");
        // Opened inactive, and handed to ShowDetail to be filled.
        if (engine::Object* screen = OpenUI(bundle, asset, false))
            lobbyHooks.equipment.ShowDetail(*screen, id, uiCloseCB, profileCloseCB);
    } else if (const auto card = type == Type::CARD ? CardData::GetDataInfo(id) : nullptr) {
        // Cards of type 0 go to the character library's screen, the others to the memory cards'.
        const char* key =
            card->cardType != 0 ? "2_lobby_memoryCardLibraryProfile" : "2_lobby_cardLibraryProfile";
        if (engine::Object* screen = OpenUIByConfig(key))
            lobbyHooks.profile.ShowLibraryCard(*screen, {id, idList, letCardisMaxLV, canPreviewEvent},
                                               uiCloseCB, profileCloseCB);
    }
}

void LobbyMode::ShowGemInfo() {
    using enum ItemData::Currency;
    // The order free, paid, GEM has to match the numbered places in the caption, so a change here
    // needs one there.
    std::vector<engine::Value> amounts;
    for (const auto kind : {FREE_GEM, PAID_GEM, GEM})
        amounts.push_back(ClientData::instance().GetGemAmount(kind));
    // Set before Open, so that it applies to this message with its several lines.
    UIPopUp_::SetMsgAlignment(engine::TextAlignment::Left);
    UIPopUp_::Open(Caption::Get("2_lobby_system_gemInfoTitle"),
                   Caption::Get("2_lobby_system_gemInfoMsg", amounts), Action());
}
