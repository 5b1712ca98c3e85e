#pragma once
#include "game/ui/motion/UIAnimCustomAction.h"

namespace lumaro {

// Moves something between places that it has to look for first: when the sequencer looks at its targets, or only when
// its step begins, for what a layout places late.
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
    cached = false;  // the next time everything may lie elsewhere
  }

 protected:
  bool IsCached() const { return cached; }
  bool CachesAtStart() const { return CacheAtStart; }
  virtual void Measure() = 0;
  virtual void PutAtStart() = 0;
  virtual void PutBack() { PutAtStart(); }
  virtual void Move(float easedValue) = 0;

 private:
  bool CacheAtStart = false;  // of its step
  bool cached = false;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &MeasuredCustomAction::CacheAtStart>;
};

}  // namespace lumaro
