/*
 * Passes the three phases of an action on to each component in the list, skipping empty entries.
 * Each component gets its own tween, with the same step settings and ease.
 */
#include "game/ui/motion/UIAnimCustomAction.h"

namespace lumaro {

void UIAnimCustomActionComponent::SetupTimings(float startTime, float endTime) {
  StartTime = startTime;
  EndTime = endTime;
}

void UIAnimCustomAction::Cache(ObjectActionMap& resetMap) {
  for (auto& custom : customActions) {
    if (!custom) continue;
    custom->CacheValues();
    // The key is the component, not the step's target, so several components in one step do not
    // displace each other.
    resetMap.SetTagAction(
        custom, CustomActionTag, Step().StartTime(), {custom, &UIAnimCustomActionComponent::ResetToCache});
  }
}

void UIAnimCustomAction::Prepare(ObjectActionMap& preparationMap) {
  const float start = Step().StartTime();
  for (auto& custom : customActions) {
    if (!custom) continue;
    // Runs at once, while PrepareState waits until the map is invoked.
    custom->SetupTimings(start, start + Step().Duration);
    preparationMap.SetTagAction(custom, CustomActionTag, start, {custom, &UIAnimCustomActionComponent::PrepareState});
  }
}

void UIAnimCustomAction::Perform(float time, Sequence& sequence) {
  for (auto& custom : customActions) {
    if (!custom) continue;
    Tween tween = Progress({custom, &UIAnimCustomActionComponent::PerformAction});
    Step().TellStartAndEnd(*custom, time, sequence);
    sequence.Insert(time, SetStepSettings(tween, ease));
  }
}

}  // namespace lumaro
