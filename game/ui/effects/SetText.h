#pragma once

#include "engine/base/Value.h"
#include "engine/widgets/Label.h"

// Shows a text or a number on a label that a template may have left out.
inline void SetText(engine::Label* label, const engine::Value& value) {
    if (label) label->setText(engine::plainText(value));
}
