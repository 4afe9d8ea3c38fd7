/*
 * Shows the slider puzzle and has the server check the answer. Open registers a receiver and lets
 * Setup place gap and piece; moving the slider shifts the piece, and CheckCaptcha sends its place.
 * The reply then leads to Pass, which hands the token to the receivers, to another try, or to a
 * forced re-login. While the puzzle is open the time scale is 1, and only Pass brings the earlier
 * scale back.
 */
#include "game/net/UICaptcha.h"

#include <algorithm>
#include <utility>

#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerAPI.h"
#include "game/net/ServerUtil.h"
#include "game/net/apidata/AccountReplies.h"

namespace {

constexpr float reach = 500;  // of the piece, to either side of the picture's middle
constexpr float minY = -168;
constexpr float maxY = 168;
constexpr float borderRise = 10;
constexpr int mostTries = 3;

void MoveTo(engine::Object& object, float x, float y) {
    object.setLocalPosition({x, y, object.localPosition().z});
}

}  // namespace

void UICaptcha::enabled() {
    instance = this;
    Reset();
}

void UICaptcha::Open(const std::string& value, engine::Handler<const std::string&> receiver) {
    // Comes before the check below, so that a receiver who finds the puzzle already open is served
    // as well.
    Callback += std::move(receiver);
    // For an open puzzle the new value is ignored, and the cached time scale isn't overwritten
    // with the 1 that is set for the puzzle.
    if (std::exchange(_isChecking, true)) return;
    timeScaleCache = engine::time().timeScale();
    engine::time().setTimeScale(1);
    captchaRoot->setActive(true);
    blocker->setActive(false);
    Setup(engine::parseFloat(value).value_or(0));
}

void UICaptcha::Close() {
    if (captchaRoot) captchaRoot->setActive(false);
}

void UICaptcha::Reset() {
    // The receivers are dropped without a call; whoever waits learns of the end from isChecking.
    Callback.clear();
    if (std::exchange(_isChecking, false)) engine::time().setTimeScale(1);
    Close();
}

void UICaptcha::Setup(float gap) {
    // The piece is cut out at the gap's own offset, so it fits when its root is at 0. For a gap at
    // 120 the root travels from -620 to 380, which moves the visible piece from -500 to 500.
    x = gap;
    minX = -reach - x;
    maxX = reach - x;
    // The height is random and is not part of the answer.
    const float y = engine::generalRandom().range(minY, maxY);

    if (!imgList.empty()) {
        const auto& texture = imgList[engine::generalRandom().range(0, static_cast<int>(imgList.size()))];
        baseImgTex->setTexture(texture);
        captchaImgTex->setTexture(texture);
    }
    baseImgPanel->setClipOffset({x, y});
    captchaImgPanel->setClipOffset({x, y});
    MoveTo(*captchaBorder, x, y + borderRise);
    if (targetHint) MoveTo(*targetHint, x, baseImgPanel->object()->localPosition().y + y + borderRise);

    // The piece starts at the end that is farther from the gap.
    slider->setValue(x > 0 ? 0 : 1);
    // Called directly, so the piece is placed even if the slider already had this value.
    UpdateCachaPositon();
}

void UICaptcha::UpdateCachaPositon() {
    engine::Object& piece = *captchaImgRoot->object();
    // For a gap at 120, the slider's middle gives -620 + 0.5 * 1000 = -120, which puts the visible
    // piece at 0.
    MoveTo(piece, std::clamp(minX + slider->value() * (maxX - minX), minX, maxX), piece.localPosition().y);
}

void UICaptcha::CheckCaptcha() {
    // An active blocker means that an answer is under way, so a second press sends nothing.
    if (!_isChecking || blocker->isActive()) return;
    blocker->setActive(true);
    // Turns the root's place back into the visible piece's: a root at 0 yields the gap itself.
    const float answer = captchaImgRoot->object()->localPosition().x + x;
    ServerAPI::CheckCaptcha(engine::plainText(answer), {this, &UICaptcha::CheckCaptchaCB});
}

void UICaptcha::CheckCaptchaCB(const ServerResponseObject& response) {
    // A reply that comes after Reset belongs to a closed puzzle and is dropped.
    if (!_isChecking) return;
    // Neither a lost connection nor an unreadable reply uses up a try.
    if (response.IsFailed || response.IsDisconnect) return TryAgain(Caption::Get("error_connect"));
    const auto result = ServerAPI::ReadReply<APIData::CaptchaResult>(response);
    if (!result) return TryAgain(Caption::Get("error_resultEmpty"));
    // A notice has no `state`, which must not count as a wrong answer.
    if (response.IsMaintenance) return TryAgain(result->result);

    if (result->state == APIData::CaptchaResult::PASSED) return Pass(result->token);
    if (result->state != APIData::CaptchaResult::WRONG) return ServerUtil::ForceReLogin("CaptchaExpire");
    // With three tries, a `tryCount` of 0 or 1 allows another one; the wrong answer that meets a 2
    // forces the re-login.
    if (tryCount == mostTries - 1) return ServerUtil::ForceReLogin("CaptchaFail");
    TryAgain(engine::compose(Caption::Get("tryCaptchaFail"), ++tryCount, mostTries));
}

void UICaptcha::Pass(const std::string& token) {
    // The receivers must be called before Reset clears them, and the cached time scale set after
    // it, because Reset sets 1.
    Callback(token);
    Reset();
    engine::time().setTimeScale(timeScaleCache);
}

void UICaptcha::TryAgain(const std::string& message) {
    if (msgPop) msgPop->ShowMessage(message);
    // Frees the confirmation again, which CheckCaptcha has blocked.
    blocker->setActive(false);
}
