#pragma once
#include "game/ui/motion/UIAnimCustomAction.h"

namespace lumaro {

// The base class for movements between positions that must be measured first. It measures them when the sequencer
// caches its targets. With CacheAtStart, it measures when the step starts. This is needed for objects that a layout
// group places late.
class MeasuredCustomAction : public UIAnimCustomActionComponent {
 public:
  void ForceCache() {
    Measure();
    cached = true;
  }
  void ClearCache() { cached = false; }

  void CacheValues() override {
    if (!CacheAtStart && !cached) ForceCache();
  }
  void PrepareState() override {
    if (!CacheAtStart) PutAtStart();
  }
  void PerformAction(float easedValue) override {
    if (CacheAtStart && !cached) ForceCache();
    Move(easedValue);
  }
  void ResetToCache() override {
    if (!CacheAtStart || cached) PutBack();
    cached = false;  // the positions can be different next time
  }

 protected:
  virtual void Measure() = 0;
  virtual void PutAtStart() = 0;
  virtual void PutBack() { PutAtStart(); }
  virtual void Move(float easedValue) = 0;

 private:
  bool CacheAtStart = false;  // measures when the step starts
  bool cached = false;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &MeasuredCustomAction::CacheAtStart>;
};

}  // namespace lumaro
