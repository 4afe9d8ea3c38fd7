/*
 * Fills a cell from an entry that may hold a number, and from a group title that may be absent.
 */
#include "game/ui/lists/DictItem.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/ui/lists/ListItem.h"

void DictItem::FillItem(const RecycleEntries& datas, int index, int gridIndex, int lineIndex,
                        engine::Panel* panel) {
    UIRecycleObjectBase::FillItem(datas, index, gridIndex, lineIndex, panel);
    const engine::Ref<engine::Object> item = object()->child("item"), title = object()->child("title");
    // An entry without an int gives null here: `item` is hidden and `data` keeps its earlier
    // number.
    const int* entry = std::any_cast<int>(&datas.at(index));
    if (entry) data = *entry;
    item->setActive(entry != nullptr);
    ShowSampleNumber(item, data);

    title->setActive(m_titleData.has_value());
    // A title that is no std::string leaves the label's text alone.
    const auto* text = std::any_cast<std::string>(&m_titleData);
    if (auto* label = title->getBelow<engine::Label>(true); label && text) label->setText(*text);
}
