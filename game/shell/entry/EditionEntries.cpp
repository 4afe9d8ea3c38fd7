/*
 * Holds two ways to the title scene: one waits for the answer of the dependency check, the other
 * switches as soon as it starts.
 */
#include "game/shell/entry/EditionEntries.h"

#include "engine/base/Handler.h"
#include "engine/base/Log.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/platform/AnalyticsServices.h"

void InitialForZavoZividu::enabled() {
    AnalyticsServices::current().CheckAndFixDependencies(
        engine::Handler<const std::string&>(this, &InitialForZavoZividu::OnChecked));
}

void InitialForZavoZividu::OnChecked(const std::string& status) {
    // Any other status is logged and no more. Finished() runs either way, so a failed check does
    // not keep the player from the title.
    if (status != AnalyticsServices::Available)
        engine::logError("The analytics service lacks something that it needs: " + status);
    Finished();
}

void InitialForZavoZividu::Finished() {
    MySceneManager::SwitchScene(MySceneManager::Type::TITLE);
}

void NivrosaWebInitial::started() {
    MySceneManager::SwitchScene(MySceneManager::Type::TITLE);
}

void NivrosaWebInitial::ShowMessage(const std::string& msg) {
    if (message) message->setText(msg);
}
