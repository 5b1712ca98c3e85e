#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

namespace logic {
class Profile;
}  // namespace logic

// The player's recent purchases for money, and the price that the player usually pays.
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
