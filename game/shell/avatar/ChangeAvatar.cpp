/*
 * Edits an avatar on working copies and keeps a second pair of copies as the baseline that tells
 * whether anything has changed. Setup fills both pairs, and each edit then writes into the working
 * copies and redraws the labels, figure or profile text that depend on it. ChangeAvatarOk sends
 * the result to the server, while SetOk only hands control to the callback, whose owner fetches
 * the copies with GetChangeInfo. Setup has to succeed before any editing method runs, since they
 * use the copies without a check.
 */
#include "game/shell/avatar/ChangeAvatar.h"

#include <fmt/format.h>

#include "engine/base/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/RefineData.h"
#include "game/net/NetHooks.h"
#include "game/net/ServerAPI.h"
#include "game/shell/ShellHooks.h"
#include "game/shell/avatar/AvatarFigures.h"
#include "game/shell/avatar/AvatarRules.h"
#include "game/shell/avatar/ChooseDate.h"
#include "game/shell/avatar/ProfileChange.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/userdata/ClientData.h"

using AvatarRules::playerName;
using AvatarRules::storyName;
using OptionalWidgets::Write;

namespace {

constexpr int usualNameSize = 8;
constexpr int usualStoryNameSize = 12;

// Ties references to the fields that the editor can change, for comparison only. A new editable
// field has to be added here, or IsChangingAvatar will not notice it.
auto Editable(const UserInfo& avatar) {
    return std::tie(avatar.name, avatar.birthMonth, avatar.birthDay, avatar.gender, avatar.hairID,
                    avatar.faceID);
}

}  // namespace

// Setup sets initializeDone before it activates the object, so being shown by Setup does not
// prepare the editor a second time. Outside the lobby an editor that nobody has set up hides
// itself.
void ChangeAvatar::enabled() {
    if (initializeDone) return;
    netHooks.lobby.IsInLobby() ? Setup(false, nullptr, nullptr, nullptr) : Close();
}

// Only lobby mode fills in missing arguments from the player's data. If a profile or the main
// card's row is still missing, the editor closes and `cb` is not kept.
void ChangeAvatar::Setup(bool avatarMode, std::shared_ptr<UserInfo> avatar,
                         std::shared_ptr<UserInfoPrivate> avatarPrivate, engine::Handler<bool> cb) {
    const ClientData& data = ClientData::instance();
    if (!avatarMode && !avatar) avatar = data.myProfile;
    if (!avatarMode && !avatarPrivate) avatarPrivate = data.myProfilePrivate;
    cardInfo = CardData::GetDataInfoMain();
    if (!avatar || !avatarPrivate || !cardInfo) return Close();

    isAvatarMode = avatarMode;
    okCB = std::move(cb);
    charInfo = CharBaseData::GetDataInfo(CardData::GetCardBaseID(cardInfo->id));
    changeInfo = UserInfo::WorkingCopy(avatar);
    changeInfo_private = std::make_shared<UserInfoPrivate>(*avatarPrivate);
    card = avatarMode ? nullptr : data.GetMainCard();
    // ShowLook needs a card, so one is made from the main card's row when the player's own is not
    // used or does not exist.
    if (!card) card = std::make_shared<Card>("", cardInfo->id, cardInfo->rare, 0, 0);
    // The baseline is taken before the widgets are filled, so whatever they change already counts
    // as an edit.
    KeepAsBaseline();
    initializeDone = true;
    object()->setActive(true);

    if (closeBtn) closeBtn->object()->setActive(!avatarMode);
    PrepareNames();
    // With -1 twice this only writes the labels. The profile text is left out because ShowLook
    // starts it below.
    UpdateBirthInfo(-1, -1, false);
    if (!birthChoose_panel) birthChoose_panel = ChooseDate::GetUI(birthChoose_transform);
    if (birthChoose_activeWhenEnable) ChangeBirth();
    ShowLook();
}

// Clearing the flag makes the next showing in the lobby start again from the player's current
// profile, without unsaved edits.
void ChangeAvatar::Close() {
    initializeDone = false;
    object()->setActive(false);
}

