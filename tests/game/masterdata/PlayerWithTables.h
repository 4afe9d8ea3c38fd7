/*
 * Gives tests a player, a fixed clock and tables that pass through the real setup. The constructor
 * starts the master data and then sets the hooks; load enciphers the given tables, adds them to
 * the archive and runs the setup in one go. Tests call load before they read rows and may change
 * the player, the cards or the progress at any time, because the hooks return the fixture's own
 * members.
 */
#pragma once

#include <gmock/gmock.h>

#include "game/foundation/DeEncode.h"
#include "game/foundation/FoundationHooks.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/MasterDataManager.h"
#include "game/masterdata/StartMasterData.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/records/UserInfo.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/masterdata/PlayersLanguage.h"

// A player of level 5 on Wednesday 2024/5/15 at noon, with the tables and captions that a test gives.
class PlayerWithTables : public testing::Test {
  protected:
    using Texts = engine::Dictionary<std::string, std::string>;

    PlayerWithTables() {
        StartMasterData();
        foundationHooks.serverTime = [] { return engine::DateTime::of(2024, 5, 15, 12); };
        PlayerView& view = masterDataHooks.player;
        view.profile = [this] { return me; };
        view.GetLevel = [] { return 5; };
        view.myCards = [this]() -> const PlayerView::Cards& { return cards; };
        view.myQuestProgress = [this]() -> const QuestProgress& { return progress; };
    }
    // Archive, hooks and loaded data are static, so what is left behind here would reach the next
    // test.
    ~PlayerWithTables() override {
        LocalDatabase::ClearTable();
        ProjectConfig::isAdult = true;
        masterDataHooks = {};
        foundationHooks = {};
        SerialDataInfo::ClearStaticData();
    }

    // The tables are taken by value because the captions are added to them as one more table,
    // which replaces any that the caller gave under that name.
    void load(Texts tables, const Texts& captions = {}) {
        engine::Dictionary<std::string, LanguageDictionary> inEnglish;
        for (const auto& [key, text] : captions) inEnglish[key] = {{"en", text}};
        tables["LanguageClient.json"] = engine::writeJson(inEnglish);
        for (const auto& [name, json] : tables)
            LocalDatabase::AddTable(
                name, *DeEncode::EncryptString(json, DeEncode::cryptKey(), DeEncode::cryptIV()));
        MasterDataManager::SetupAtOnce();
        SerialDataInfo::ClearStaticData();
        // Drops what the setup itself logged, so that a test finds only the lines it caused.
        log.lines.clear();
    }

    Card& own(int id, int rare = 1, int limit = 0) {
        // The count of cards so far serves as the asset ID: the first card gets 0, the next 1.
        cards.push_back(std::make_shared<Card>(std::to_string(cards.size()), id, rare, limit, 0));
        // Each card has its own place on the heap, so the reference stays valid when the list
        // grows.
        return *cards.back();
    }

    // The type is deduced from the rows alone. The second parameter takes no part in that, so it
    // can default to id and also accept a member inherited from a base.
    template <class Information>
    static std::vector<int> ids(const Rows<Information>& rows,
                                int std::type_identity_t<Information>::* id = &Information::id) {
        std::vector<int> found;
        for (const auto& row : rows) found.push_back((*row).*id);
        return found;
    }

    // The lines that tell why an area or a quest is locked.
    static std::string lockOf(const auto& row) {
        std::string reason;
        bool isLock = false;
        row->GetLockStatus(reason, isLock);
        // The reason counts only when the row is locked, so an open row always gives the same
        // word.
        return isLock ? reason : "open";
    }

    LogRecorder log;
    PlayersLanguage english{"en"};
    std::shared_ptr<UserInfo> me = std::make_shared<UserInfo>();
    PlayerView::Cards cards;
    QuestProgress progress;
};
