/*
 * Fills the information page from the player's own guild and runs its edit mode. An edit works on
 * a copy: Info_Editing takes it, the setters change it and redraw their part, then Info_EditSave
 * sends it or Info_EditCancel draws the stored guild again. A saved edit leaves edit mode through
 * the reply, because showing the page again ends in Info_EditCancel. Donating stays outside this
 * and redraws the level and the card once its reply is there.
 */
#include "game/guild/hall/UIKnightInfo.h"

#include "engine/base/Text.h"
#include "engine/widgets/ProgressBar.h"
#include "game/guild/GuildHooks.h"
#include "game/guild/GuildRules.h"
#include "game/guild/entrance/UIKnightCard.h"
#include "game/guild/entrance/UIKnightFlagIcon.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/points/UIRecoverPointButton.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/features/KnightJobData.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/chat/UIChatPanel.h"
#include "game/social/players/PlayerDialogs.h"
#include "game/social/players/PlayerTexts.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/behaviours/ConditionUIReach.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

// The first page: the guild's card, its chat, donating and editing.

using OptionalWidgets::Show;

void UIKnightInfo::InitializeKnightInfoUI() {
    const std::string teamArena = "player3v3", knightUID = ClientData::instance().myProfile->knightUID;
    // The chat is opened before the checks, so it is asked for even when the rest of the page
    // can't be filled.
    ShowOwnChat();
    // Without the card it ends here, since Info_UpdateEditerInfo uses it unchecked.
    if (!SwitchUI() || !uii_InfoCard) return;

    campaignInfoCache = ClientData::instance().GetPVPInfo(teamArena);
    const RankingKnight* ranking =
        campaignInfoCache ? ClientData::GetKnightRanking(teamArena, campaignInfoCache->id, knightUID)
                          : nullptr;
    // Copied, so that a later click doesn't lean on the pointer. Without a campaign or an entry it
    // is emptied, and no rank of an earlier showing remains.
    knightRankingCache = ranking ? std::optional(*ranking) : std::nullopt;
    if (uii_knightRanking) uii_knightRanking->SetStateCustom(ranking != nullptr);
    Info_UpdateKnightLvExp();
    Info_EditCancel();
}

void UIKnightInfo::ShowOwnChat() {
    UIChatPanel::OpenChat(uii_chat, ChatType::knight, ClientData::instance().myProfile->knightUID);
}

void UIKnightInfo::Info_UpdateKnightLvExp() {
    const KnightInfo& guild = GuildRules::OwnGuild();
    if (uii_Exp) uii_Exp->setValue(GuildRules::LevelProgress(guild));
    OptionalWidgets::Write(uii_ExpLabel,
                           engine::compose(Caption::Get("2_lobby_knight_exp"), guild.nowLevelContribution(),
                                           guild.nextLevelContribution()));
    if (uii_contributeInfo) uii_contributeInfo->UpdateUI();
}

void UIKnightInfo::Info_UpdateEditerInfo() {
    const KnightInfo& guild = GuildRules::OwnGuild();
    uii_InfoCard->Setup(guild);
    WritePlain(uii_BulletinBoard, guild.bulletinBoard);
    if (uii_Opening) uii_Opening->Setup(guild.recruitment.isOpening, "");
}

void UIKnightInfo::ChatWithKnight() {
    if (!GuildRules::IsMember()) return PlayerDialogs::Tell("ui_system", "2_lobby_knight_emptyCannotChat");
    // Set only when a panel did open; OnFocus then knows to refresh the page on return.
    isChatAbove =
        UIChatPanel::OpenChat(ChatType::knight, ClientData::instance().myProfile->knightUID) != nullptr;
}

void UIKnightInfo::ClickCampaignRankReward_knight() {
    if (!knightRankingCache)
        return UIPopUpNoReply::Quick(Caption::Get("2_lobby_knight_clickKnightRankingInvalid"));
    guildHooks.OpenKnight(*knightRankingCache, campaignInfoCache);
}

// -- Donating --

void UIKnightInfo::DonateKnight() {
    PlayerDialogs::AskYesOrNo("2_lobby_knight_" + GetUITabType(Page::donate), GuildRules::DonationQuestion(),
                              {this, &UIKnightInfo::DonateKnightYes});
}

void UIKnightInfo::DonateKnightYes() {
    const std::string titleKey = "2_lobby_knight_" + GetUITabType(Page::donate);
    // okActs ties Close to the SentToLobby case.
    const FailureDialog failure{
        .ok = {this, &UIKnightInfo::Close}, .okActs = FailureDialog::When::SentToLobby, .title = titleKey};
    const auto thanked = [this, titleKey](const ServerAPI::UserDataReply& reply) {
        // A reply may come without rewards. Level and card are redrawn either way, without another
        // fetch.
        if (reply->rewardList) LobbyMode::instance()->rewards.ShowRewards(titleKey, *reply->rewardList);
        Info_UpdateKnightLvExp();
        Info_UpdateEditerInfo();
    };
    ServerAPI::DonateKnight(Request(this, failure).WithoutLobbyDuties().Merge(thanked));
}

