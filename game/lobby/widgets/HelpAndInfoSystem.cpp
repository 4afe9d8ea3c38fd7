/*
 * Keeps the targets of a screen's help and web buttons and writes them into the buttons. created()
 * applies the values set in the scene, and Setup can replace them later.
 */
#include "game/lobby/widgets/HelpAndInfoSystem.h"

#include "game/lobby/tutorial/TutorialPageTrigger.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/shell/web/OpenWebviewButton.h"
#include "game/ui/screens/UIButton.h"

namespace {

void EnableButtonOf(const engine::Component& component, bool isEnabled) {
    if (auto* button = component.object()->get<UIButton>()) button->SetStateCustom(isEnabled);
}

}  // namespace

std::string HelpAndInfoSystem::GetHelperURL(const std::string& tag) {
    if (!tag.starts_with('#')) return tag;
    const std::string site = ConfigStringData::GetConfig("2_lobby_helpURL");
    // A site without "?" gets one, a site ending in "?" gets nothing more, and one that already
    // has parameters gets "&". "#shop" then adds "tag=shop".
    const char* separator = site.ends_with('?') ? "" : site.find('?') == std::string::npos ? "?" : "&";
    return site + separator + "tag=" + tag.substr(1);
}

void HelpAndInfoSystem::Setup(const std::string& newHelpFlag, const std::string& newInfoTag) {
    if (!newHelpFlag.empty()) helpFlag = newHelpFlag;
    if (!newInfoTag.empty()) infoTag = newInfoTag;
    Apply();
}

void HelpAndInfoSystem::Apply() {
    // Either button may be missing on a screen, so each is handled on its own.
    if (helpButton) {
        helpButton->Flag = helpFlag;
        EnableButtonOf(*helpButton, !helpFlag.empty());
    }
    if (infoButton) {
        infoButton->url = GetHelperURL(infoTag);
        EnableButtonOf(*infoButton, !infoTag.empty());
    }
}
