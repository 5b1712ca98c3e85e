#pragma once
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"

namespace lumaro {

// Overrides the drawing order that the materials of its object have.
class RenderQueueSetter final : public Component {
 public:
  void OnCreated() override {
    for (Renderer* renderer : Owner()->GetComponents<Renderer>())
      for (const Ref<Material>& material : renderer->OwnMaterials())
        if (material) material->renderQueue = Queue == kKeep ? material->renderQueue + Offset : Queue;
  }

 private:
  static constexpr int kKeep = -1;
  int Queue = kKeep, Offset = 0;

 public:
  using Authored = Fields<Component, &RenderQueueSetter::Queue, &RenderQueueSetter::Offset>;
};

}  // namespace lumaro
