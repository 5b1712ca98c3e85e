#include "game/frontend/leaderboards/brags/RankBragRooster.h"

#include "core/collections/ListQueries.h"
#include "data/Model.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/profile/UserRoosters.h"
#include "logic/requirements/Requirements.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/vantor.model.h"

namespace lumaro {

static logic::RoosterQuery KeyOfRooster(std::uint32_t beatmapId, RankBragRooster::Rooster rooster) {
  return {Concat(logic::UserRoosters::RankBrag_Prefix, beatmapId, EnumName(rooster))};
}

bool RankBragRooster::Exist(std::uint32_t beatmapId, Rooster rooster) const {
  return featureFlags->RankUpRooster() && userRoostersClient->Contains(KeyOfRooster(beatmapId, rooster));
}

bool RankBragRooster::CanAddRooster(Rooster rooster) const {
  if (!featureFlags->RankUpRooster()) return false;
  const auto& ftue = gameConfig->FtueConfig;
  return requirements->IsRequirementsMet(
      rooster == Rooster::Brag ? ftue->ShowRankBubbleReq() : ftue->ShowNoFriendBubbleReq());
}

void RankBragRooster::AddRooster(std::uint32_t beatmapId, Rooster rooster) {
  if (CanAddRooster(rooster) && !Exist(beatmapId, rooster)) userRoostersClient->Add(KeyOfRooster(beatmapId, rooster));
}

void RankBragRooster::SetRoosterSeen(std::uint32_t beatmapId, Rooster rooster) {
  userRoostersClient->SetSeen(KeyOfRooster(beatmapId, rooster));
}

void RankBragRooster::RemoveIfExpired(const model::BeatmapTO& beatmap, Rooster rooster) {
  if (!userFriendBrags->IsBragStillValid(beatmap)) SetRoosterSeen(beatmap.template_id, rooster);
}

bool RankBragRooster::CanTriggerNoFriendRooster() const {
  int played = 0;
  for (const model::BeatmapTO& song : userBeatmaps->Songs()) played += song.PlayedCount > 0;
  return Exists(gameConfig->FriendBragSettings->NoFriendsSongPlayTriggersInts, played);
}

}  // namespace lumaro
