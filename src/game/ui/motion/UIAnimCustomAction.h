#pragma once
#include "game/ui/motion/UIAnimAction.h"

namespace lumaro {

// The base class for animations that the game defines in code. A step runs them through a UIAnimCustomAction. The
// result must depend only on the step's progress.
class UIAnimCustomActionComponent : public Component {
 public:
  float StartTime = 0, EndTime = 0;                           // seconds since the start of the whole animation
  virtual void SetupTimings(float startTime, float endTime);  // called before PrepareState

  virtual void CacheValues() {}                      // reads the current state of the targets
  virtual void PrepareState() {}                     // sets the state at the start of the animation
  virtual void ResetToCache() { PrepareState(); }    // restores the original state
  virtual void PerformAction(float easedValue) = 0;  // 0 to 1; some eases go beyond this range
  using Authored = Fields<Component>;
};

class UIAnimCustomAction final : public UIAnimAction {
 public:
  EaseSettings ease;
  std::vector<Ref<UIAnimCustomActionComponent>> customActions;

  void Cache(ObjectActionMap& resetMap) override;
  void Prepare(ObjectActionMap& preparationMap) override;
  void Perform(float time, Sequence& sequence) override;

 private:
  static constexpr std::string_view CustomActionTag = "CustomAction";

 public:
  using Authored = Fields<UIAnimAction, &UIAnimCustomAction::ease, &UIAnimCustomAction::customActions>;
};

}  // namespace lumaro
