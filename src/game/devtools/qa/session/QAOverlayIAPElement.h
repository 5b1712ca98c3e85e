#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

namespace logic {
class Profile;
}  // namespace logic

// Shows the player's recent purchases for money, and the price that they pay most often.
class QAOverlayIAPElement final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;
  void Refresh() override;

 private:
  Inject<logic::Profile> profile;

  Ref<Label> purchaseHistoryText, modeSpendText;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
