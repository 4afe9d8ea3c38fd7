/*
 * Compares what the client holds in its ClientData singleton with a Player of the server, one
 * section after another. Both sides are written as JSON and compared as text, so the types need no
 * comparison of their own, and a difference is added as a failure without ending the call, so that
 * one call can report several sections.
 */
#pragma once

#include <algorithm>
#include <gtest/gtest.h>

#include "game/userdata/ClientData.h"
#include "server/accounts/Player.h"

// Tells where two texts part, since those of whole collections are long.
inline void expectSameText(const std::string& what, const std::string& held, const std::string& stored) {
    // If the texts part at 500, both are shown from 420, which gives 80 characters of common text
    // and up to 120 after it.
    constexpr size_t before = 80, shown = 200;
    if (held == stored) return;
    // If one text is the beginning of the other, the parting is the length of the shorter one, so
    // `from` lies within both and `substr` does not throw.
    const size_t parting = std::ranges::mismatch(held, stored).in1 - held.begin();
    // The sizes are unsigned, and `min` keeps an early parting, such as 30, from wrapping below
    // zero: it gives 0.
    const size_t from = parting - std::min(parting, before);
    ADD_FAILURE() << what << "\n  the client: " << held.substr(from, shown)
                  << "\n  the server: " << stored.substr(from, shown);
}

// The client shows its player exactly what the server has of him in its file.
inline void expectWhatTheServerHas(const server::Player& stored) {
    const ClientData& held = ClientData::instance();
    const auto same = [](const char* what, const auto& ofClient, const auto& ofServer) {
        expectSameText(what, engine::writeJson(ofClient), engine::writeJson(ofServer));
    };
    same("profile", held.myProfile, stored.userdata);
    same("items", held.myItems, stored.item);
    same("qualifications", held.myQualifies, stored.qualify);
    same("cards", held.myCards, stored.card);
    same("pieces", held.myAssets, stored.asset);
    same("teams", held.myTeams, stored.team);
    same("presets", held.preset, stored.preset);
    same("flags", held.flags, stored.flags);
    same("play logs", held.playLogs, stored.playLogs);
    same("benefits", held.benefit, stored.benefit);
    same("gifts", held.giftList, stored.giftList);
    same("tasks", held.myTask, stored.taskList);
    same("expeditions", held.myExpedition, stored.myExpedition);
    same("garden", held.myFarming, stored.myFarming);
    same("quest progress", held.myQuestProgress, stored.myQuestProgress);
}
