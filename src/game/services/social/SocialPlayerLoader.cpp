#include "game/services/social/SocialPlayerLoader.h"

#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayer.h"
#include "model/config/events.h"

namespace lumaro {

void SocialPlayerLoader::OnInjected() {
  updater->AddUpdatable(this);
  loadPlayerListener->Add(this, &SocialPlayerLoader::OnLoadRequested);
}

void SocialPlayerLoader::OnLoadRequested(const RequestSocialPlayerLoadEvent& event) {
  SocialPlayer& player = *event.Player;
  if (player.HasLoaded() || player.IsInvalid() || player.IsLoading) return;
  player.IsLoading = true;
  clidesToLoad.push_back(player.Clide);
}

void SocialPlayerLoader::Update() {
  if (clock->Now() < timeForNextLoad) return;
  timeForNextLoad = clock->Now() + TimeSpan::FromSeconds(leaderboardsConfig->delayBetweenLoadingSocialPlayerRequests);
  if (clidesToLoad.empty()) return;

  const auto first =
      clidesToLoad.end() - std::clamp<std::ptrdiff_t>(leaderboardsConfig->countPerFetch, 1, std::ssize(clidesToLoad));
  const std::vector<std::string> batch(first, clidesToLoad.end());
  clidesToLoad.erase(first, clidesToLoad.end());
  loadSocialFriendsDispatcher->Dispatch({batch});
}

}  // namespace lumaro
