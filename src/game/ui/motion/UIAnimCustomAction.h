#pragma once
#include "game/ui/motion/UIAnimAction.h"

namespace lumaro {

// An animation of the game's own: a component that a step drives through UIAnimCustomAction. What it shows depends only
// on how far the step is.
class UIAnimCustomActionComponent : public Component {
 public:
  virtual void CacheValues() {}                      // the sequencer looks at how everything is now
  virtual void PrepareState() {}                     // as it is at the start of the animation
  virtual void ResetToCache() { PrepareState(); }    // as it was before
  virtual void PerformAction(float easedValue) = 0;  // 0 to 1, and beyond where the ease swings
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
