#pragma once
#include "core/callbacks/EventBus.h"
#include "game/app/IDiUpdater.h"
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "model/config.fwd.h"

namespace lumaro {

struct ContextEnabledEvent;

// Notices when nobody has touched the menus for a while: their music fades, and comes back with the next touch.
class FrontendInputMonitor final : public Object, public IUpdatableBehaviour {
 public:
  enum class PlaybackState { WaitingForFrontendChange, AudioPlaying, AudioSuspended };
  static constexpr float PLAYBACK_TIMEOUT_SECONDS_FALLBACK = 60;

  void Update() override;
  void OnInjected() override;

 private:
  void SetPlaybackState(PlaybackState state);
  float AudioTimeout() const;

  Inject<EventBus> eventBus;
  Inject<IDiUpdater> updater;
  Inject<config::GameConfig> gameConfig;
  Inject<Signal<ContextEnabledEvent>> contextEnabled;
  PlaybackState playbackState = PlaybackState::WaitingForFrontendChange;
  float untouchedFor = 0;  // seconds
};

}  // namespace lumaro