// Hands out the working copies themselves, not new ones, so later edits here are seen by whoever
// holds them.
void ChangeAvatar::GetChangeInfo(std::shared_ptr<UserInfo>& userInfo,
                                 std::shared_ptr<UserInfoPrivate>& userInfoPrivate) const {
    userInfo = changeInfo;
    userInfoPrivate = changeInfo_private;
}

// A name with an inline input is shown there for typing; one without goes through its update
// method, which writes the label and reports an empty name.
void ChangeAvatar::PrepareNames() {
    const std::string name = changeInfo->name;
    if (inputBox_playerName)
        OpenInlineInput(*inputBox_playerName, playerName, usualNameSize, name, &ChangeAvatar::UpdateName);
    else
        UpdateName(name);

    const std::string eventName = changeInfo_private->eventName;
    if (inputBox_eventName)
        OpenInlineInput(*inputBox_eventName, storyName, usualStoryNameSize, eventName,
                        &ChangeAvatar::UpdateEventName);
    else
        UpdateEventName(eventName);
}

// `kind` and `input` are captured by reference and used again on each answer, so both must outlive
// the handler; the two constants in AvatarRules do. `update` is the method that stores this kind
// of name.
void ChangeAvatar::OpenInlineInput(UIPopUpInput& input, const AvatarRules::NameKind& kind, int usualLimit,
                                   const std::string& name, NameSetter update) {
    // A dialog closes with its answer, but this one is a part of the screen.
    auto storeAndStay = [this, &input, &kind, usualLimit, update](const std::string& text) {
        (this->*update)(text);
        // Opening the input again with the text just given keeps it ready for another change.
        OpenInlineInput(input, kind, usualLimit, text, update);
    };
    const int limit = kind.Limit(usualLimit);
    // For an empty name the default is only shown in the input; the working copy does not receive
    // it here.
    input.Msg("", Caption::Get(kind.sizeCaption, limit), {this, storeAndStay},
              {.value = name.empty() ? AvatarRules::DefaultName() : name,
               .limit = limit,
               .least = AvatarRules::shortestName,
               .stopsAtLimit = true,
               .changeHint = UIPopUpInputData::CanChange});
}

// Uses the editor's own dialog if there is one, else a general one, and does nothing if neither
// can be had.
void ChangeAvatar::ChangeName() {
    UIPopUpInput* dialog = inputBox ? static_cast<UIPopUpInput*>(inputBox) : UIPopUpInput::InitUIPopUp();
    if (!dialog) return;
    dialog->Msg(
        Caption::Get("2_profile_personal_changeName"), Caption::Get("1_avatar_ui_changeName_nameTitle"),
        {this, &ChangeAvatar::UpdateName}, UIPopUp_::Action(),
        {.value = changeInfo->name, .limit = playerName.Limit(-1), .least = AvatarRules::shortestName});
}

// True tells the caller to stop, after the player has been told. Only emptiness is checked; the
// length is limited by the input.
bool ChangeAvatar::RefuseIfEmpty(const std::string& name, const AvatarRules::NameKind& kind) {
    if (name.empty()) Tell("uipop_system", Caption::Get(kind.emptyCaption));
    return name.empty();
}

void ChangeAvatar::UpdateName(const std::string& newName) {
    if (RefuseIfEmpty(newName, playerName)) return;
    changeInfo->name = newName;
    Write(myName, newName);
}

void ChangeAvatar::UpdateEventName(const std::string& newName) {
    if (RefuseIfEmpty(newName, storyName)) return;
    changeInfo_private->eventName = newName;
    Write(myName_event, newName);
}

// The picker starts at the birthday in the working copy, and its answer also renews the profile
// text.
void ChangeAvatar::ChangeBirth() {
    if (!birthChoose_panel) return;
    auto chosen = [this](int month, int day) { UpdateBirthInfo(month, day, true); };
    birthChoose_panel->Setup({this, chosen}, changeInfo->birthMonth, changeInfo->birthDay,
                             Caption::Get("1_avatar_createAvatar_birth_title"), BirthMessage());
}

