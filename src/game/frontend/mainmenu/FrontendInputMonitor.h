#pragma once
#include "core/callbacks/EventBus.h"
#include "game/app/IDiUpdater.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class ActionsSystem;
class EngineFactory;
class FtueTriggersSystem;
class InteractionLocker;
class ScreenManager;
struct ContextEnabledEvent;
namespace logic {
class Requirements;
}

// Detects that the player has not touched the screen for some time. Then the menu music fades out until the next touch.
// On the home screen, a bubble points at the Play button, once between two songs.
class FrontendInputMonitor final : public Object, public IUpdatableBehaviour {
 public:
  enum class PlaybackState { WaitingForFrontendChange, AudioPlaying, AudioSuspended };
  static constexpr float PLAYBACK_TIMEOUT_SECONDS_FALLBACK = 60;

  void Update() override;
  void OnInjected() override;

 private:
  void SetPlaybackState(PlaybackState state);
  float AudioTimeout() const;
  void ComeBack();
  void UpdateIdleBubble();
  bool IsIdleAtHome() const;

  Inject<ActionsSystem> actions;
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<FtueTriggersSystem> ftueTriggers;
  Inject<IDiUpdater> updater;
  Inject<InteractionLocker> interactionLocker;
  Inject<MainMenuModel> menu;
  Inject<ScreenManager> screenManager;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
  Inject<Signal<ContextEnabledEvent>> contextEnabled;
  PlaybackState playbackState = PlaybackState::WaitingForFrontendChange;
  float untouchedFor = 0, ftueIdleTimerSecondCounter = 0;  // seconds
  bool canShowIdlePlaySongBubble = false;
};

}  // namespace lumaro
