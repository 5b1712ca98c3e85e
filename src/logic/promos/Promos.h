#pragma once
// Offers that the game shows by itself, and which of them the player has seen and accepted.
#include "logic/platform/Commands.h"
#include "logic/profile/BaseSubProfile.h"
#include "model/config/promos.h"
#include "model/config/shop.h"
#include "model/vantor.model/shop.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class FeatureFlags;
class Requirements;
class UserBeatmaps;
class UserPurchasingV2;
class VantorTime;

// Presents for players who return after a pause.
class ReactivationBundleSystem final : public BaseSubProfile<model::ReactivationBundlesHistoryTO> {
 public:
  using Bundle = config::ReactivationBundleTemplate;
  Bundle* GetClaimableReactivationBundle();
  bool CanClaim(const Bundle& bundle);
  bool CanClaimAt(const Bundle& bundle, DateTime moment);  // if the player does not play until then
  void Cmd_ClaimBundle(const Bundle& bundle);
  void Cmd_OnSessionStarted();  // removes data that is no longer needed

 private:
  model::ReactivationBundleHistoryTO* Find(const Bundle& bundle);
  bool IsLeftAt(const Bundle& bundle, DateTime moment);
  static bool IsCoolingDown(const model::ReactivationBundleHistoryTO& history, const Bundle& bundle, DateTime now);

  Inject<GameConfig> gameConfig;
  Inject<Requirements> requirements;
  Inject<VantorTime> time;
};

// Pictures that fill the screen. Each one is shown a limited number of times, with a pause between two of them.
class PromoInterstitialSystem final : public BaseSubProfile<model::PlayerPromoIntersitialsTO> {
 public:
  using Promo = config::PromoInterstitialTemplate;
  bool ShouldShowPromoInterstitial(const Promo* promo);
  bool HasPromoInterstitialCooldownPassed(const Promo& promo);
  bool HasEnoughTimePassedSinceTheLastInterstitial();
  void Cmd_SetPromoInterstitialSeen(const Promo* promo);

 private:
  model::PromoInterstitialStateTO* Find(const Promo& promo);

  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<Requirements> requirements;
  Inject<VantorTime> time;
};

// Offers the player a few songs, and one of them is free.
class UserFreeSongChoicePromos final : public Object {
 public:
  using Promo = config::FreeSongChoicePromoTemplate;
  void OnInjected() override { data = EnsureRecord(profileTO->freeSongChoicePromos, profileTO->Root()); }
  bool IsPromoRequirementsMet(const Promo& promo) const;
  // Leaves out songs that the player owns or is paying for.
  std::vector<config::BeatmapTemplate*> SongsToGive(const Promo& promo) const;
  bool IsPromoSongsEligible(const Promo& promo) const;  // the player has not taken a song yet, and there is one
  bool IsPromoClaimed(const Promo& promo) const;
  Promo* FindNextEligiblePromoToClaim() const;
  void Cmd_SetPromoClaimed(const Promo& promo) { data->claimedPromos_id.push_back(promo.id); }

 private:
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<GameConfig> gameConfig;
  Inject<MyProfileTO> profileTO;
  Inject<Requirements> requirements;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserPurchasingV2> purchases;
  Ptr<model::PlayerFreeSongChoicePromosData> data;
};

}  // namespace lumaro::logic
