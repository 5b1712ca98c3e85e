#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/playsong/AbstractPlaySongScreenAddon.h"
#include "logic/Systems.h"

namespace lumaro::logic {
struct HardGatePassTimeAddedEvent;
struct RefreshCampaignGachaBoxVisuals;
}  // namespace lumaro::logic

namespace lumaro {

class Face;
class FlowMotion;
class ScreenManager;
class TimeElement;
class UIButton;
struct PlaySongScreenAnimationEnd;

// Shows whether full box slots keep the player from playing, and how long a pass lifts that gate. Usually it is empty.
class HardGateStatusElement final : public AbstractPlaySongScreenAddon {
 public:
  // A pass that was bought: first the time as it was before, then what is added rises from it.
  void PrepareToShowBoughtAnimation(TimeSpan duration);
  TaskHandle PlayBoughtAnimation(TimeSpan duration);

  void TransitionIn() override { Draw(); }
  void OnInjected() override;
  void OnUpdate() override;

 private:
  void Draw();
  bool SkipsBoughtAnimation() const;  // of a pass that has run out before it could be shown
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
  Ref<SceneObject> hardGated;
  Ref<UIButton> softgate;
  Ref<Face> boughtDeltaAmount;
  Ref<FlowMotion> boughtAnimation;
  bool passActive = false;

 public:
  using Self = HardGateStatusElement;
  using Authored = Fields<AbstractPlaySongScreenAddon, &Self::timeLeftElement, &Self::hardGated, &Self::softgate,
                          &Self::boughtDeltaAmount, &Self::boughtAnimation>;
};

}  // namespace lumaro
