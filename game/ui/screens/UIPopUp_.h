#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "engine/widgets/Label.h"
#include "game/ui/screens/UIViewAnimate.h"

// The dialog: a caption, a message and up to two answers. A scene has one, used for every message; a new one
// replaces what is shown and drops its callbacks. It closes before it calls back, so a callback may open it
// again. Texts are shown as they are given, without blanks at the start of a line; empty button captions take
// the usual ones.
class UIPopUp_ : public UIViewAnimate {
  public:
    using Action = engine::Handler<>;

    // Registers the scene's dialog, unless there is one: the configured one below `root`, or else `me`.
    static void InitUIPopUp(engine::Object* root, UIPopUp_* me = nullptr);
    inline static engine::Ref<UIPopUp_> ins;

    // Without buttons; code closes it.
    static void Open(const std::string& caption, const std::string& msg);
    // In a scene without a dialog `ok` runs at once.
    static void Open(const std::string& caption, const std::string& msg, Action ok,
                     const std::string& okCaption = "");
    // In a scene without a dialog `no` runs at once. For no action write Action().
    static void Open(const std::string& caption, const std::string& msg, Action ok, Action no,
                     const std::string& okCaption = "", const std::string& noCaption = "");
    static void Close();
    static void SetMsgAlignment(engine::TextAlignment alignment);  // until the next answer

    // The same on a dialog that a screen holds itself.
    void Msg(const std::string& caption, const std::string& msg);
    void Msg(const std::string& caption, const std::string& msg, Action ok,
             const std::string& okCaption = "");
    void Msg(const std::string& caption, const std::string& msg, Action ok, Action no,
             const std::string& okCaption = "", const std::string& noCaption = "");

    virtual void InitButton();
    virtual void InitialCallback();
    virtual void UnifiedCaption(const std::string& cap);
    virtual void UnifiedMsg(const std::string& msg);
    virtual void OK();
    virtual void No();
    virtual void ForceClose();
    virtual void CompleteUIPopUp();

    static std::string GetLanguage(const std::string& caption, const std::string& key);

  protected:
    void Prepare(const std::string& caption, const std::string& msg);  // texts, no buttons, no callbacks
    void OfferNo(Action no, const std::string& noCaption);
    void Answer(Action callback);

  private:
    engine::Ref<engine::Label> Caption, Message;
    // The invisible ones take a tap beside the dialog for an answer.
    engine::Ref<engine::Object> ButtonOK, InvisibleOK, ButtonYes, ButtonNo, InvisibleNo;
    engine::Ref<engine::Label> LabelOK, LabelYes, LabelNo;
    engine::Ref<engine::Object> Waiting;  // shown in place of buttons
    Action callbackOk, callbackNo;

    FIELDS(UIPopUp_, UIViewAnimate, Caption, Message, ButtonOK, InvisibleOK, ButtonYes, ButtonNo, InvisibleNo,
           LabelOK, LabelYes, LabelNo, Waiting)
    ACTIONS(OK, No, ForceClose)
};
