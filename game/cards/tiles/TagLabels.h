#pragma once

#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/base/Ref.h"

namespace engine {
class Container;
class Label;
class Object;
}  // namespace engine

class SwitchGOButton;
class TagInformation;

// The tags of a card, a piece of equipment or a profile as a row of labels, and the bubble that explains the
// one that is tapped.
namespace TagLabels {

using Labels = std::vector<engine::Ref<engine::Label>>;
using Explanations = engine::Dictionary<std::string, std::string>;  // by the name of the label's object

// One label for each visible tag: those of `labels` first, then copies of the prefab. The rest is hidden.
void Show(const std::vector<int>& tagIDs, engine::Object& prefab, engine::Container& table, Labels& labels,
          Explanations& infoRef);
void InitializeInfo(const TagInformation& visibleTag, Explanations& infoRef, engine::Label& label);

// Opens the bubble with that explanation, or closes it if it shows that one already.
void WatchInfoAction(const std::string& key, const Explanations& infoRef, engine::Label* infoLabel,
                     SwitchGOButton* infoBtn);

}  // namespace TagLabels
