#include "logic/requirements/GameConfigMetaLogicExtensions.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/random/VexorMath.h"
#include "logic/utilities/FixedNumberUtils.h"
#include "logic/utilities/Queries.h"
#include "model/config/rewards.h"
#include "model/vantor.model/songs.h"

namespace lumaro::logic {

bool GameConfigMetaLogicExtensions::MatchesAbGroup(const Groups& abGroups, const Groups& abFilter) {
  if (abGroups.empty()) return abFilter.empty();
  return AnyOf(abFilter, [&](auto& name) { return Contains(abGroups, name); });
}

bool GameConfigMetaLogicExtensions::MatchesAbGroup(
    const config::StarMilestoneTemplate& milestone, const Groups& abGroups) {
  return abGroups.empty() ? milestone.abGroup.empty() : Contains(abGroups, milestone.abGroup);
}

std::vector<config::StarMilestoneTemplate*> GameConfigMetaLogicExtensions::GetStarMilestoneTemplatesForABGroups(
    const Groups& abGroups, const Table<config::StarMilestoneTemplate>& allMilestones) {
  std::vector<config::StarMilestoneTemplate*> matching;
  for (auto& milestone : allMilestones)
    if (MatchesAbGroup(milestone, abGroups)) matching.push_back(&milestone);
  SortStable(matching, [](auto* a, auto* b) { return a->starsRequired <=> b->starsRequired; });
  return matching;
}

std::string GameConfigMetaLogicExtensions::GetABGroupsString(const config::ABGroupsTemplate* groups) {
  if (!groups || groups->abGroups.empty()) return "<Blank ABGroups>";
  std::string all;
  for (auto& name : groups->abGroups) all += name;
  return all;
}

bool GameConfigMetaLogicExtensions::HasReachedEndBefore(const model::BeatmapTO& song) {
  return song.HighestCheckpoint >= GetNumStars(song.template_());
}

// Returns the highest tier that the position has reached. With equal tiers, the last one counts.
template <class Tier>
static Tier* FindTier(const List<Tier>& tiers, int position) {
  Tier* reached = nullptr;
  for (Tier& tier : tiers)
    if (tier.position <= position && (!reached || tier.position >= reached->position)) reached = &tier;
  return reached;
}

config::PositionRewardTier* GameConfigMetaLogicExtensions::GetRewardForPosition(
    const List<config::PositionRewardTier>& rewardTiers, int position) {
  return position < 0 ? nullptr : FindTier(rewardTiers, position);
}
config::PositionAndCount* GameConfigMetaLogicExtensions::GetRewardForPosition(
    const List<config::PositionAndCount>& rewardTiers, int position) {
  return position < 1 ? nullptr : FindTier(rewardTiers, position);
}

int GameConfigMetaLogicExtensions::GetNumPlayers(const liveopseventconfig::LiveOpsLeaderboardEventTemplate& event,
                                                 const config::LiveOpsLeaderboardEventMatchMakingBucket& bucket) {
  return VexorMath::Clamp(
      FixedNumberUtils::MultiplyWholeWith3dp(event.numPlayers, bucket.numPlayersMultiplier3dp), 1, 80);
}

}  // namespace lumaro::logic
