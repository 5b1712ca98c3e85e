#include "logic/promos/Promos.h"

#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/shop.h"

namespace lumaro::logic {

// ---- Presents for returning players

model::ReactivationBundleHistoryTO* ReactivationBundleSystem::Find(const Bundle& bundle) {
  for (model::ReactivationBundleHistoryTO& entry : Data().bundles)
    if (entry.reactivationBundle_id == bundle.id) return &entry;
  return nullptr;
}

bool ReactivationBundleSystem::IsCoolingDown(
    const model::ReactivationBundleHistoryTO& history, const Bundle& bundle, DateTime now) {
  return bundle.cooldownMsecs > 0 && now - history.lastClaimTime() < bundle.cooldown();
}

bool ReactivationBundleSystem::IsLeftAt(const Bundle& bundle, DateTime moment) {
  const auto* history = Find(bundle);
  return !history || (!IsCoolingDown(*history, bundle, moment) &&
                      (bundle.maxTimesClaimable < 1 || history->totalClaimCount < bundle.maxTimesClaimable));
}

bool ReactivationBundleSystem::CanClaim(const Bundle& bundle) {
  return bundle.enabled && requirements->IsRequirementsMet(bundle.requirements.get()) &&
         IsLeftAt(bundle, time->Timestamp());
}

bool ReactivationBundleSystem::CanClaimAt(const Bundle& bundle, DateTime moment) {
  return bundle.enabled && requirements->IsRequirementsMetAtTime(bundle.requirements.get(), moment) &&
         IsLeftAt(bundle, moment);
}

config::ReactivationBundleTemplate* ReactivationBundleSystem::GetClaimableReactivationBundle() {
  Bundle* first = nullptr;
  for (Bundle& bundle : gameConfig->ReactivationBundles)
    if ((!first || bundle.sortOrder < first->sortOrder) && CanClaim(bundle)) first = &bundle;
  return first;
}

void ReactivationBundleSystem::Cmd_ClaimBundle(const Bundle& bundle) {
  Ptr<model::ReactivationBundleHistoryTO> history = Find(bundle);
  // The server stores the time of the first claim without the time that developers have skipped.
  const DateTime claimTime = history ? time->Timestamp() : time->TimestampWithoutCheatTime();
  if (!history) {
    history = New<model::ReactivationBundleHistoryTO>(Data().Root());
    history->reactivationBundle_id = bundle.id;
    Data().bundles.Add(history);
  }
  ++history->totalClaimCount;
  history->set_lastClaimTime(claimTime);
}

void ReactivationBundleSystem::Cmd_OnSessionStarted() {
  auto& bundles = Data().bundles;
  for (std::size_t i = bundles.size(); i-- > 0;) {
    const Bundle* bundle = bundles[i].reactivationBundle();
    if (bundle && bundle->maxTimesClaimable < 1 &&
        !IsCoolingDown(bundles[i], *bundle, time->TimestampWithoutCheatTime()))
      bundles.RemoveAt(i);
  }
}

// ---- Full-screen pictures

model::PromoInterstitialStateTO* PromoInterstitialSystem::Find(const Promo& promo) {
  for (model::PromoInterstitialStateTO& state : Data().InterstitialStates)
    if (state.PromoInterstitial_id == promo.id) return &state;
  return nullptr;
}

bool PromoInterstitialSystem::HasPromoInterstitialCooldownPassed(const Promo& promo) {
  const auto* state = Find(promo);
  if (!state) return true;
  bool isShownOften = promo.maxShowCount >= 0 && state->ShowCount >= std::uint32_t(promo.maxShowCount);
  return !isShownOften && time->Timestamp() >= state->LastSeen() + promo.cooldown();
}

bool PromoInterstitialSystem::ShouldShowPromoInterstitial(const Promo* promo) {
  return promo && promo->enabled && ShopFlags(*featureFlags).PromoInterstitialsEnabled() &&
         HasPromoInterstitialCooldownPassed(*promo) && requirements->IsRequirementsMet(promo->showRequirement.get());
}

bool PromoInterstitialSystem::HasEnoughTimePassedSinceTheLastInterstitial() {
  TimeSpan pause =
      gameConfig->PromoInterstitialSettings
          ? gameConfig->PromoInterstitialSettings->cooldownBetweenInterstitials()
          : TimeSpan();
  return !AnyOf(Data().InterstitialStates, [&](auto& state) { return time->Timestamp() < state.LastSeen() + pause; });
}

void PromoInterstitialSystem::Cmd_SetPromoInterstitialSeen(const Promo* promo) {
  if (!promo) return;
  Ptr<model::PromoInterstitialStateTO> state = Find(*promo);
  if (!state) {
    state = New<model::PromoInterstitialStateTO>(Data().Root());
    state->PromoInterstitial_id = promo->id;
    Data().InterstitialStates.Add(state);
  }
  ++state->ShowCount;
  state->set_LastSeen(time->Timestamp());
}

// ---- Free songs

bool UserFreeSongChoicePromos::IsPromoRequirementsMet(const Promo& promo) const {
  return promo.enabled && requirements->IsRequirementsMet(promo.requirements.get());
}
bool UserFreeSongChoicePromos::IsPromoClaimed(const Promo& promo) const {
  return Contains(data->claimedPromos_id, promo.id);
}
std::vector<config::BeatmapTemplate*> UserFreeSongChoicePromos::SongsToGive(const Promo& promo) const {
  std::vector<config::BeatmapTemplate*> songs = promo.beatmapChoices();
  std::erase_if(songs, [&](config::BeatmapTemplate* song) {
    return !campaignSongs->IsUserPlayable(song) || beatmaps->IsOwned(song) || purchases->IsTrackingBeatmap(song);
  });
  return songs;
}
bool UserFreeSongChoicePromos::IsPromoSongsEligible(const Promo& promo) const {
  return promo.enabled && !IsPromoClaimed(promo) && !SongsToGive(promo).empty();
}
config::FreeSongChoicePromoTemplate* UserFreeSongChoicePromos::FindNextEligiblePromoToClaim() const {
  for (Promo& promo : gameConfig->FreeSongChoicePromos)
    if (IsPromoSongsEligible(promo) && IsPromoRequirementsMet(promo)) return &promo;
  return nullptr;
}

}  // namespace lumaro::logic
