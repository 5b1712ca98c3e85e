#include "game/startup/requirements/FriendRequirementHandles.h"

#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenController.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/services/social/SocialPlayers.h"
#include "logic/requirements/ComparisonUtils.h"

namespace lumaro {

bool RequireFriendsHandle::IsMet(const config::RequireFriends& item) {
  const std::int64_t friends = socialPlayers->GetNumOfFriends();
  return logic::ComparisonUtils::Compare(item.CountComparer, friends, std::int64_t(item.FriendCount));
}

bool RequireBragAvailableHandle::IsMet(const config::RequireBragAvailable&) {
  if (!DiSceneContext::Exists()) return false;
  const PlaySongScreenModel* home = (*DiSceneContext::Current)->Container()->Resolve<PlaySongScreenModel>();
  if (!home) return true;
  const Ptr<config::BeatmapTemplate> song = home->CurrentBeatmapTemplate();
  return song && IndexOfUser(leaderboards->GetBeatmapFriendLeaderboardEntries(*song)) >= 0 &&
         leaderboards->CanBragToAnyoneOnLeaderboard(*song);
}

}  // namespace lumaro
