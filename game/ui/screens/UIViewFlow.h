#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "game/ui/screens/DesignedOrders.h"
#include "game/ui/screens/UIViewAnimate.h"

// Base of every full screen. A screen enters the stack by being activated and is then drawn above all that
// are open, whatever numbers its designer gave it; it leaves through Close.
//
// Its opener makes it inactive and calls FirstSetting, FadeOutFinished and PrepareState, all before `created`
// has run. A subclass that overrides `enabled` calls this one's.
class UIViewFlow : public UIViewAnimate {
  public:
    struct UIViewFlowInfo {
        engine::Ref<UIViewFlow> viewFlow;  // none for an object that was lifted without being stacked
        engine::Ref<engine::Object> object;
        OrderRange opening;  // the numbers that it was given
    };

    std::string displayType;  // a variant, chosen by the opener
    std::string music;        // the track that it has begun, for whoever interrupts it
    bool isRootUI = true;     // closing it gives the lobby its controls back
    bool flag_fadeOutFinished = false;
    bool flag_callAPIFinished = false;  // for screens whose preparation waits for the server too
    bool needReOpen = false;            // another screen has hidden it for a while
    bool isReOpen = false;              // it comes back from that; the screen clears the flag
    engine::Handler<> closeCB;
    bool activeWhenFinished = false;
    bool isForceDestroy = false;      // closing destroys it
    bool isIgnoreManagement = false;  // it is never stacked or lifted

    void enabled() override;

    virtual void FirstSetting(bool activeWhenFinished);
    virtual void FadeOutFinished() { flag_fadeOutFinished = true; }
    // Screens that load data first wait for CheckAllFinished and then await this one, which activates them.
    virtual engine::Routine<> PrepareState();
    virtual bool CheckAllFinished() { return flag_fadeOutFinished; }
    bool isOpen() const { return isActive() || needReOpen; }  // or hidden for a while only
    bool isInFront() const;                                   // or a part of the screen that is
    virtual void Close();
    virtual void CloseWithOpener() { Close(); }  // along with others, and without asking
    virtual void CloseAll() { CloseAllUI(); }
    virtual void OnFocus() {}  // the screen above it has closed
    // Shows it above all others, even if it was open below them; `refresh` runs if it is there already.
    void BringToFront(const engine::Handler<>& refresh);
    virtual void TemperateClose();
    virtual void ReOpen();

    // -- The stack --

    static void PushUI(UIViewFlow* viewFlow);
    static void PopUI(UIViewFlow* viewFlow);
    static void CloseAllUI();
    static void ClearViewFlow(bool onlyClearList = false);

    // Lifts an object above the screen on top without stacking it. One that is a screen must be given as
    // `viewFlow` too; else nothing happens and the answer is none.
    static std::optional<UIViewFlowInfo> PutUIToTheTop(engine::Object* sceneObject,
                                                       UIViewFlow* viewFlow = nullptr);

    // Oldest first. Popped entries stay until another screen is pushed, so the last one need not have the
    // focus.
    static const std::vector<UIViewFlowInfo>& openingViewFlowList();
    static int openingIndex();  // of the one with the focus; -1 for none
    static bool isAnyOpen();    // a screen may be hidden without being popped: such a one doesn't count
    static std::optional<UIViewFlowInfo> GetOpeningViewFlowInfo();  // the last entry
    static std::string ShowInfoList();                              // for developers: "A > [B] > C"

  private:
    FIELDS(UIViewFlow, UIViewAnimate, displayType, isRootUI, isForceDestroy, isIgnoreManagement)
    ACTIONS(Close, CloseAll, TemperateClose, ReOpen)
};
