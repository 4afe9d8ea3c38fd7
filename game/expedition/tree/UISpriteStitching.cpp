/*
 * Builds a column of sprites up to a wanted length from a start piece, randomly chosen middle
 * pieces and a finish. Generate settles the length and the random state and hides the old pieces;
 * Stack then shows and places what it needs, reusing sprites from earlier runs.
 */
#include "game/expedition/tree/UISpriteStitching.h"

#include "engine/base/Text.h"
#include "engine/scene/Clock.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

constexpr float FINISH_X_OFFSET = 18.7f;

}  // namespace

void UISpriteStitching::Generate(int length) {
    totalSpriteLength = length / 2;
    Generate();
}

// A generator of its own leaves the general one's sequence as it is.
void UISpriteStitching::Generate() {
    if (!atlas) return;
    totalSpriteLength = std::min(totalSpriteLength, maxTotalSpriteLength);
    engine::GeneralRandom random;
    // Falls back to the time as seed if the stored state can't be restored.
    if (!useRandomStateJSON || !random.restore(randomStateJSON))
        random.seed(static_cast<uint32_t>(engine::time().now().ticks));
    // Saved before the first draw, so restoring it repeats the same choice of pieces.
    randomStateJSON = random.save();

    OptionalWidgets::Show(finishSprite, false);
    std::erase(contactSpriteList, nullptr);
    for (const engine::Sprite* contact : contactSpriteList) OptionalWidgets::Show(contact, false);
    Stack(random);
}

void UISpriteStitching::Stack(engine::GeneralRandom& random) {
    ShowPiece(startSprite, "Start", startSpriteName);
    // ShowPiece sizes the sprite to its picture first, so the extra unit doesn't add up over
    // repeated runs.
    startSprite->setHeight(startSprite->height() + 1);
    PlaceSprite(*startSprite, 0, 0);
    int top = startSprite->height();
    // The start piece alone is long enough; the finish stays hidden.
    if (top >= totalSpriteLength) return;

    const int finishLength = ShowPiece(finishSprite, "Finish", finishSpriteName)->height();
    const auto choices = static_cast<int>(contactSpriteNameList.size());
    // For a length of 450, a start of 101, a finish of 60 and pieces of 100, the tops are 101,
    // 201, 301 and 401. The finish then ends at 461, so the result can exceed the length.
    for (int i = 0; choices > 0 && top + finishLength < totalSpriteLength; ++i) {
        if (i == std::ssize(contactSpriteList)) contactSpriteList.emplace_back();
        engine::Sprite* contact = ShowPiece(contactSpriteList[i], engine::compose("Contact{0}", i),
                                            contactSpriteNameList[random.range(0, choices)]);
        PlaceSprite(*contact, top, 0);
        top += contact->height();
    }
    PlaceSprite(*finishSprite, top, FINISH_X_OFFSET);
}

engine::Sprite* UISpriteStitching::ShowPiece(engine::Ref<engine::Sprite>& piece, const std::string& name,
                                             const std::string& sprite) {
    if (!piece) piece = CreateSprite(name);
    piece->object()->setActive(true);
    piece->setAtlas(atlas);
    piece->setSpriteName(sprite);
    piece->sizeToPicture();
    return piece;
}

engine::Sprite* UISpriteStitching::CreateSprite(const std::string& name) {
    auto* sprite = engine::createObject(name, object())->add<engine::Sprite>();
    // With the pivot at the bottom, a piece's position is its lower edge, which is the sum of the
    // heights below it.
    sprite->setPivot(engine::Pivot::Bottom);
    return sprite;
}

void UISpriteStitching::PlaceSprite(engine::Sprite& sprite, int position, float xOffset) {
    sprite.object()->setLocalPosition({xOffset, position, 0});
}
