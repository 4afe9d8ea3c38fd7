/*
 * Opens dialogs with fixed texts and passes the player's answer to Report, which puts it on the
 * gallery's status line. Plain answers come from Reports, whereas the input and option dialogs get
 * lambdas that receive the typed text or the chosen index. GalleryTest compares several of these
 * texts, limits and answers word for word, so a change here has to be followed there.
 */
#include "game/ui/screens/UIPopUpDoubleInput.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/ui/screens/UIPopUpOptions.h"
#include "tests/gallery/Gallery.h"

// One button for each kind of dialog.
class DialogsPage : public GalleryPage {
  public:
    engine::Routine<> Message() {
        UIPopUp_::Open("One moment", "The ferry is being moored.\\nThis closes by itself.");
        // This dialog is opened without callbacks, so the routine itself keeps it up for a second
        // and a half and then closes it.
        co_await engine::seconds(1.5);
        UIPopUp_::Close();
    }

    void WithOK() {
        UIPopUp_::Open("Lighthouse lit", "The isle can be seen from afar again.", Reports("OK"));
    }

    void YesNo() {
        UIPopUp_::Open("Set sail?", "The crossing takes 10 action points.", Reports("yes"), Reports("no"));
    }

    void OneInput() {
        UIPopUpInput::Open("Your name", "What shall the islanders call you?",
                           [](std::string name) { Report("name " + name); }, Reports("no name"),
                           {.defaultText = "4 to 10 characters",
                            .limit = 10,
                            .least = 4,
                            .changeHint = UIPopUpInputData::CanChange});
    }

    void TwoInputs() {
        UIPopUpDoubleInput::Open(
            "Found a guild", "Give it a name and a motto.",
            [](std::string name, std::string motto) { Report(name + ": " + motto); }, Reports("no guild"),
            {.defaultText = "2 to 12 characters", .limit = 12, .least = 2, .InputTitle = "Name"},
            {.value = "Keep the light", .limit = 24, .InputTitle = "Motto"});
    }

    void Options() {
        std::vector<UIPopUpOptionData> options;
        // The index counts from 0 in the order of this list: a press on "Mossy Steps" reports
        // "option 1".
        for (const char* isle : {"Harbour Isle", "Mossy Steps", "Storm Watch"})
            options.push_back({isle, [](int index) { Report("option " + std::to_string(index)); }});
        UIPopUpOptions::Open("Where to?", "Choose an isle.", options, Reports("no option"));
    }

    void Toast() { UIPopUpNoReply::Quick("Your team has been saved."); }

  private:
    // The lambda keeps the pointer and not a copy of the text, so the answer must outlive the
    // dialog. String literals, as passed above, do.
    static UIPopUp_::Action Reports(const char* answer) {
        return [answer] { Report(answer); };
    }

    FIELDS(DialogsPage, GalleryPage)
    ACTIONS(Message, WithOK, YesNo, OneInput, TwoInputs, Options, Toast)
};
