/*
 * Opens the profile screen for a uid or a given player and draws it. Both Setup overloads lead to
 * Show, which settles `isMyProfile` and `myData` before it brings the screen to the front with
 * RefreshUI as the callback. The drawing then asks ShownProfile: the own profile is read from
 * ClientData at each redraw, while another player's comes from `myData`, which must then be set.
 * After a change of avatar, frame() waits for the lobby and redraws once.
 */
#include "game/social/profile/ProfilePersonal.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/widgets/ProgressBar.h"
#include "game/assets/FileManager.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/social/players/PlayerTexts.h"
#include "game/social/players/UIPlayerTitle.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/userdata/CardsOnShow.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/ExpeditionCollection.h"
#include "game/userdata/TeamTraining.h"

// Opening and drawing a profile.

using OptionalWidgets::Write;

ProfilePersonal* ProfilePersonal::GetInstance() {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby) return nullptr;
    const std::string key = "2_lobby_profile_personal";
    engine::Object* loaded = lobby->GetUIByConfig(key);
    // An active screen is reused as it is; one not loaded or switched off is opened by the lobby.
    // Outside the lobby there is none, and Open does nothing.
    return loaded && loaded->isActive() ? loaded->get<ProfilePersonal>()
                                        : lobby->OpenUIByConfig<ProfilePersonal>(key);
}

void ProfilePersonal::Open(const std::string& uid) {
    if (ProfilePersonal* screen = GetInstance()) screen->Setup(uid);
}

void ProfilePersonal::Setup(const std::string& uid) {
    // The lookup may find nothing for the own uid, which Show accepts.
    Show(uid, ClientData::instance().GetPlayerInfo(uid));
}

void ProfilePersonal::Setup(std::shared_ptr<PlayerData> player) {
    if (player && player->profile) Show(player->profile->UID, player);
}

void ProfilePersonal::Show(const std::string& uid, std::shared_ptr<PlayerData> player) {
    // The own profile needs no PlayerData. For anyone else without a profile the call ends here,
    // before the state changes, so a screen already showing another player stays consistent.
    if (!IsOwnUID(uid) && !(player && player->profile)) return;
    // Both fields must be set before BringToFront, since enabled() and RefreshUI read them.
    isMyProfile = IsOwnUID(uid);
    myData = std::move(player);
    BringToFront({this, &ProfilePersonal::RefreshUI});
}

void ProfilePersonal::enabled() {
    watchDog_avatarChange = false;
    // Switched on before Show has chosen a player, the screen has nothing to draw and hides itself
    // again.
    if (!isMyProfile && !myData) return object()->setActive(false);
    UIViewFlow::enabled();
    RefreshUI();
}

void ProfilePersonal::frame() {
    // The cheap checks come first, so the lobby is asked only while a change of the own avatar is
    // awaited and there is a figure to redraw.
    if (!watchDog_avatarChange || !represnet_mainAvatar || !isMyProfile) return;
    if (!LobbyMode::instance()->IsNeededRefreshTeammate()) return;
    // Cleared before the redraw; left set, it would redraw in each frame in which the lobby still
    // answers yes.
    watchDog_avatarChange = false;
    RefreshUI();
}

void ProfilePersonal::Close() {
    watchDog_avatarChange = false;
    UIViewFlow::Close();
}

std::shared_ptr<UserInfo> ProfilePersonal::ShownProfile() const {
    // Another player's `myData` is dereferenced unchecked, which relies on the test in Show.
    return isMyProfile ? ClientData::instance().myProfile : myData->profile;
}

std::shared_ptr<Card> ProfilePersonal::CardOnShow(SupportTime timing) const {
    // Another player's card is sought among the cards in `myData`; for the own profile no list is
    // passed. The last argument is true just for the memory card, as in UISocialCard.
    return CardsOnShow::GetRepresentCard(*ShownProfile(), timing, isMyProfile ? nullptr : &myData->cards,
                                         timing == SupportTime::represents_memoryCard);
}

void ProfilePersonal::CopyPublicID() {
    LobbyMode::instance()->CopyClipboardAndNotice(ShownProfile()->publicID);
}

