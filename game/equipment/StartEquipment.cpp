/*
 * Plugs the equipment screens into the hook tables of the UI, the lobby and the cards, so that
 * those folders can open them without including them. StartEquipment has to run before a hook or
 * the EQUIP_PROFILE command is used. Details end in ShowPiece, while lists of candidates go
 * through UIAssetPanel.
 */
#include "game/equipment/StartEquipment.h"

#include "game/cards/CardHooks.h"
#include "game/equipment/list/UIAssetPanel.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/ui/UIHooks.h"
#include "game/userdata/ClientData.h"

namespace {

void ShowPiece(engine::Object& screen, std::shared_ptr<Asset> piece, engine::Handler<> closeCB = {}) {
    if (auto* detail = screen.get<UIEquipmentInfo>())
        detail->InitialForDetail(0, std::move(piece), {.refreshPanelCB = closeCB}, -1);
}

// Shows a kind of piece that need not be owned, through a temporary Asset that is given just the
// id and the rarity.
void ShowKindOfPiece(engine::Object& screen, int id, engine::Handler<> opened, engine::Handler<> closeCB) {
    const Row<EquipmentInformation> info = EquipmentData::GetDataInfo(id);
    // Checked before opened() runs, so the caller is not told of an opening that cannot happen.
    if (!info || !screen.get<UIEquipmentInfo>()) return;
    const auto preview = std::make_shared<Asset>();
    preview->id = id;
    preview->rare = info->rare;
    opened();
    ShowPiece(screen, preview, std::move(closeCB));
}

void SelectOne(const CardHooks::Assets& candidates, const std::string& displayType,
               CardHooks::Chosen chosen) {
    UIAssetPanel* selector = UIAssetPanel::OpenEquipSelector();
    if (!selector) return;
    selector->Setup(candidates, displayType, 1, {}, std::move(chosen), false);
    // OK stays unavailable until at least one piece is picked.
    selector->OkStateCheck = [](const CardHooks::Assets& pieces) { return !pieces.empty(); };
    selector->SelectAllFilter = nullptr;
    selector->Open();
}

}  // namespace

void StartEquipment() {
    uiHooks.details.ShowEquipment = [](engine::Object& screen, std::shared_ptr<Asset> piece) {
        ShowPiece(screen, std::move(piece));
    };
    lobbyHooks.equipment.ShowDetail = ShowKindOfPiece;
    cardHooks.SelectEquipment = SelectOne;
    // Unlike SelectOne this fills a panel already on the given screen and does not open it.
    cardHooks.SetupEquipmentList = [](engine::Object& screen, const CardHooks::Assets& pieces,
                                      const std::string& displayType, CardHooks::Chosen chosen) {
        if (auto* panel = screen.get<UIAssetPanel>())
            panel->Setup(pieces, displayType, 1, {}, std::move(chosen), false);
    };
    CommandManager::AddPreset(CommandType::EQUIP_PROFILE,
                              [](engine::Object& screen, const CommandData& command) {
                                  ShowPiece(screen, ClientData::instance().GetAsset(command.strParam1));
                              });
}
