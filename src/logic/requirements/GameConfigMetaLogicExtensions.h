#pragma once
// Small functions for the configuration and the profile that both rules and menus use.
#include "logic/RuleRecords.h"
#include "logic/requirements/SharedChain.h"
#include "model/config/events.h"
#include "model/config/features.h"
#include "model/config/milestones.h"
#include "model/config/onboarding.h"
#include "model/config/requirements.h"
#include "model/config/rewards.fwd.h"
#include "model/config/shop.h"
#include "model/liveopseventconfig.h"
#include "model/vantor.model.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro::logic {

struct GameConfigMetaLogicExtensions {
  using Groups = std::vector<std::string>;

  // ---- Finding the items of one kind in a requirement and in those that it shares
  template <class T> static std::vector<T*> FindRequirementItems(config::RequirementTemplate* requirement);
  template <class T> static T* FindRequirementItem(config::RequirementTemplate* requirement);
  // Null if the requirement has other items too.
  template <class T> static T* FindRequirementItemExclusive(config::RequirementTemplate* requirement);
  // The item itself, or one of its alternatives.
  template <class T> static T* FindRequirementItemInside(config::RequirementItem& item);

  // ---- A/B groups: content without a group is for players without one
  static bool MatchesAbGroup(const Groups& abGroups, const Groups& abFilter);
  static bool MatchesAbGroup(const config::FtueConfig& settings, const Groups& abFilter) {
    return MatchesAbGroup(settings.abGroups, abFilter);
  }
  static bool MatchesAbGroup(const config::ShopSettings& settings, const config::ShopItemTemplate& item) {
    return item.abGroups.empty() || MatchesAbGroup(settings.abGroups, item.abGroups);
  }
  static bool MatchesAbGroup(const config::StarMilestoneTemplate& milestone, const Groups& abGroups);
  static std::vector<config::StarMilestoneTemplate*> GetStarMilestoneTemplatesForABGroups(
      const Groups& abGroups, const Table<config::StarMilestoneTemplate>& allMilestones);
  static std::string GetABGroupsString(const config::ABGroupsTemplate* groups);

  static bool Exists(const model::CurrencyAmountTO* amount) { return amount && amount->currency(); }
  static bool HasReachedEndBefore(const model::BeatmapTO& song);

  // ---- Leaderboard events
  // The position counts from 0.
  static config::PositionRewardTier* GetRewardForPosition(
      const List<config::PositionRewardTier>& rewardTiers, int position);
  // The position counts from 1.
  static config::PositionAndCount* GetRewardForPosition(
      const List<config::PositionAndCount>& rewardTiers, int position);
  static int GetNumPlayers(const liveopseventconfig::LiveOpsLeaderboardEventTemplate& event,
                           const config::LiveOpsLeaderboardEventMatchMakingBucket& bucket);

  template <class T> static T* FindSubProfileTO(const MyProfileTO& profile) {
    for (model::BaseSubProfileTO& each : profile.subProfileTOs)
      if (T* found = As<T>(&each)) return found;
    return nullptr;
  }
};

template <class T>
std::vector<T*> GameConfigMetaLogicExtensions::FindRequirementItems(config::RequirementTemplate* requirement) {
  std::vector<T*> found;
  for (config::RequirementTemplate* each : SharedChain(requirement))
    for (config::RequirementItem& item : each->requirements)
      if (T* match = As<T>(&item)) found.push_back(match);
  return found;
}

template <class T>
T* GameConfigMetaLogicExtensions::FindRequirementItem(config::RequirementTemplate* requirement) {
  std::vector<T*> found = FindRequirementItems<T>(requirement);
  return found.empty() ? nullptr : found[0];
}

template <class T>
T* GameConfigMetaLogicExtensions::FindRequirementItemExclusive(config::RequirementTemplate* requirement) {
  for (config::RequirementTemplate* each : SharedChain(requirement))
    if (!each->requirements.empty())
      return each->requirements.size() == 1 ? FindRequirementItemInside<T>(each->requirements[0]) : nullptr;
  return nullptr;
}

template <class T>
T* GameConfigMetaLogicExtensions::FindRequirementItemInside(config::RequirementItem& item) {
  if (T* match = As<T>(&item)) return match;
  if (auto* anyOf = As<config::RequireAnyOf>(&item))
    for (config::RequirementItem& entry : anyOf->anyRequirements)
      if (T* match = FindRequirementItemInside<T>(entry)) return match;
  return nullptr;
}

}  // namespace lumaro::logic
