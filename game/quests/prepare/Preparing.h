#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "engine/base/Log.h"
#include "engine/scene/Object.h"

class UITeamForNormal;

// What the pages before a battle or a mop-up, and their openers, have in common. What is missing is logged.
namespace Preparing {

engine::Object* FetchScreen(const std::string& key);  // hidden

// Looks a page up unless it is kept already.
template <class Page>
bool Fetch(engine::Ref<Page>& kept, const std::string& key, const std::string& nameInLog) {
    if (kept) return true;
    const engine::Object* screen = FetchScreen(key);
    kept = screen ? screen->get<Page>() : nullptr;
    if (screen && !kept) engine::logWarning("Cannot find script " + nameInLog);
    return kept != nullptr;
}

UITeamForNormal* FetchFormation();  // hidden

int ActionPoints();
void AskForActionPoints(engine::Handler<> recovered);

}  // namespace Preparing