// In the lobby another birthday has a price.
std::string ChangeAvatar::BirthMessage() const {
    // Creation mode has no rows, hence no price, and falls through to the plain message, as does a
    // lobby row that requires nothing.
    const auto rows = isAvatarMode
                          ? Rows<RefineInformation>()
                          : RefineData::GetDataInfo(ConfigIntData::GetConfig("1_lobby_changeBirth_refineID"));
    const auto price = rows.empty() ? std::vector<Stuff>() : rows.front()->GetAllRequire();
    if (price.empty()) return Caption::Get("1_avatar_createAvatar_birth_message");

    // Only the first required thing is shown, with its id, name, the amount needed and the amount
    // the player has.
    const Stuff& need = price.front();
    const auto item = SerialDataInfo::GetDataInfoByID(need.id);
    return Caption::Get("1_lobby_changeBirth_message",
                        {need.id, item ? item->GetName() : "", need.amount, player().GetAmount(need.id)});
}

// Each part is replaced on its own: (-1, 12, true) keeps the month, sets the day to 12 and renews
// the profile text.
void ChangeAvatar::UpdateBirthInfo(int month, int day, bool updateStoryInfo) {
    if (month != -1) changeInfo->birthMonth = month;
    if (day != -1) changeInfo->birthDay = day;
    Write(birthday, CharBaseData::GetBirth(0, changeInfo->birthMonth, changeInfo->birthDay));
    Write(birth_month, std::to_string(changeInfo->birthMonth));
    Write(birth_date, std::to_string(changeInfo->birthDay));
    if (updateStoryInfo) CoRoutineHub::GetInstance()->start(ShowProfileText());
}

// The step is taken among the parts of the current gender, going round at the ends, and the whole
// look is then redrawn.
void ChangeAvatar::UpdateFace(int step) {
    changeInfo->faceID = AvatarRules::StepPart(ProjectConfig::CHAR_FACE, static_cast<int>(changeInfo->gender),
                                               changeInfo->faceID, step);
    ShowLook();
}

void ChangeAvatar::UpdateHair(int step) {
    changeInfo->hairID = AvatarRules::StepPart(ProjectConfig::CHAR_HAIR, static_cast<int>(changeInfo->gender),
                                               changeInfo->hairID, step);
    ShowLook();
}

// The face and hair ids stay as they are; ShowLook shows them with the captions of the new gender.
void ChangeAvatar::ChangeGender() {
    changeInfo->gender = changeInfo->gender == Gender::FEMALE ? Gender::MALE : Gender::FEMALE;
    ShowLook();
}

void ChangeAvatar::ShowLook() {
    const std::string gender = changeInfo->gender == Gender::FEMALE ? "FEMALE" : "MALE";
    auto partName = [&](const char* part, int id) {
        // Part captions use the gender in lower case, so face 3 of a female avatar gives
        // "1_avatar_face_female_3". The gender's own caption keeps capitals:
        // "1_avatar_gender_FEMALE".
        return Caption::Get(fmt::format("1_avatar_{}_{}_{}", part, engine::toLowerAscii(gender), id));
    };
    Write(faceHint, partName("face", changeInfo->faceID));
    Write(hairHint, partName("hair", changeInfo->hairID));
    Write(genderHint, Caption::Get("1_avatar_gender", Caption::Get("1_avatar_gender_" + gender)));
    if (spine) DressAvatarFigures(*spine, *card, *changeInfo);
    CoRoutineHub::GetInstance()->start(ShowProfileText());
}

// Scrolls to the top twice: at once, so the new text does not start in the middle, and again a
// frame later, when the label's new size is known.
engine::Routine<> ChangeAvatar::ShowProfileText() {
    if (info_view) info_view->resetPosition();
    if (charInfo) Write(info, charInfo->GetStory(card.get(), changeInfo.get()));
    co_await engine::nextFrame();  // the text has its new size
    if (info_view) info_view->resetPosition();
}

