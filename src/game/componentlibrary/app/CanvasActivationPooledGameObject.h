#pragma once
#include "engine/ui/Canvas.h"
#include "game/app/pooling/PooledGameObject.h"

namespace lumaro {

// A pooled UI object that is hidden by disabling its canvas. Its objects stay active and keep their layout, so showing
// it again is fast.
class CanvasActivationPooledGameObject final : public PooledGameObject {
 public:
  void OnCreated() override { ReleaseOption = lumaro::ReleaseOption::ForceNoReparent; }
  void SetActive(bool active) override {
    if (Enabled() && !canvas) {
      canvas = GetComponent<Canvas>();
      SetEnabled(false);  // so that the canvas is only searched once
    }
    if (canvas) canvas->SetEnabled(active);
    else PooledGameObject::SetActive(active);
  }

 private:
  Ref<Canvas> canvas;
};

}  // namespace lumaro
