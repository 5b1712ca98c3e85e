#pragma once
#include "game/startup/requirements/ClientRequirementHandles.h"
#include "logic/Systems.h"
#include "model/config/requirements.fwd.h"

namespace lumaro {

namespace logic {
class UserVideoAds;
}
class LumaroVideoAdController;
class VideoAdController;

// Met while the ads are not yet initialised. The item can also require that initialising shows a consent popup, or that
// it does not.
class RequireVideoAdsInitialisationHandle final
    : public ClientRequirementHandle<config::RequireVideoAdsInitialisation> {
  bool IsMet(const config::RequireVideoAdsInitialisation& item) override;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<VideoAdController> videoAdController;
};

// Checks whether ads are enabled, and whether an ad can be shown at certain places.
class RequireVideoAdsHandle final : public logic::RequirementItemHandle<config::RequireVideoAds> {
  void ProcessRequirement(logic::RequirementContext& context, config::RequireVideoAds& item) override;
  std::string WhyNot(const config::RequireVideoAds& item) const;  // empty when the requirement is met
  bool AreAdsUnlocked() const;

  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserVideoAds> userVideoAds;
  Inject<LumaroVideoAdController> places;
  Inject<VideoAdController> videoAdController;
};

}  // namespace lumaro