// Makes new objects rather than sharing pointers; otherwise each edit would change the baseline
// too and no change would ever be found.
void ChangeAvatar::KeepAsBaseline() {
    cacheOriginInfo = std::make_shared<UserInfo>(*changeInfo);
    cacheOriginInfo_private = std::make_shared<UserInfoPrivate>(*changeInfo_private);
}

// Compares values, not actions: switching the gender twice leaves nothing to send.
bool ChangeAvatar::IsChangingAvatar() const {
    return Editable(*changeInfo) != Editable(*cacheOriginInfo) ||
           changeInfo_private->eventName != cacheOriginInfo_private->eventName;
}

// Without changes no request is sent: creation mode goes on to its callback, and the lobby reports
// success. Otherwise both names must be non-empty before anything is sent.
void ChangeAvatar::ChangeAvatarOk() {
    if (!IsChangingAvatar()) {
        if (isAvatarMode) return CloseAndCallBack();
        return Tell("2_profile_personal_changeProfile",
                    Caption::Get("2_profile_personal_changeProfileSuccess"));
    }
    if (RefuseIfEmpty(changeInfo->name, playerName)) return;
    if (RefuseIfEmpty(changeInfo_private->eventName, storyName)) return;

    // The handler holds on to the loading screen's return value for as long as the request keeps
    // the handler.
    auto ended = [this, loading = UILoading::Open()](bool isFailed, int errorCode, const std::string& text) {
        ChangeProfileCB(isFailed, errorCode, text);
    };
    // The private data goes along only if the story name differs from the baseline; null stands
    // for no change to it.
    const bool hasNewStoryName = changeInfo_private->eventName != cacheOriginInfo_private->eventName;
    ProfileChange::Send(*changeInfo, hasNewStoryName ? changeInfo_private.get() : nullptr, {this, ended});
}

void ChangeAvatar::ChangeProfileCB(bool isFailed, int errorCode, const std::string& errorRes) {
    if (isFailed) {
        // In the lobby these three errors close the editor once the message is confirmed. After
        // other failures it stays open with its edits, so the player can try again.
        const bool leaves =
            !isAvatarMode && (errorCode == ServerAPI::CONNECT || errorCode == ServerAPI::RESULT_EMPTY ||
                              errorCode == ServerAPI::BACK_LOBBY);
        return Tell("uipop_system", ProfileChange::FailureText(errorCode, errorRes),
                    leaves ? engine::Handler<>(this, &ChangeAvatar::Close) : nullptr);
    }
    if (isAvatarMode) return CloseAndCallBack();
    // What was saved is the new baseline, so pressing OK again right away sends nothing.
    KeepAsBaseline();
    Tell("uipop_system", Caption::Get("2_profile_personal_changeProfileSuccess"));
    shellHooks.lobby.RebuildIdleGameTeamOnReturn();
}

// Reads the inputs directly, so text that was typed but not yet answered counts too. Names are not
// checked for emptiness here and the editor stays open; AvatarMode checks them in its callback and
// closes the editor after success.
void ChangeAvatar::SetOk() {
    if (inputBox_playerName)
        changeInfo->name = engine::utf16Prefix(inputBox_playerName->text(), usualNameSize);
    if (inputBox_eventName)
        changeInfo_private->eventName = engine::utf16Prefix(inputBox_eventName->text(), usualStoryNameSize);
    okCB(true);
}

// Closing comes first, so a callback that sets the editor up again does not find it hidden
// afterwards.
void ChangeAvatar::CloseAndCallBack() {
    Close();
    okCB(true);
}

void ChangeAvatar::Tell(const std::string& titleKey, const std::string& text, engine::Handler<> ok) {
    if (msgBox) return msgBox->Msg(Caption::Get(titleKey), text, std::move(ok));
    UIPopUp_::Open(Caption::Get(titleKey), text, std::move(ok));
}
