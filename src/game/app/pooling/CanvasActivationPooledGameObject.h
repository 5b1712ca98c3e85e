#pragma once
#include "engine/ui/Canvas.h"
#include "game/app/pooling/PooledGameObject.h"

namespace lumaro {

// A pooled piece of UI that hides by switching its canvas off. Its objects stay active and keep their layout, which
// makes showing it again cheap. The game does not use it.
class CanvasActivationPooledGameObject final : public PooledGameObject {
 public:
  void OnCreated() override { ReleaseOption = lumaro::ReleaseOption::ForceNoReparent; }
  void SetActive(bool active) override {
    if (Enabled() && !canvas) {
      canvas = GetComponent<Canvas>();
      SetEnabled(false);  // marks that the canvas has been looked for
    }
    if (canvas) canvas->SetEnabled(active);
    else PooledGameObject::SetActive(active);
  }

 private:
  Ref<Canvas> canvas;
};

}  // namespace lumaro
