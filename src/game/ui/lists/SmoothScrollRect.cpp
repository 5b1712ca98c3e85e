/*
 * Stores the velocity after each frame in a ring and uses the change across it to adjust the
 * momentum when a drag ends. Without a config that enables it, the view scrolls as its base class
 * does.
 */
#include "game/ui/lists/SmoothScrollRect.h"

#include "game/ui/lists/FlowListConfig.h"

namespace lumaro {

bool SmoothScrollRect::IsSmooth() const { return config && config->EnableSmoothScrolling; }

void SmoothScrollRect::OnCreated() {
  config = FlowListConfig::Load();
  if (config) velocityHistory.resize(std::max(0, config->NumFramesToExtrapolate));
  if (IsSmooth() && config->OverrideDeceleration) decelerationRate = config->GlobalDeceleration;
  ScrollView::OnCreated();
}

void SmoothScrollRect::OnLateUpdate() {
  ScrollView::OnLateUpdate();
  if (!IsSmooth() || velocityHistory.empty()) return;
  velocityHistoryIndex = (velocityHistoryIndex + 1) % static_cast<int>(velocityHistory.size());
  velocityHistory[velocityHistoryIndex] = velocity;
}

void SmoothScrollRect::OnEndDrag(PointerEvent& event) {
  ScrollView::OnEndDrag(event);
  ApplyDragEndSmoothing();
}

void SmoothScrollRect::ApplyDragEndSmoothing() {
  if (!IsSmooth()) return;
  if (config->ExtrapolateVelocity && !velocityHistory.empty()) {
    // The slot after the newest entry is the next to be overwritten, so in a full ring it is the
    // oldest.
    const Vec2 oldest = velocityHistory[(velocityHistoryIndex + 1) % velocityHistory.size()];
    // With a velocity of 600, an oldest one of 400 and a multiplier of 0.5, the result is 700.
    velocity = velocity + (velocity - oldest) * config->ExtrapolationMultiplier;
  }
  if (config->EnableTouchEndBoost) velocity = velocity * config->TouchUpMaxVelocityBoost;
}

}  // namespace lumaro