// -- Editing --

void UIKnightInfo::Info_SwitchEditMode(bool editing) {
    const bool mayEdit = KnightJobData::CheckPermission(KnightJob::ChangeRecruitment);
    // Asking for edit mode without the right gives the plain view: the edit button, save, cancel
    // and the editing group are hidden, the other groups shown. With the right, true hides the
    // edit button and shows save and cancel.
    editing = editing && mayEdit;
    isEditMode = editing;
    Show(uii_EditBtn, mayEdit && !editing);
    Show(uii_EditOkBtn, editing);
    Show(uii_EditNoBtn, editing);
    Show(uii_Editing, editing);
    Show(uii_knightRanking, !editing);
    for (engine::Object* group : {ui_contribute, ui_knightSkill, uii_knight3v3Entrance})
        Show(group, !editing);
    // After all the switching above, so the grid is arranged by what is visible now.
    if (ui_buttonGrid) ui_buttonGrid->layOut();
}

void UIKnightInfo::Info_Editing() {
    // A fresh copy each time, so changes dropped by an earlier cancel don't come back.
    editKnightInfoCache = GuildRules::OwnGuild();
    Info_SwitchEditMode(true);
}

void UIKnightInfo::Info_ChangeJoinWay() {
    KnightInfo::Recruit& recruitment = editKnightInfoCache.recruitment;
    // NextJoinWay may have no answer, and the mode then stays as it is.
    recruitment.mode = GuildRules::NextJoinWay(recruitment.mode).value_or(recruitment.mode);
    uii_InfoCard->ShowRecruitment(recruitment);
}

void UIKnightInfo::Info_ChangePolicy() {
    KnightInfo::Recruit& recruitment = editKnightInfoCache.recruitment;
    recruitment.policy = GuildRules::NextPolicy(recruitment.policy, 1).value_or(recruitment.policy);
    uii_InfoCard->ShowRecruitment(recruitment);
}

void UIKnightInfo::Info_SetRecruitmentMsg() {
    // Only the copy changes and the card is redrawn from it; nothing is sent before Info_EditSave.
    const auto take = [this](const std::string& message) {
        editKnightInfoCache.recruitment.message = message;
        uii_InfoCard->ShowRecruitment(editKnightInfoCache.recruitment);
    };
    PlayerDialogs::AskForText("2_lobby_knight_createCondition_recuitTitle",
                              "2_lobby_knight_createCondition_recuitMsg",
                              {.value = editKnightInfoCache.recruitment.message,
                               .limit = ConfigIntData::GetConfig("2_lobby_knight_hireBoardSize")},
                              {this, take});
}

void UIKnightInfo::Info_SetBulletinBoard() {
    const std::string& board = editKnightInfoCache.bulletinBoard;
    // Captures this and not board, a local reference that is gone by the time the dialog answers.
    const auto take = [this](const std::string& text) {
        WritePlain(uii_BulletinBoard, editKnightInfoCache.bulletinBoard = text);
    };
    // The field starts with the board's text, or with a caption if that is empty.
    PlayerDialogs::AskForText(
        "2_lobby_knight_bulletinBoardMsg_title", "2_lobby_knight_bulletinBoardMsg_msg",
        {.value = board.empty() ? Caption::Get("editKnightInfoCache.bulletinBoard") : board,
         .limit = ConfigIntData::GetConfig("2_lobby_knight_bulletinBoardSize")},
        {this, take});
}

void UIKnightInfo::Info_EditSave() {
    // The setters don't cover this switch, so its position is read now, before the copy is sent.
    if (uii_Opening) editKnightInfoCache.recruitment.isOpening = uii_Opening->IsReach();
    // Stays empty unless the icon shows another flag than the guild has, so an unchanged flag
    // isn't sent along.
    std::optional<KnightInfo::Flag> flag;
    if (const UIKnightFlagIcon* icon = uii_InfoCard->flagIcon;
        icon && icon->GetFlag() != GuildRules::OwnGuild().flag)
        flag = icon->GetFlag();
    ServerAPI::ChangeRecruitmentOfKnight(editKnightInfoCache.recruitment, flag,
                                         editKnightInfoCache.bulletinBoard, FetchCB("GetMyKnightInfo"));
}

void UIKnightInfo::Info_EditCancel() {
    Info_SwitchEditMode(false);
    Info_UpdateEditerInfo();
}
