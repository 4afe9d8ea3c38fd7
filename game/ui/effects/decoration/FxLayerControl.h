// Particle effects are designed with sorting orders from 0 on. These components put them, once, above the
// panel or the mesh that they belong to, and into its layer. Those of a screen do so before it is lifted.
#pragma once

#include <vector>

#include "engine/draw/ParticleSystem.h"
#include "engine/widgets/Panel.h"

class FxLayerControl : public engine::Component {
  public:
    std::vector<engine::Ref<engine::ParticleSystem>> nodes;  // empty: all below, hidden ones too
    bool needAutoSetOrder = true;
    bool needAutoSetLayer = true;

    virtual void Lift() {}
    void enabled() override { Lift(); }

  protected:
    void LiftBy(int sortingOrder, int layer);

  private:
    bool isInitialize = false;  // copies take it along, since they take the lifted orders

    FIELDS(FxLayerControl, Component, nodes, needAutoSetOrder, needAutoSetLayer, isInitialize)
};

class FxLayerControlByPanel : public FxLayerControl {
  public:
    engine::Ref<engine::Panel> target;  // none: that of its object

    void Lift() override;

  private:
    FIELDS(FxLayerControlByPanel, FxLayerControl, target)
};

class FxLayerControlByParent : public FxLayerControl {
  public:
    engine::Ref<engine::Renderer> target;  // none: that of its parent, a mesh or a skeleton

    void Lift() override;

  private:
    FIELDS(FxLayerControlByParent, FxLayerControl, target)
};
