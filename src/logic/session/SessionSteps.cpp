#include "logic/session/SessionSteps.h"

#include "logic/ads/AdRewards.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/UnclaimedBoxes.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/SubProfilesInstaller.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserShopIAPState.h"
#include "logic/profile/VideoAdsProfileSystem.h"
#include "logic/promos/Promos.h"
#include "logic/promos/deeplinks/DeeplinkRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/session/BeatmapAndSongRemovalResolver.h"
#include "logic/shop/ShopSubSystems.h"
#include "logic/shop/ShopSystem.h"
#include "logic/song/UserActiveRhythmGame.h"

namespace lumaro::logic {

using Request = commands::StartVexorSessionRequest;
using Changes = StartVexorSessionChanges;

static void ResolveBeatmapsRemoved(DiContainer& rules, const Request&, const Changes&) {
  rules.Create<BeatmapAndSongRemovalResolver>()->ResolveBeatmapsRemoved();
}
static void SanitiseCosmetics(DiContainer& rules, const Request&, const Changes&) {
  rules.Resolve<UserCallingCards>()->Cmd_SanitiseSteps();
  rules.Resolve<UserEmojis>()->Cmd_SanitiseSteps();
  rules.Resolve<UserTrackSkins>()->Cmd_SanitiseTrackSkins();
}
static void RefreshShop(DiContainer& rules, const Request& request, const Changes& changes) {
  if (changes.CampaignChanged) rules.Resolve<UserShopItems>()->Cmd_ClearShopItemsDueToLocalisedCampaignChange();
  rules.Resolve<ShopSystem>()->Cmd_TakeChangedRewards();
  rules.Resolve<ShopSystem>()->Cmd_RefreshShop(request.timestamp());
}
template <class TPending> static void SanitisePendingPurchases(DiContainer& rules, const Request&, const Changes&) {
  if (rules.Resolve<TPending>()->Cmd_SanitisePendingIAPs()) rules.Resolve<ShopSystem>()->Cmd_OnPendingIAPStateChanged();
}
// Creates missing records of old profiles here, so that the result does not depend on which system runs first.
static void InitInfrequentTOs(DiContainer& rules, const Request&, const Changes&) {
  MyProfileTO& profile = *rules.Resolve<MyProfileTO>();
  EnsureRecord(profile.friendBrags, profile.Root());
  EnsureRecord(profile.hardGates, profile.Root());
  EnsureRecord(profile.freeSongChoicePromos, profile.Root());
  EnsureRecord(profile.playerCustomisations, profile.Root());
  EnsureRecord(profile.adTotaliser, profile.Root());
  EnsureRecord(profile.playerNameChangeInfo, profile.Root());
  rules.Resolve<SubProfilesInstaller>()->EnsureDataExists(rules);
}

static void SanitiseRoosters(DiContainer& rules, const Request&, const Changes&) {
  if (!rules.Resolve<FeatureFlags>()->SanitiseRoostersOnStartup()) return;
  rules.Resolve<UserLiveOpsEvents>()->Cmd_SanitiseRoosters();
  rules.Resolve<LegacyShopSystemRoosters>()->Cmd_SanitiseRoosters();
}

static void EnterNewCampaign(DiContainer& rules, const Request&, const Changes& changes) {
  if (!changes.CampaignChanged) return;
  rules.Resolve<LeaderboardNaming>()->TellOfGlobalScores(
      *rules.Resolve<UserBeatmaps>(), *rules.Resolve<IVexorEventDispatcher>());
  rules.Resolve<CampaignGachaBoxesSystem>()->Cmd_EnsureGachaBoxesAreValid();
  rules.Resolve<CampaignGachaBoxesSystem>()->Cmd_RefreshAnyVenueBoxes();
}

static void SanitiseCompleteTransactions(DiContainer& rules, const Request&, const Changes&) {
  if (rules.Resolve<FeatureFlags>()->SanitiseCompleteTransactions())
    rules.Resolve<UserTransactions>()->Cmd_SanitiseCompleteTransactions();
}

std::span<const Step<const Request&, const Changes&>> SessionSteps() {
  static constexpr Step<const Request&, const Changes&> kSteps[] = {
      Run<&UserGrades::Cmd_RestoreLostGrades>,
      Run<&UserStarMilestones::Cmd_OnSessionStarted>,
      Run<&CampaignGachaBoxesSystem::Cmd_SanitiseGachaBoxesIfNecessary>,
      ResolveBeatmapsRemoved,
      Run<&CosmeticRewardsSystem::Cmd_ResolveCosmeticsRemoved>,
      Run<&UserStarMilestones::Cmd_SanitiseVenueUnlockedTransactions>,
      Run<&StarMilestonesSystem::Cmd_GiveBoxesOfMovedMilestones>,
      Run<&StarMilestonesSystem::Cmd_GiveMissedRewards>,
      RefreshShop,
      SanitisePendingPurchases<UserShopIAPState>,
      SanitisePendingPurchases<UserPurchasingV2>,
      InitInfrequentTOs,
      Run<&UserProfileIcons::Cmd_EnsureIconSet>,
      Run<&UserActiveRhythmGame::OnSessionStarted>,
      Run<&CampaignGachaBoxesSystem::OnSessionStarted>,
      Run<&StarMilestoneGachaBoxSystem::Cmd_CheckExistingBoxesAreValid>,
      Run<&UserCases::OnSessionStarted>,
      Run<&CasesSystem::OnSessionStarted>,
      Run<&UnclaimedBoxes::Cmd_GiveCardsWithoutChoice>,
      Run<&DeeplinkRewardSystem::Cmd_OnSessionStarted>,
      Run<&UserCallingCards::Cmd_OnSessionStarted>,
      Run<&UserEmojis::Cmd_OnSessionStarted>,
      Run<&UserTrackSkins::Cmd_OnSessionStarted>,
      Run<&SeasonCmds::Cmd_OnSessionStarted>,
      Run<&ShopSubSystems::Cmd_OnSessionStarted>,
      Run<&UserLiveOpsEvents::Cmd_OnSessionStarted>,
      Run<&UserVideoAds::Cmd_OnSessionStarted>,
      Run<&VideoAdsProfileSystem::Cmd_UpdateVideoAdsProfileIfNecessary>,
      Run<&AdTotaliserSystem::Cmd_OnSessionStarted>,
      Run<&ReactivationBundleSystem::Cmd_OnSessionStarted>,
      EnterNewCampaign,
      Run<&AdRewards::Cmd_RecoverAdOfLastSession>,
      Run<&BonusCardsSystem::Cmd_OnSessionStarted>,
      Run<&UserFriendBrags::Cmd_OnSessionStarted>,
      SanitiseRoosters,
      SanitiseCosmetics,
      SanitiseCompleteTransactions,
  };
  return kSteps;
}

std::span<const Step<VexorAnalyticEvent&>> BalanceSteps() {
  static constexpr Step<VexorAnalyticEvent&> kSteps[] = {
      [](DiContainer& rules, VexorAnalyticEvent& event) {
        event.Add(AnalyticsNames::WishlistBeatmapTotal, rules.Resolve<UserLikedBeatmaps>()->GetTotalLikedBeatmaps());
      },
      Run<&UserVideoAds::PopulateAdProfileAnalytics>,
      Run<&UserSeasons::PopulateFullBalanceSeasonAnalytics>,
      Run<&DeluxeBeatmaps::PopulateFullBalanceAnalytics>,
      Run<&UserLiveOpsEvents::PopulateFullBalanceAnalytics>,
      Run<&AdTotaliserSystem::AddAdTotaliserAnalytics>,
      [](DiContainer& rules, VexorAnalyticEvent& event) {
        rules.Resolve<CampaignGachaBoxesSystem>()->AddBoxIdsIntoAnalytic(event);
      },
  };
  return kSteps;
}

}  // namespace lumaro::logic