void ProfilePersonal::WatchTagInfo(engine::Object* tag) {
    // The tapped object's name says which tag is meant, and `infoList` is the list that
    // RefreshProfileTagList passes to TagLabels::Show.
    if (tag) TagLabels::WatchInfoAction(tag->name, infoList, infoLabel, infoBtn);
}

// -- Drawing --

void ProfilePersonal::RefreshUI() {
    // This shared pointer keeps the profile alive to the end of the drawing, even if ClientData
    // gets a new one meanwhile.
    const std::shared_ptr<UserInfo> profile = ShownProfile();
    ShowTexts(*profile);
    // PageOneExpSetup writes to `myLevel` without a check, so the label must exist; the other
    // level widgets may be absent.
    if (myLevel) PageOneExpSetup(*profile);
    if (myTitle_ui) myTitle_ui->SetUID(isMyProfile ? "" : profile->UID);
    ShowFigures();
    ShowTotals(*profile);
    for (engine::Object* button : btnChange) OptionalWidgets::Show(button, isMyProfile);
    RefreshProfileTagList();
}

void ProfilePersonal::ShowTexts(const UserInfo& profile) {
    const auto& secrets = ClientData::instance().myProfilePrivate;
    WritePlain(myName, profile.name);
    // Blank for other players, and for the own profile until its private part is there. Writing ""
    // also removes the text of the profile shown before.
    WritePlain(myEventName, isMyProfile && secrets ? secrets->eventName : "");
    Write(myBirthDay, engine::compose(Caption::Get("2_profile_personal_birthdayFormat"), profile.birthMonth,
                                      profile.birthDay));
    Write(myBirthDay_month, std::to_string(profile.birthMonth));
    Write(myBirthDay_day, std::to_string(profile.birthDay));
    Write(myPublicID, profile.publicID);
    WritePlain(myKnightName,
               profile.knightName.empty() ? Caption::Get("2_lobby_knight_empty") : profile.knightName);
    WritePlain(myIntroduction, profile.introduction);
}

void ProfilePersonal::PageOneExpSetup(const UserInfo& profile) {
    const int now = profile.GetNowLevelExperience(), next = profile.GetNextLevelExperience();
    // 250 of 1000 gives 0.25, shown as "25.00%" and "250/1000". If no experience is needed for a
    // next level, the bar is full, which also avoids a division by zero.
    const float rate = next > 0 ? static_cast<float>(now) / static_cast<float>(next) : 1;
    myLevel->setText(std::to_string(profile.GetLevel()));
    Write(Level, myLevel->text());
    if (MyExpProgress) MyExpProgress->setValue(rate);
    Write(MyExpRate, engine::compose("{0:0.00%}", rate));
    Write(MyExpLabel, engine::compose("{0}/{1}", now, next));
}

void ProfilePersonal::ShowFigures() {
    const std::shared_ptr<UserInfo> profile = ShownProfile();
    const std::shared_ptr<Card> card = CardOnShow(SupportTime::represents_profile);
    OptionalWidgets::Show(represnet_profile, card != nullptr);
    if (represnet_profile && card) {
        const Row<CardInformation> skin = card->GetSkinInfo();
        // A card without skin information falls back to the data of its id. The figure is set up
        // in a routine on the hub, and the rest of the drawing doesn't wait for it to finish.
        CoRoutineHub::GetInstance()->start(represnet_profile->Setup_big(
            skin ? skin : CardData::GetDataInfo(card->id), profile, false, {}, card->limit));
    }
    if (characterCardCGRoot) ShowIllustration(card);
    if (represnet_mainAvatar) represnet_mainAvatar->Setup_small(CardData::GetDataInfoMain(), profile);

    const auto showCard = [&](UITemplateCard* tile, SupportTime timing) {
        // The result of the tile's own set-up decides whether it shows, so a tile that couldn't be
        // set up is hidden.
        if (tile) OptionalWidgets::Show(tile, tile->Setup(-1, CardOnShow(timing), {}, profile));
    };
    showCard(represnet_battle, SupportTime::represents_battle_normal);
    showCard(represnet_memoryCard, SupportTime::represents_memoryCard);
    if (represnet_battle && !isMyProfile)
        represnet_battle->updateSkinCB = {this, &ProfilePersonal::RefreshUI};
}

