#pragma once

#include <optional>
#include <string>

#include "engine/widgets/Sprite.h"
#include "engine/widgets/TouchHandler.h"
#include "game/shell/CommandData.h"
#include "game/shell/web/WebViewPage.h"
#include "game/ui/HintBadge.h"

// A button that opens a page or runs a command. With nothing to do, or no page to do it in, it hides itself.
class OpenWebviewButton : public engine::Component, public engine::TouchHandler {
  public:
    engine::Ref<WebViewPage> webView;  // none: the lobby's
    engine::Ref<engine::Sprite> iconSprite;
    engine::Ref<engine::Label> displayLabel;
    engine::Ref<HintBadge> hint;
    std::string url;  // a web address, a command as JSON, or "#" and the key of a configuration string
    std::optional<CommandData> command;
    std::string titleKey;

    void Setup(CommandData newCommand);

    void enabled() override;
    void onClick() override;

  private:
    void ShowCommand();

    FIELDS(OpenWebviewButton, engine::Component, webView, iconSprite, displayLabel, hint, url, command,
           titleKey)
};
