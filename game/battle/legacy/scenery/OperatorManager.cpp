/*
 * Shows a random comment of the requested type, with a face and a voice where there are any, when
 * a battle between players calls for one. Callers go through Announce, which reaches the instance
 * that registered itself in started. The panel then stays visible until Close.
 */
#include "game/battle/legacy/scenery/OperatorManager.h"

#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Sprite.h"
#include "game/assets/FileManager.h"
#include "game/masterdata/cards/PvPLineData.h"
#include "game/shell/sound/CVManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/ui/cards/OptionalWidgets.h"

namespace {

constexpr double betweenComments = 4;  // seconds

Row<PvPLineInformation> drawComment(const std::string& dialogueType) {
    Rows<PvPLineInformation> lines = PvPLineData::GetTable();
    // Only the local list is thinned out. If no line of the type remains, the result is null and
    // Talk shows nothing.
    std::erase_if(lines, [&](const auto& line) { return line->dialogueType != dialogueType; });
    return lines.empty() ? nullptr : lines[engine::generalRandom().range(0, static_cast<int>(lines.size()))];
}

}  // namespace

void OperatorManager::started() {
    ins = this;
    Close();
}

void OperatorManager::Announce(const std::string& dialogueType) {
    if (ins) ins->Talk(dialogueType);
}

void OperatorManager::Talk(const std::string& dialogueType) {
    if (!isPVP || !engine::time().hasPassed(betweenComments, timestamp)) return;
    // The time is noted before a line is drawn, so even a type without lines starts the
    // four-second wait.
    timestamp = engine::time().gameTime;
    const Row<PvPLineInformation> line = drawComment(dialogueType);
    if (!line) return;

    object()->setActive(true);
    OptionalWidgets::Write(Name, line->GetName());
    OptionalWidgets::Write(Message, line->GetDialogue());
    if (Sprite) Sprite->setSpriteName(line->face);
    const auto voice = line->cv.empty() ? nullptr : FileManager::LoadVoice(line->cv);
    // Without a voice the text still shows, but the accompanying sound is left out too.
    if (!voice) return;
    CVManager::GetManager().PlayVoice(voice);
    SystemSFX::GetInstance().Play("crown1");
}

void OperatorManager::Close() {
    object()->setActive(false);
}
