#pragma once
#include "core/injection/DiLifecycle.h"
#include "game/app/contexts/DiEngineBehaviour.h"
#include "logic/Systems.h"

namespace lumaro {

namespace logic {
class AdTotaliserSystem;
struct AdTotaliserUpdatedEvent;
}  // namespace logic
class VideoAdShowHelper;

// Shows the ads for the ad totaliser, and keeps it up to date: an expired totaliser is replaced, and the end of a pause
// is reported.
class AdTotaliserClient final : public Object, public IUpdatableBehaviour {
 public:
  bool IsAdAvailable() const;
  Task<bool> ShowAdTotaliserAd();  // returns whether the ad has counted

  void OnInjected() override { updater->AddUpdatable(this); }
  void Update() override;

 private:
  Inject<IDiUpdater> updater;
  Inject<config::GameConfig> gameConfig;
  Inject<VideoAdShowHelper> videoAdsHelper;
  Inject<logic::AdTotaliserSystem> totaliser;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<Signal<logic::AdTotaliserUpdatedEvent>> adTotaliserUpdated;
  double nextRefreshTime = 0;  // in seconds since the app's start
  bool inCooldown = false, currentlyWatchingAd = false;
};

}  // namespace lumaro
