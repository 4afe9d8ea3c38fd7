/*
 * Copies an entry's number into the cell and hands it to ShowSampleNumber, which DictItem uses
 * too.
 */
#include "game/ui/lists/ListItem.h"

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/ui/lists/StringExHelper.h"
#include "game/ui/lists/UIEventNotifyHelper.h"

void ListItem::FillItem(const RecycleEntries& datas, int index, int gridIndex, int lineIndex,
                        engine::Panel* panel) {
    UIRecycleObjectBase::FillItem(datas, index, gridIndex, lineIndex, panel);
    // An entry that holds no int leaves `data` as it was, so the cell shows its earlier number.
    if (const int* entry = std::any_cast<int>(&datas.at(index))) data = *entry;
    ShowSampleNumber(object(), data);
}

void ShowSampleNumber(engine::Object* face, int number) {
    const engine::Ref<engine::Object> caption = face->child("Label");
    caption->getOrAdd<engine::Label>()->setText(StringExHelper::ToStringNoGC(number));
    // The handler keeps its own copy of the number, so a refilled cell has to register again.
    UIEventNotifyHelper::RegistUIButton(
        face, [number](engine::Object*) { engine::logInfo(StringExHelper::ToStringNoGC(number)); });
}
