#pragma once
#include "core/time/Clock.h"
#include "game/app/IDiUpdater.h"
#include "game/services/social/SocialNames.h"

namespace lumaro {

struct LoadSocialFriendsDataEvent;
struct RequestSocialPlayerLoadEvent;

// Collects the players that screens want to show, and requests a few of them at a time. The latest requests come first,
// because they belong to the rows that are visible now.
class SocialPlayerLoader final : public Object, public IUpdatableBehaviour {
 public:
  void OnInjected() override;
  void Update() override;

 private:
  void OnLoadRequested(const RequestSocialPlayerLoadEvent& event);

  Inject<IDiUpdater> updater;
  Inject<IClock> clock;
  Inject<config::LeaderboardsConfig> leaderboardsConfig;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadPlayerListener;
  Inject<Signal<LoadSocialFriendsDataEvent>> loadSocialFriendsDispatcher;

  DateTime timeForNextLoad;
  std::vector<std::string> clidesToLoad;
};

}  // namespace lumaro
