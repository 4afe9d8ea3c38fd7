/*
 * Gives the tutorial events shared names for their texts; a step compares an event by its exact
 * text.
 */
#pragma once

#include <string>

// The events that screens and services send to a running tutorial.
namespace TutorialButtonEvent {

// Name and text can differ, as here, so look for the text as well when tracing an event.
inline const std::string GO_BATTLE = "MainQuest";
inline const std::string START_QUEST = "StartQuest";
inline const std::string UPGRADE_CARD = "UpgradeCard";
inline const std::string UI_CHARA_PROFILE = "GetCharaProfileUI";
inline const std::string UI_DAILY_QUEST = "DailyQuest";
inline const std::string UI_CHARACTER = "Character";
inline const std::string UI_GACHA = "GoGachaScene";
inline const std::string UI_SHOP = "EnterShop";
inline const std::string UI_PVP = "EnterPVPArena";
inline const std::string UI_Task = "OpenTask";
inline const std::string STORY_CLOSED = "wait_event_mode";

}  // namespace TutorialButtonEvent
