#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

namespace logic {
class CountryTierSystem;
class IVexorTime;
class UserDebugData;
class UserIAPs;
}  // namespace logic

// Shows the values by which ads are selected: the player's last purchase, country and platform, and the age of the
// profile.
class QAOverlayVideoAdsAdSegmentationTags final : public QAOverlayElement {
 public:
  void OnUpdate() override;

 protected:
  void Build(PanelRows rows) override;

 private:
  std::string LastPurchase() const;
  std::string CountryAndTiers() const;

  Inject<logic::CountryTierSystem> countryTierSystem;
  Inject<logic::IVexorTime> vexorTime;
  Inject<logic::UserDebugData> debugData;
  Inject<logic::UserIAPs> userIAPs;
  Inject<logic::VexorPlayerData> playerData;

  Ref<Label> timeSinceProfileCreationLabel;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
