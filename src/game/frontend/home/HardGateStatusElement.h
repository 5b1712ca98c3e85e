#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"
#include "logic/Systems.h"

namespace lumaro::logic {
struct HardGatePassTimeAddedEvent;
struct RefreshCampaignGachaBoxVisuals;
}  // namespace lumaro::logic

namespace lumaro {

class Face;
class FlowMotion;
class FlowMultiToggle;
class ScreenManager;
class TimeElement;
class UIButton;
struct PlaySongScreenAnimationEnd;

// Shows whether the player cannot play because all box slots are full (the "hard gate"), or the remaining time of a
// pass that allows playing anyway. If neither is the case, nothing is shown. A tap explains full slots.
class HardGateStatusElement final : public AbstractPlaySongScreenAddon {
 public:
  // Animates a purchased pass: this shows the time without the pass, and PlayBoughtAnimation() adds the new time.
  void PrepareToShowBoughtAnimation(TimeSpan duration);
  TaskHandle PlayBoughtAnimation(TimeSpan duration);

  void TransitionIn() override { Draw(); }
  void OnInjected() override;
  void OnUpdate() override;

 private:
  void Draw();
  void ShowState();
  bool SkipsBoughtAnimation() const;  // true if the pass ran out before it could be shown
  Task<> ShowBought(TimeSpan duration);

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<ScreenManager> screenManager;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::HardGates> hardGates;
  Inject<Signal<logic::HardGatePassTimeAddedEvent>> passTimeAdded;
  Inject<Signal<logic::RefreshCampaignGachaBoxVisuals>> boxesChanged;
  Inject<Signal<PlaySongScreenAnimationEnd>> animationEnd;

  Ref<TimeElement> timeLeftElement;
  Ref<UIButton> hardGated, softgate;
  Ref<Face> boughtDeltaAmount;
  Ref<FlowMotion> boughtAnimation;
  // Can be null. States: "passActive", "passInactive", "hardGated", "softgate", "noPassNoGates" (the player can play,
  // but the slots can become full), "notHardGatable".
  Ref<FlowMultiToggle> state;
  bool passActive = false;

 public:
  using Self = HardGateStatusElement;
  using Authored = Fields<AbstractPlaySongScreenAddon, &Self::timeLeftElement, &Self::hardGated, &Self::softgate,
                          &Self::boughtDeltaAmount, &Self::boughtAnimation, &Self::state>;
};

}  // namespace lumaro
