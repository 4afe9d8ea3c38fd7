/*
 * Lets players edit their name, event name, introduction, displayed cards, avatar and tags. Texts
 * go through AskForChange, cards through SelectCard and ChangeDisplay_CB, tags through
 * SelectProfileTag and SelectProfileTagCB, and the avatar through its own panel. All of them end
 * in ServerAPI::ChangeProfile with a callback from ChangeProfileCB. Texts are written to a copy
 * and wait for the reply, whereas cards and tags touch the live profile at once and so must pass
 * an undo.
 */
#include "game/social/profile/ProfilePersonal.h"

#include "game/cards/selector/CardSelector.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/cards/TagData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/avatar/ChangeAvatar.h"
#include "game/social/players/PlayerDialogs.h"
#include "game/ui/cards/UITagSelectPanel.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/CardsOnShow.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

// Changing the own profile; each change is one request.

// Cards and tags show before the answer. `undo` takes them back, or the next change would send them again.
ServerAPI::callback_sro ProfilePersonal::ChangeProfileCB(engine::Handler<> undo) {
    return Request(this, FailureDialog::Captioned("2_profile_personal_changeProfile",
                                                  {this, &ProfilePersonal::Close}))
        .OnFailure([this, undo](int, const std::string&) {
            // The old values must be back before RefreshUI draws, or the screen would go on
            // showing the refused change.
            undo();
            RefreshUI();
        })
        .Merge([this](const ServerAPI::UserDataReply&) { RefreshUI(); });
}

// -- Texts --

void ProfilePersonal::AskForChange(const std::string& messageKey, const std::string& sizeKey,
                                   UIPopUpInputData field, engine::Handler<std::string> ok) {
    if (!isMyProfile) return;
    // The length limit depends on the language, so it is looked up when the dialog opens.
    field.limit = ConfigStringData::GetConfigIntByLang(sizeKey);
    field.changeHint = UIPopUpInputData::CanChange;
    PlayerDialogs::AskForText("uipop_change", messageKey, field, {this, std::move(ok)});
}

// The new name goes to the object WorkingCopy returns, not to ShownProfile itself, which is why no
// undo is passed. The least length of 2 is set for the name alone; the event name and introduction
// leave that field at its default.
void ProfilePersonal::ChangeName() {
    AskForChange("2_profile_personal_changeName", "1_avatar_nameSize",
                 {.value = ShownProfile()->name, .least = 2}, [this](const std::string& name) {
                     const auto changed = UserInfo::WorkingCopy(ShownProfile());
                     changed->name = name;
                     ServerAPI::ChangeProfile(*changed, ChangeProfileCB());
                 });
}

void ProfilePersonal::ChangeEventName() {
    const auto profile = ClientData::instance().myProfilePrivate;
    if (!profile) return;
    AskForChange("2_profile_personal_changeEventName", "1_avatar_eventNameSize",
                 {.value = profile->eventName}, [this](const std::string& name) {
                     // The private record is read again when the answer arrives, not captured when
                     // the dialog opens, so updates made to it in between are kept. `changed` is a
                     // value copy, which leaves the live record alone.
                     UserInfoPrivate changed = *ClientData::instance().myProfilePrivate;
                     changed.eventName = name;
                     // The event name lives in the private record, yet the request takes both, so
                     // the public profile goes along unchanged.
                     ServerAPI::ChangeProfile(*ShownProfile(), changed, ChangeProfileCB());
                 });
}

void ProfilePersonal::ChangeIntro() {
    AskForChange("2_profile_personal_changeIntro", "1_avatar_introductionSize",
                 {.value = ShownProfile()->introduction}, [this](const std::string& introduction) {
                     const auto changed = UserInfo::WorkingCopy(ShownProfile());
                     changed->introduction = introduction;
                     ServerAPI::ChangeProfile(*changed, ChangeProfileCB());
                 });
}

// -- Cards on show --