void ProfilePersonal::ShowIllustration(const std::shared_ptr<Card>& card) {
    // All pictures are hidden first, so the early returns below leave none of a former card in
    // view.
    for (const auto& [key, picture] : characterCardCGDictionary) OptionalWidgets::Show(picture, false);
    const Row<CardInformation> info = card ? CardData::GetDataInfo(card->id) : nullptr;
    if (!info || info->cgPrefab1Bundle.empty() || info->cgPrefab1Asset.empty()) return;

    // A reference into the dictionary, so that a loaded picture is kept under its key, such as
    // "bundle_asset", and reused at the next redraw. A failed load leaves the entry empty, and the
    // next redraw tries again.
    engine::Ref<engine::Object>& picture =
        characterCardCGDictionary[info->cgPrefab1Bundle + "_" + info->cgPrefab1Asset];
    if (!picture)
        picture =
            FileManager::OpenUI(info->cgPrefab1Bundle, info->cgPrefab1Asset, characterCardCGRoot, false);
    if (!picture)
        return engine::logWarning("ProfilePersonal.RefreshUI cannot find ui:" + info->cgPrefab1Bundle + "/" +
                                  info->cgPrefab1Asset);
    // Needed for a reused picture too, since the loop above has just hidden it.
    picture->setActive(true);
    if (auto* painting = picture->get<CharacterCardCG>())
        painting->Setup(card.get(), info, CharacterCardCG::AnimaitonType::ByPlayerCardData);
}

// For the own profile, cards and titles are counted from what ClientData holds; for other players
// the counts come from attributes of their profile.
void ProfilePersonal::ShowTotals(const UserInfo& profile) {
    namespace Account = AttributeKey::Account;
    const ClientData& data = ClientData::instance();
    const auto number = [](engine::Label* label, int64_t value) { Write(label, std::to_string(value)); };
    const auto isTitle = [](const Item& item) {
        const Row<ItemInformation> info = ItemData::GetDataInfo(item.id);
        return info && info->usage == ItemUsageType::Title;
    };

    // Shown one higher than the layer returned: 0 appears as 1.
    number(myTeamTrainingLayer, TeamTraining::GetTeamTrainingLayer(profile) + 1);
    number(myYggdrasillCount, std::ssize(profile.yggdrasillLearnedIDs));
    number(myExpeditionCollectionTotalLevel,
           ExpeditionCollection::GetTotalExpeditionCollectionLevel(profile));
    // A negative sum is shown as 0.
    number(amount_charBpSum, std::max(profile.totalCardBp, 0));
    number(amount_charLvSum, profile.GetAttribute(Account::cardLvSum));
    number(amount_char, isMyProfile ? std::ssize(data.myCards) : profile.GetAttribute(Account::cardSize));
    number(amount_title, isMyProfile ? std::ranges::count_if(data.myItems, isTitle)
                                     : profile.GetAttribute(Account::titleSize));
    number(amount_friend, profile.GetAttribute(Account::friend_));
    Write(amount_loginDay, "");
    const int rank = profile.GetAttribute(Account::pvpHighestRank);
    // A rank of 0 or below means none, and a caption takes the place of the number.
    Write(pvpHighestRank, rank >= 1 ? std::to_string(rank) : Caption::Get("2_lobby_profile_public_no_rank"));
}

void ProfilePersonal::RefreshProfileTagList() {
    // A missing tag list is drawn as an empty one instead of being skipped, so the label doesn't
    // keep the tags of the profile shown before.
    const std::vector<int> tags = ShownProfile()->profileTagList.value_or(std::vector<int>());
    if (tagTable && tagPrefab) TagLabels::Show(tags, *tagPrefab, *tagTable, tagList, infoList);
    if (tagLabel)
        tagLabel->setText(TagData::GetNameListByTagList(tags, Caption::Get("2_lobby_story_tag_format")));
}
