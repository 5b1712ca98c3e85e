#pragma once
#include "game/ui/motion/UIAnimCustomAction.h"

// Custom actions that call functions of a screen.
namespace lumaro {

class LerpFunctionCustomAction final : public UIAnimCustomActionComponent {
 public:
  void Setup(Callback<float> function) { action = std::move(function); }
  void PrepareState() override { PerformAction(0); }
  void PerformAction(float easedValue) override {
    if (action) action(easedValue);
  }

 private:
  Callback<float> action;
};

// Calls Action when its step starts. It calls it again only after the animation was rewound.
class TriggerActionCustomAction final : public UIAnimCustomActionComponent {
 public:
  Callback<> Action;
  void ResetToCache() override { actionCalled = false; }
  void PerformAction(float) override {
    if (Action && !std::exchange(actionCalled, true)) Action();
  }

 private:
  bool actionCalled = false;
};

}  // namespace lumaro