void ProfilePersonal::SelectCard(SupportTime timing) {
    // For another player's profile the selector isn't even fetched, and the null check below ends
    // the call.
    CardSelector* selector = isMyProfile ? CardSelector::GetCardSelectorUI() : nullptr;
    if (!selector) return;
    const bool isMemoryCard = timing == SupportTime::represents_memoryCard;
    const CardData::Type type = isMemoryCard ? CardData::Type::MemoryCard : CardData::Type::Unit;
    std::vector<std::string> assetIDs;
    // Offers just the owned cards of the wanted type. Two owned cards with the same assetID would
    // put it in the list twice.
    for (const auto& card : ClientData::instance().myCards)
        if (card->cardType == static_cast<int>(type)) assetIDs.push_back(card->assetID);

    selector->Setup(
        assetIDs, false, isMemoryCard ? "2_lobby_change_memoryCard_display" : "2_lobby_change_display",
        {this, [this, timing](const std::string& assetID) { ChangeDisplay_CB(timing, assetID); }}, {}, type);
    selector->updateCB = {this, &ProfilePersonal::RefreshUI};
    selector->Open();
}

void ProfilePersonal::ChangeDisplay_CB(SupportTime timing, const std::string& assetID) {
    const ClientData& data = ClientData::instance();
    const bool isMemoryCard = timing == SupportTime::represents_memoryCard;
    // An empty ID is accepted for the memory card slot alone. Any other ID must belong to an owned
    // card, else nothing is changed or sent.
    if (!(isMemoryCard && assetID.empty()) && !LookUp::first(data.myCards, &Card::assetID, assetID)) return;

    // The old reference is saved before SetRepresentCard runs. The lambda holds the profile
    // itself, so the undo reaches the same object even if ClientData has taken a new one by then.
    const auto undo = [profile = data.myProfile, before = data.myProfile->reference] {
        profile->reference = before;
    };
    const auto changed = UserInfo::WorkingCopy(data.myProfile);
    // No request goes out when SetRepresentCard returns false.
    if (CardsOnShow::SetRepresentCard(*changed, timing, assetID, isMemoryCard))
        ServerAPI::ChangeProfile(*changed, ChangeProfileCB(undo));
}

// -- Avatar and tags --

void ProfilePersonal::Change_Avatar() {
    if (!isMyProfile || !changeAvatar_panel) return;
    const auto send = [this](bool isOk) {
        if (!isOk) return;
        std::shared_ptr<UserInfo> changed;
        std::shared_ptr<UserInfoPrivate> changedPrivate;
        // The panel's choices are fetched before it is closed. Both records must come back set, or
        // nothing is sent.
        changeAvatar_panel->GetChangeInfo(changed, changedPrivate);
        changeAvatar_panel->Close();
        if (changed && changedPrivate) ServerAPI::ChangeProfile(*changed, *changedPrivate, ChangeProfileCB());
    };
    changeAvatar_panel->Setup(false, ShownProfile(), ClientData::instance().myProfilePrivate, {this, send});
}

void ProfilePersonal::SelectProfileTag() {
    UITagSelectPanel* dialog = isMyProfile ? LobbyMode::instance()->GetTagSelectUI() : nullptr;
    if (!dialog) return;
    dialog->Setup(TagData::GetTagIDByUsage(TagUsage::UserProfile),
                  ClientData::instance().GetMyProfileTagList(), {this, &ProfilePersonal::SelectProfileTagCB},
                  Caption::Get("2_lobby_TagSelect_hint_UserProfile"),
                  ConfigStringData::GetConfigIntByLang("2_profile_personal_changeTagMax"));
}

void ProfilePersonal::SelectProfileTagCB(std::vector<int> tags, bool isCancelled) {
    // Cancelling sends nothing and just redraws the tag list from the unchanged profile.
    if (isCancelled) return RefreshProfileTagList();
    // Sorting makes the stored order independent of the order of picking: 9 then 4 is kept as 4,
    // 9.
    std::ranges::sort(tags);
    const std::shared_ptr<UserInfo> profile = ClientData::instance().myProfile;
    // The live list is replaced at once and the exchange hands back the old one, which the undo
    // restores if the request fails.
    const auto before = std::exchange(profile->profileTagList, std::move(tags));
    ServerAPI::ChangeProfile(*profile,
                             ChangeProfileCB([profile, before] { profile->profileTagList = before; }));
}
