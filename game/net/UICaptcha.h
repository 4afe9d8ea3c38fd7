#pragma once

#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Slider.h"
#include "game/net/MessagePopUp.h"
#include "game/net/ServerResponseObject.h"

// The slider puzzle by which a player proves to be human before the server grants a session: a piece of a
// picture is to be pushed into its gap. The built-in template is "UI/UICaptcha".
class UICaptcha : public engine::Component {
  public:
    inline static engine::Ref<UICaptcha> instance;
    static bool IsOpen() { return instance && instance->isChecking(); }

    bool isChecking() const { return _isChecking; }

    // `value` is the place of the gap. While a puzzle is open, a further receiver gets that one's token.
    void Open(const std::string& value, engine::Handler<const std::string&> receiver);
    void Close();
    void Reset();  // ends the puzzle without a token
    void Setup(float x);
    void UpdateCachaPositon();
    void CheckCaptcha();
    void CheckCaptchaCB(const ServerResponseObject& response);

    void enabled() override;

  private:
    void Pass(const std::string& token);
    void TryAgain(const std::string& message);

    engine::Ref<engine::Object> captchaRoot;
    engine::Ref<engine::Panel> baseImgPanel;
    engine::Ref<engine::Picture> baseImgTex;
    std::vector<engine::AssetPtr<engine::Texture>> imgList;
    engine::Ref<engine::Panel> captchaImgRoot;   // carries the piece along
    engine::Ref<engine::Panel> captchaImgPanel;  // cuts it out of the picture
    engine::Ref<engine::Picture> captchaImgTex;
    engine::Ref<engine::Object> captchaBorder;
    engine::Ref<engine::Object> targetHint;  // may be missing
    engine::Ref<engine::Slider> slider;
    engine::Ref<engine::Object> blocker;
    engine::Ref<MessagePopUp> msgPop;

    float minX = 0, maxX = 0;  // between which the piece's root travels
    float x = 0;               // of the gap
    int tryCount = 0;          // wrong answers, of earlier puzzles too
    float timeScaleCache = 1;
    engine::Event<const std::string&> Callback;
    bool _isChecking = false;

    FIELDS(UICaptcha, engine::Component, captchaRoot, baseImgPanel, baseImgTex, imgList, captchaImgRoot,
           captchaImgPanel, captchaImgTex, captchaBorder, targetHint, slider, blocker, msgPop)
    ACTIONS(UpdateCachaPositon, CheckCaptcha)
};
