#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"

// A title, and some values as they were, as they are, and by how much they have changed.
class SuccessUI : public engine::Component {
  public:
    static constexpr int PARAM_LABEL_VALID_SIZE = 3;

    struct ParamValue {
        std::string key;
        int before = 0, after = 0;
    };
    using ParamValues = std::map<std::string, ParamValue>;

    struct ParamLabelContent {
        std::string key;
        std::vector<engine::Ref<engine::Label>> label;  // before, after, difference
        engine::Ref<engine::Object> root;
        bool invisibleIfVariationIsZero = true;  // the root hides unless the value has grown

        FIELDS(ParamLabelContent, void, key, label, root, invisibleIfVariationIsZero)
    };

    void Setup(const std::string& title, std::optional<ParamValues> values);  // none: the last ones

  private:
    void ShowRow(const ParamLabelContent& row) const;

    engine::Ref<engine::Label> titleLabel;
    std::vector<ParamLabelContent> paramLabel;
    ParamValues paramValueDic;

    FIELDS(SuccessUI, Component, titleLabel, paramLabel)
};
