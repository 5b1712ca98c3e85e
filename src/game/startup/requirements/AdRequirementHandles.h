#pragma once
#include "game/startup/requirements/ClientRequirementHandles.h"
#include "logic/Systems.h"

namespace lumaro {

namespace logic {
class UserVideoAds;
}
class LumaroVideoAdController;
class VideoAdController;

// The ads have still to be started: with a question for the player, or without.
class RequireVideoAdsInitialisationHandle final
    : public ClientRequirementHandle<config::RequireVideoAdsInitialisation> {
  bool IsMet(const config::RequireVideoAdsInitialisation& item) override;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<VideoAdController> videoAdController;
};

// Whether there are ads, and whether some places could show one now.
class RequireVideoAdsHandle final : public logic::RequirementItemHandle<config::RequireVideoAds> {
  void ProcessRequirement(logic::RequirementContext& context, config::RequireVideoAds& item) override;
  std::string WhyNot(const config::RequireVideoAds& item) const;  // empty: it is met
  bool AreAdsUnlocked() const;

  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserVideoAds> userVideoAds;
  Inject<LumaroVideoAdController> places;
  Inject<VideoAdController> videoAdController;
};

}  // namespace lumaro
