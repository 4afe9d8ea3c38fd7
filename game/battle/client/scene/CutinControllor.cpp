/*
 * Init dresses a cut-in with its caster and skill name and keeps the end callback; after that
 * frame() runs the show by adding up game time. Past HitTime it raises IsHit, and past Life it
 * calls OnEnd and destroys the object. With the defaults of 1 and 1.5 seconds, the hit is flagged
 * half a second before the end. A clip's End() can call OnEnd earlier and frame() calls it again
 * later, so a handler has to bear more than one call.
 */
#include "game/battle/client/scene/CutinControllor.h"

#include "engine/scene/Clock.h"
#include "game/assets/FileManager.h"
#include "game/battle/client/playback/IBattleUISystem.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/ui/cards/CharacterPicture.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

void CutinControllor::Init(int id, int skillID, std::shared_ptr<const UserInfo> avatar, bool isReverse,
                           engine::Handler<> OnEndCB) {
    // Stored before the card is looked up, so that a cut-in with an unknown id stays undressed but
    // still reports its end.
    OnEnd = std::move(OnEndCB);
    const Row<CardInformation> card = CardData::GetDataInfo(id);
    if (!card) return;
    if (!avatar) avatar = ClientData::instance().myProfile;

    if (MyUnit) CoRoutineHub::GetInstance()->start(MyUnit->Setup_big(card, avatar, true, {}, 0));
    if (MySDUnit) MySDUnit->Setup_btChar_spine(card, avatar);
    if (skillNameLabel && skillID >= 0) skillNameLabel->setText(SkillData::GetDataInfo(skillID)->GetName());
    if (isReverse) object()->setLocalScale({-1, 1, 1});
    ShowCardPicture(card);
}

void CutinControllor::ShowCardPicture(const Row<CardInformation>& card) {
    if (!characterCardCGRoot || card->cgPrefab1Bundle.empty() || card->cgPrefab1Asset.empty()) return;
    engine::Object* opened =
        FileManager::OpenUI(card->cgPrefab1Bundle, card->cgPrefab1Asset, characterCardCGRoot, true);
    CardPicture* picture = opened ? opened->get<CardPicture>() : nullptr;
    if (!picture) return;

    const auto& cards = ClientData::instance().myCards;
    const auto owned = std::ranges::find(cards, card->id, &Card::id);
    // The player's own card is passed on only if the mode asks for it and he owns one with this
    // id; otherwise Setup gets null and the master data alone.
    const bool usesOwned =
        cardCGAnimationType == CardPicture::AnimaitonType::ByPlayerCardData && owned != cards.end();
    picture->Setup(usesOwned ? owned->get() : nullptr, card, cardCGAnimationType);
}

void CutinControllor::uSKill(bool b) {
    if (const auto& hud = RBattleSystem::Client::IBattleUISystem::Instance)
        OptionalWidgets::Show(hud->GetUltPreloadVFX(), b);
}

void CutinControllor::frame() {
    life += engine::time().frameTime;
    if (life > HitTime) IsHit = true;
    if (life <= Life) return;
    OnEnd();
    isEnd = true;
    object()->destroy();
}
