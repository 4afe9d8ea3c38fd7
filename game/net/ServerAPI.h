// The catalogue of the server's commands. A call writes its parameters at once and returns; the outcome
// reaches the callback, which may be missing, some frames later. Most replies are then handed to
// ProcessUpdateUserData (game/userdata); where a reply has a class of its own, it is named here.
//
// - Commands that return bool have a gate: while it is taken they do nothing and give false. The gate is free
//   again when the callback runs.
// - Once a re-login is forced, or the client state has been replaced, the callback is dropped. Exceptions to
//   the first are noted.
// - However a call ends, its callback is destroyed then. So a screen puts its hold of the loading overlay
//   into the callback's captures, and nothing here has to close the overlay.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/base/Handler.h"
#include "game/masterdata/records/KnightInfo.h"
#include "game/masterdata/records/KnightPosition.h"
#include "game/net/Params.h"
#include "game/net/ServerResponseObject.h"
#include "game/net/apidata/ChatType.h"
#include "game/net/apidata/Response.h"
#include "game/net/apidata/WebViewParam.h"

class AssetLocker;
class Castle;
class Notify;
class Preset;
class ReplayCheckFailed;
class Stuff;
class Team;
class UserInfo;
class UserInfoPrivate;

namespace ServerAPI {

using callback = engine::Handler<>;
using callback_json = engine::Handler<const std::string&>;
using callback_sro = engine::Handler<const ServerResponseObject&>;

using Texts = std::vector<std::string>;
using Numbers = std::vector<int>;
using NumbersByKey = engine::Dictionary<std::string, int>;

// The server's refusals, and from -10 to -13 the client's own failures.
enum ERROR {
    NO_ERROR = 0,
    WARNING = -1,
    BACK_LOBBY = -2,
    BACK_TITLE = -3,
    BIND_GUEST_FAILED = -5,
    BIND_GUEST_SDK_FAILED = -6,
    CONNECT = -10,
    RESULT_EMPTY = -11,
    RESULT_NULL = -12,
    RESULT_UNREADABLE = -13,
    NOT_ENOUGH_DEF_POINT = -20,
    CREATE_AVATAR_NAME_ERROR = -110,
    NOT_ENOUGH_COIN = -101,
};

// -- Gates (ServerAPI.cpp) --

bool IsDoingAPI();        // the gate that all gated commands share, unless they have a lock of their own
bool IsChangingPlayer();  // a command that may change the player is on its way
bool IsSettingFlag();     // "SetFlag" has a gate of its own
bool IsAPILocked(const std::string& key);
void SetAPILocker(const std::string& key, bool value);
void UnlockAPI();        // frees that gate and all locks
void ClearStaticData();  // lets a new "GetServerTime" and a new "SetFlag" start
void AbandonCalls();     // the client state is replaced: what is on its way or waits belongs to the old one

// -- Replies (ServerAPIReplies.cpp) --

// NO_ERROR, or which of the client's own failures left `into` unread.
ERROR ReadReply(const ServerResponseObject& response, const engine::Type& type, void* into);

// None after any of these failures; a refusal is a reply like any other.
template <class Reply>
std::shared_ptr<Reply> ReadReply(const ServerResponseObject& response) {
    auto reply = std::make_shared<Reply>();
    return ReadReply(response, engine::typeOf<Reply>, reply.get()) == NO_ERROR ? reply : nullptr;
}

void ShowSystemMessage(const std::string& text, callback closed);  // in a dialog with one button

// Calls back with (true, the reply's text) or (false, ""), unless the server sends the player to the title.
void ProcessResponse(const ServerResponseObject& response, engine::Handler<bool, const std::string&> endCB);

// Tells the player that the operation `key` has failed. Closing the dialog calls `closeCB` only after
// CONNECT, RESULT_EMPTY and BACK_LOBBY.
void ProcessResponseFailed(const ServerResponseObject& response, const APIData::Response* result,
                           const std::string& key, callback closeCB);
void ProcessResponseFailed(int errorCode, const std::string& errorRes, const std::string& key,
                           callback closeCB);

// -- Account, platform and purchases (ServerAPIAccount.cpp; AccountReplies.h) --

bool GetServerTime(callback_json cb);      // one at a time; tries until it has an answer
void DownloadClientInfo(callback_sro cb);  // ClientInfo
void CheckCaptcha(const std::string& captcha, callback_sro cb);  // CaptchaResult

// LoginResult. "Login" and "SDKFailedWarning" call back after a forced re-login too.
void Login(const std::string& loginCode, callback_sro cb);
bool CreateAvatar(const Params& avatar, const std::string& name, const std::string& eventName,
                  callback_sro cb);
void SDKFailedWarning(const std::string& failedAPI, const Params& extraParam, callback_sro cb);
void ChangeProfile(const UserInfo& userdata, const UserInfoPrivate& userdataprivate, callback_sro cb);
void ChangeProfile(const UserInfo& userdata, callback_sro cb);  // the private part stays as it is
void ChangeProfileFirst(const UserInfo& userdata, const UserInfoPrivate& userdataprivate, callback_sro cb);

void GetTransferID(callback_sro cb);  // GetTraansferResult
void CheckTransferStatus(const std::string& transferID, callback_sro cb, const std::string& transferPassword);
// UseTransferResult. Without a device id, this device's is sent.
void SetTransferPassword(const std::string& transferID, const std::string& transferPassword, callback_sro cb);
void UseTransferID(const std::string& transferID, callback_sro cb, const std::string& deviceID,
                   const std::string& transferPassword);
void BindDeviceID(const std::string& deviceID_old, const std::string& deviceID_new, callback_sro cb);

bool UseCoupon(const std::string& coupon, callback_sro cb);
void CashierPreCheck(const std::string& verify, callback_sro cb);
bool CashierForNotRealMoney(const std::string& verify, callback_sro cb);
bool CashierForNivrosa(const std::string& verify, const std::string& jwt, callback_sro cb);
bool CashierForTavrin(const std::string& verify, callback_sro cb);

// WebviewContentResult
void GetWebviewContent(WebViewParam::type type, WebViewParam::state state, callback_sro cb);
void GetAnnouncement(callback_sro cb);  // needs no profile
// LogResult
bool QueryLog(const std::string& action, const Numbers& ids, const std::optional<Params>& json,
              callback_sro cb);

// The replay checker's. The players' edition keeps them from the server: they send nothing and never call
// back.
void QueryBattleReplay(const std::string& action, int hasCompletedQuery, int conditionKey, callback_sro cb);
void SaveProblemReplay(const std::vector<ReplayCheckFailed>& checkFailedList, int allReplayCount,
                       const std::string& spendTime, callback_sro cb);

// -- The player's own data (ServerAPIUserData.cpp) --

inline Texts UserDataAdditionUpdateList;  // collections that the next "GetUserData" fetches as well

// Merges the reply itself and calls back only after that. A failure is tried again or leads to the title.
bool GetUserData(Texts collectionList, bool needRetryWhenFailed, bool triggerLobbyThings, callback cb,
                 bool forceRequest = true, bool isClientCrossDay = false);
// Every lost answer asks for it by itself. Fetches all that a command may have changed, once the player is in
// the lobby, and lets no touch through until that has succeeded.
void CatchUp();
// Flags go out one by one, and one that already waits is dropped. Calls back after a forced re-login too.
void SetFlag(const std::string& flag, callback_sro cb);
void CheckFlagQueue();

bool RecoverPoint(const std::string& key, const std::optional<Numbers>& paramList, callback_sro cb);
void SetNotifyFinish(const Notify& finishNotify, callback_sro cb);
bool LockAssets(const std::string& collection, const std::vector<AssetLocker>& list, callback_sro cb);
bool LimitBreakCard(const std::string& assetID, int cardType, callback_sro cb);
bool RareUpCard(const std::string& assetID, callback_sro cb);
bool DoAction(const std::string& assetType, const std::string& action,
              const std::optional<std::string>& assetID, const std::optional<std::string>& targetAssetID,
              const std::optional<Params>& json, callback_sro cb);
bool UseItem(const std::string& type, callback_sro cb);  // what UseItemCache holds
void GetGiftList(callback_sro cb);
bool ReceiveGifts(const Texts& uuid, callback_sro cb);
void UpdateTeam(const Team& team, callback_sro cb);  // UpdateTeamResult, which can't be merged
bool GetTaskList(callback_sro cb);
bool ReceiveTaskGift(const Numbers& id, callback_sro cb);
bool RetrieveTaskGift(const engine::Dictionary<std::string, Numbers>& retrieveList, callback_sro cb);
void UpdateTotalCardBp(int totalCardBp, callback_sro cb);

// -- Battles and campaigns (ServerAPIBattle.cpp; BattleReplies.h) --

void GetAreaListAndProgress(callback_sro cb);  // AreaListAndProgress
// These three send what BattleDataCache holds.
bool EnterBattle(callback_sro cb);  // EnterBattleResult
bool ExitBattle(callback_sro cb);   // ExitBattleResult
bool MopUpBattle(callback_sro cb);  // ExitBattleResult

void GetPVPInfo(const std::string& type, callback_sro cb);
void RefreshPVPInfo(const std::string& type, callback_sro cb);
void GetCampaignInfo(const std::string& type, callback_sro cb);
// OverwriteMapResult
void EnterPVP(const std::string& type, const std::string& targetUID, callback_sro cb);
void EnterPVP(const std::string& type, const std::string& targetUID, bool isSimulate, callback_sro cb);
void EnterPVP(const std::string& type, const std::string& targetUID, int castleID, bool isSimulate,
              callback_sro cb);
void EnterPVE(const std::string& type, int id, int questID, bool isSimulate, callback_sro cb);

// -- Economy (ServerAPIEconomy.cpp; EconomyReplies.h) --

void GetCastle(callback_sro cb);
void EditCastle(const Castle& castle, callback_sro cb);

void GetExpedition(callback_sro cb);                                   // GetExpeditionResult
void StartExpedition(int id, const Texts& assetIDs, callback_sro cb);  // StartExpeditionResult
void SettleExpedition(int id, bool isContinue, callback_sro cb);       // SettleExpeditionResult
void SettleExpeditionFormMainQuest(callback_sro cb);

// The numbers are the levels to reach, by ability; in the first one by expedition too.
void UpgradeExpeditionCollection(
    const engine::Dictionary<std::string, NumbersByKey>& areaAbilityUpgradeObject, callback_sro cb);
void UpgradeTeamTraining(const NumbersByKey& abilityUpgradeDic, callback_sro cb);
void UpgradeYggdrasill(const Numbers& yggdrasillIDs, callback_sro cb);
void ResetYggdrasill(callback_sro cb);

void GetGachaList(callback_sro cb, const Numbers& gachaIDs = {});
bool Gacha(const Params& param, callback_sro cb);  // GachaResult
// Merges the boxes itself, and tells whether it could.
void GetGachaBoxList(engine::Handler<const ServerResponseObject&, bool> cb, const Numbers& gachaIDs = {});

void FarmingReceive(const Numbers& slotIDList, callback_sro cb);
void FarmingSpeedUp(int slotID, int speedUpItemID, callback_sro cb);
void FarmingPlanting(int slotID, int seedID, callback_sro cb);
void FarmingCrafting(const std::vector<Stuff>& stuffs, callback_sro cb);  // FarmingCraftingResult
void FarmingCraftingLog(callback_sro cb);                                 // LogResult

void GetCommerceData(callback_sro cb);
void GetShopList(callback_sro cb);
bool BuyGoods(int shopID, int id, int quantity, callback_sro cb);

bool GetCasinoData(const std::string& type, callback_sro cb);  // GetCasinoData_dice and its like
bool GetCasinoResult(const std::string& type, callback_sro cb);
bool GetCasinoResult(const std::string& type, const std::optional<NumbersByKey>& dice_card, callback_sro cb);

bool SetPreset(const Preset& preset, callback_sro cb);
void GetExtraData(const Texts& types, callback_sro cb);

// -- Friends, guilds, rankings and chat (ServerAPISocial.cpp) --

// Lists are named as in SocialListType.
void GetFriendList(const std::string& type, callback_sro cb);
void GetFriendList(const Texts& type, callback_sro cb);
void DeleteFriend(const std::string& targetUID, const std::string& type, callback_sro cb);
void SearchFriend(const std::string& content, callback_sro cb);
void AddFriend(const std::string& targetUID, const std::string& applyMsg, const std::string& nowType,
               callback_sro cb);
void SendFriendsGift(const Texts& targetUIDs, callback_sro cb);

// For a player without a guild
void GetRecommandOfKnightList(callback_sro cb);
void GetInvitationOfKnightList(callback_sro cb);
void GetApplyOfKnightList(callback_sro cb);
void SearchKnight(const std::optional<Texts>& knightUID, const std::string& knightName,
                  KnightInfo::Recruit::Mode mode, KnightInfo::Recruit::Policy policy, callback_sro cb);
void ReplyInvitationOfKnight(const std::string& knightUID, bool agree, callback_sro cb);
void SendKnightApply(const std::string& knightUID, const std::string& applyMsg, callback_sro cb);
void CancelKnightApply(const std::string& knightUID, callback_sro cb);
void CreateKnight(const std::string& name, const KnightInfo::Recruit& recruitment,
                  const KnightInfo::Flag& flag, const std::string& bulletinBoard, callback_sro cb);

// About the player's own guild
void GetMyKnightInfo(callback_sro cb);
void SendKnightInvitation(const std::string& inviteeUID, callback_sro cb);
void CancelKnightInvitation(const Texts& inviteeUIDs, callback_sro cb);
void GetKnightApplyAndInvitationOfPlayers(callback_sro cb);
void ReplyApplyOfKnight(const Texts& senderUIDs, bool agree, callback_sro cb);
void KickOutFromKnight(const Texts& kickedUIDs, callback_sro cb);
void LeaveKnight(callback_sro cb);
void DonateKnight(callback_sro cb);  // calls back after a forced re-login too
void ChangePositionOfKnight(const Texts& changedUIDs, KnightPosition position, callback_sro cb);
void ChangeRecruitmentOfKnight(const std::optional<KnightInfo::Recruit>& recruit,
                               const std::optional<KnightInfo::Flag>& flag, const std::string& bulletinBoard,
                               callback_sro cb);
void ChangeRecruitmentOfKnight(const std::optional<KnightInfo::Recruit>& recruit,
                               const std::optional<KnightInfo::Flag>& flag, callback_sro cb);
void GetActionLogOfKnight(callback_sro cb);
// `changeType` 0 learns, 1 forgets.
bool ChangeKnightSkill(int changeType, int skillID, callback_sro cb);
bool ChangeGuildSkill(int changeType, int skillID, callback_sro cb);

void GetRankingList(const std::string& type, int id, bool isPlayer, callback_sro cb);
// The tag is named as in ChatTag.
void UpdateChat(ChatType type, const std::string& tag, const std::string& uid, const std::string& msg,
                callback_sro cb);

}  // namespace ServerAPI
