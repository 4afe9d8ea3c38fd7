/*
 * Fills the hooks of the lobby and the UI and registers a command preset, so that these reach the
 * gacha screens through callbacks without knowing their types.
 */
#include "game/gacha/StartGacha.h"

#include "game/gacha/rates/UIGachaInfoPanel.h"
#include "game/gacha/reveal/Gacha.h"
#include "game/gacha/reveal/RevealChoice.h"
#include "game/gacha/scene/GachaMode.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/ui/UIHooks.h"

void StartGacha() {
    // -1 means that no gacha is selected in advance.
    GachaMode::preSelectGachaID = -1;
    uiHooks.lobby.isGachaOpen = GachaMode::IsOpen;

    lobbyHooks.gacha.GetGachaPrefab = [](const Stuff& reward) {
        return RevealChoice::GetGachaPrefab("", "", BaseDataInfo(reward).originInfo.get());
    };
    lobbyHooks.gacha.SetupReveal = [](engine::Object& screen, const Stuff& reward,
                                      const engine::Handler<>& next) {
        auto* reveal = screen.get<Gacha>();
        // All three callbacks lead to the same next step. Without a Gacha on the screen the result
        // is false and next is not handed on.
        if (reveal) reveal->Setup(reward, BaseDataInfo(reward), next, next, next, false);
        return reveal != nullptr;
    };
    lobbyHooks.gacha.ShowBoxRates = [](engine::Object& screen, std::shared_ptr<GachaInfo> box) {
        if (auto* rates = screen.get<UIGachaInfoPanel>()) rates->Setup(std::move(box));
    };
    CommandManager::AddPreset(CommandType::GACHA, [](engine::Object&, const CommandData& command) {
        // A command with -1 keeps the selection made before.
        if (command.param1 != -1) GachaMode::preSelectGachaID = command.param1;
    });
}
