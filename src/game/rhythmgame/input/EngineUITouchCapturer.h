#pragma once
#include <deque>

#include "engine/scene/Component.h"
#include "engine/ui/PointerEvents.h"

namespace lumaro {

// Collects the touches that no other UI element handles.
class EngineUITouchCapturer final : public Component, public IPointerDown, public IDrag, public IPointerUp {
 public:
  struct UITouch {
    int fingerId = 0;
    Vec2 position;         // pixels
    int phase = 0;         // a value of engine::TouchPhase
    double timestamp = 0;  // seconds since the start of the app
  };
  bool HasTouches() const { return !touches.empty(); }
  UITouch GetAndConsumeNextTouch();  // returns the oldest touch

  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;

 private:
  void Capture(const PointerEvent& event, int phase);
  std::deque<UITouch> touches;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
