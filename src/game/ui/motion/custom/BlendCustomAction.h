#pragma once
#include "engine/tween/Along.h"
#include "game/ui/motion/UIAnimCustomAction.h"

namespace lumaro {

// Animates a value between two others. It never goes beyond them. T is a number, a vector or a colour.
template <class T>
class BlendCustomAction : public UIAnimCustomActionComponent {
 public:
  T from{}, to{};

  // Sets both ends to the same value, so that nothing moves.
  void Setup(T value) { from = to = value; }
  void Setup(T start, T end) {
    from = start;
    to = end;
    Show(from);
  }

  void PrepareState() override { Show(from); }
  void PerformAction(float easedValue) override { Show(Along(from, to, std::clamp(easedValue, 0.0f, 1.0f))); }

 protected:
  virtual void Show(T value) = 0;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &BlendCustomAction::from, &BlendCustomAction::to>;
};

}  // namespace lumaro
