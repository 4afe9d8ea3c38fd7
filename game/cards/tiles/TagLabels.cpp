/*
 * Shows tags as labels and explains the one that is tapped. InitializeInfo names a label's object
 * with a key such as "tag_7" and files the explanation under the same key, by which
 * WatchInfoAction finds it again.
 */
#include "game/cards/tiles/TagLabels.h"

#include "engine/widgets/Container.h"
#include "game/masterdata/cards/TagData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/Rows.h"
#include "game/ui/lists/SwitchGOButton.h"

namespace TagLabels {

void Show(const std::vector<int>& tagIDs, engine::Object& prefab, engine::Container& table, Labels& labels,
          Explanations& infoRef) {
    prefab.setActive(false);
    if (!prefab.get<engine::Label>()) return;
    const Rows<TagInformation> tags = TagData::GetVisibleDataInfos(tagIDs);
    // The list of labels only grows. With 5 labels and 3 tags, the last 2 are hidden and stay
    // ready for a later call.
    while (labels.size() < tags.size())
        labels.push_back(ListRows::Create(&prefab, table.object())->get<engine::Label>());
    for (size_t i = 0; i < labels.size(); ++i) {
        if (i < tags.size() && tags[i] && labels[i])
            InitializeInfo(*tags[i], infoRef, *labels[i]);
        else
            OptionalWidgets::Show(labels[i], false);
    }
    table.layOutLater();
}

void InitializeInfo(const TagInformation& visibleTag, Explanations& infoRef, engine::Label& label) {
    const std::string key = "tag_" + std::to_string(visibleTag.id);
    infoRef[key] = visibleTag.GetInfo();
    label.setText(visibleTag.GetName());
    label.object()->name = key;
    label.object()->setActive(true);
}

void WatchInfoAction(const std::string& key, const Explanations& infoRef, engine::Label* infoLabel,
                     SwitchGOButton* infoBtn) {
    const std::string* explanation = infoRef.get(key);
    if (!explanation || !infoLabel || !infoBtn) return;
    // The bubble is matched by its text, so a tap on another tag swaps the explanation instead of
    // closing it.
    if (infoBtn->GetStatus() && infoLabel->text() == *explanation) return infoBtn->ForceClose();
    infoLabel->setText(*explanation);
    infoBtn->ForceOpen();
}

}  // namespace TagLabels
