#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "model/config/promos.h"

namespace lumaro {

class PromoInterstitialController;
namespace logic {
class PromoInterstitialSystem;
}  // namespace logic

// Shows for each full-screen promotion whether it can be shown now, and the reason if it cannot. A developer can also
// add a promotion to a queue of those to show next.
class QAOverlayInterstitialsRequirements final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;
  void Refresh() override;  // creates all rows again

 private:
  void AddGlobalRows();
  void AddPromo(config::PromoInterstitialTemplate& promo);
  void SetCooldownText(PanelRows& rows, TimeSpan cooldown, bool hasPassed);
  PromoInterstitialController* Controller() const;  // null during a song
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
