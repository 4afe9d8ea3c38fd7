/*
 * Shows one character large and small, with tiles and a skill row for the same card. Show does the
 * work for a given id; NextAvatar makes a new look for the player's own character and passes
 * through Show as well. The avatar is kept between calls and is null until NextAvatar has run
 * once. The silhouette is a setting of the whole client, so the page switches it off when it is
 * destroyed.
 */
#include "game/cards/figures/MyUnitSprite.h"
#include "game/cards/skills/UISkillInfo.h"
#include "game/cards/tiles/UICard.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/cards/CharLinesData.h"
#include "game/net/apidata/ClientInfo.h"
#include "game/userdata/ClientData.h"
#include "tests/gallery/PlayerPage.h"

// The character display widget in each of its forms, with the tiles and the skill row of what it shows.
class CharactersPage : public PlayerPage {
  public:
    void started() override { Show(21005); }
    void destroyed() override { SetSilhouette(false); }

    void Show(int id) {
        // The large form is a coroutine and reports when it is done; the small one is set up right
        // away beside it.
        CoRoutineHub::GetInstance()->start(figure->Setup_big(id, avatar, [] { Report("shown"); }));
        figure->Setup_small(id, avatar);
        // For an id that is not a card only the figure changes, while tiles and skill row keep
        // what they had.
        if (SerialDataInfo::GetDataTypeByID(id) != SerialDataInfo::Type::CARD) return;
        const auto row = CardData::GetDataInfo(id);
        const auto card = std::make_shared<Card>("sample", id, row->rare, 0, 5000);
        for (UICard* tile : tiles) tile->Setup(0, card, {}, avatar);
        // Prefers the ultimate skill; a card without one, marked by 0 or less, shows its first
        // skill.
        skill->Setup(object(), card, row, {.id = row->ultimate > 0 ? row->ultimate : row->GetSkill1(0)}, 0,
                     true, [](int) { Report("enhance"); });
    }

    void NextAvatar() {
        // A fresh object each time, so a look handed out before is not altered. The first call
        // gives female, hair 1, face 1, the second male, hair 2, face 3; the factor 2 lets the
        // faces run 1, 3, 5, 2, 4.
        avatar = std::make_shared<UserInfo>();
        avatar->name = "Lumi";
        avatar->gender = avatars % 2 == 0 ? Gender::FEMALE : Gender::MALE;
        avatar->hairID = avatars % 5 + 1;
        avatar->faceID = avatars * 2 % 5 + 1;
        ++avatars;
        Show(CardData::GetDataInfoMain()->id);
    }

    void Speak() { figure->CV_TriggerSpeak(VoiceLineType::home); }
    void SwitchSilhouette() { SetSilhouette(!isSilhouette); }

  private:
    void SetSilhouette(bool isOn) {
        // Stores the setting and the page's own flag in one step, so SwitchSilhouette turns from
        // the right state.
        ClientConfig::Set(ClientConfigKey::ForBool::system_shadowMode, isSilhouette = isOn);
        if (isOn && !ClientData::instance().clientInfo)
            ClientData::instance().clientInfo = std::make_shared<APIData::ClientInfo>();
    }

    engine::Ref<MyUnitSprite> figure;
    std::vector<engine::Ref<UICard>> tiles;
    engine::Ref<UISkillInfo> skill;
    std::shared_ptr<UserInfo> avatar;
    int avatars = 0;
    bool isSilhouette = false;

    FIELDS(CharactersPage, PlayerPage, figure, tiles, skill)
    ACTIONS(Show, NextAvatar, Speak, SwitchSilhouette)
};
