/*
 * Decides whether a story may be played in this edition, and hands it to the lobby's story player
 * or shows a notice instead.
 */
#include "game/profile/character/CharacterStory.h"

#include "game/foundation/ProjectConfig.h"
#include "game/lobby/AwaitedAnswer.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/screens/UIPopUp_.h"

void PlayCharacterStory(const CharacterStory& story, engine::Handler<> finished) {
    // Only an adult story in an edition that isn't adult is held back. `finished` then waits for
    // the notice to be answered, so a caller's chain of steps goes on.
    if (story.isAdult == EVENT_TYPE::ADULT && !ProjectConfig::isAdult)
        UIPopUp_::Open(Caption::Get("uipop_adultStory_title"), Caption::Get("uipop_adultStory_message"),
                       AwaitedAnswer(finished).Then(finished));
    else if (LobbyMode* lobby = LobbyMode::instance())
        lobby->stories.TriggerEvent(story.name, story.outline, std::move(finished), false, -1, -1,
                                    story.tags);
}
