#pragma once

#include <cmath>

#include "engine/assets/TreeText.h"
#include "engine/widgets/Label.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/features/TipData.h"
#include "game/ui/UIHooks.h"
#include "tests/engine/widgets/WidgetTest.h"

// A screen that runs at 100 frames a second. The tables and hooks that a test fills are put back.
class EffectsTest : public engine::WidgetTest {
  public:
    ~EffectsTest() override {
        uiHooks = hooksBefore;
        ConfigIntData::SetDataInfo("[]");
        ConfigStringData::SetDataInfo("[]");
        ExpCurveData::SetDataInfo("[]");
        TipData::SetDataInfo("[]");
    }

    void wait(double seconds) {
        for (long frames = std::lround(seconds * 100); frames > 0; --frames) runtime.step(0.01);
    }

    // Shows a copy of a template and gives its first component of a class.
    template <class T>
    T* show(std::string_view text) {
        engine::Object* original = engine::makeTemplate(text, "test");
        engine::Object* copy = engine::copyObject(original, root->object());
        original->destroy();
        copy->setActive(true);
        shown = copy;
        return copy->getBelow<T>(true);
    }

    engine::Object& part(std::string_view path) const { return *shown->child(path); }
    engine::Label& label(std::string_view path) const { return *part(path).get<engine::Label>(); }

    engine::Ref<engine::Object> shown;

  private:
    UIHooks hooksBefore = uiHooks;
};
