#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "model/config/promos.h"

namespace lumaro {

class PromoInterstitialController;
namespace logic {
class PromoInterstitialSystem;
}  // namespace logic

// For each promo that fills the screen: whether it can be shown now, and if not, why. A promo can also be put into the
// list of those that a developer wants to see.
class QAOverlayInterstitialsRequirements final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;
  void Refresh() override;  // makes all rows anew

 private:
  void AddGlobalRows();
  void AddPromo(config::PromoInterstitialTemplate& promo);
  void SetCooldownText(PanelRows& rows, TimeSpan cooldown, bool hasPassed);
  PromoInterstitialController* Controller() const;  // none during a song
  void ClearDebugQueue();
  void ToggleInDebugQueue(config::PromoInterstitialTemplate& promo);

  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::PromoInterstitialSystem> promoInterstitialSystem;
  Inject<logic::Requirements> requirements;

  std::optional<PanelRows> list;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
