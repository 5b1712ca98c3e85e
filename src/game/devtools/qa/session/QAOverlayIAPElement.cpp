#include "game/devtools/qa/session/QAOverlayIAPElement.h"

#include "logic/profile/SmallSubProfiles.h"
#include "logic/requirements/UsualPrice.h"
#include "model/payment.model.h"

namespace lumaro {

void QAOverlayIAPElement::Build(PanelRows rows) {
  rows.Heading("Purchases");
  purchaseHistoryText = rows.Text();
  rows.Text("Usual price, US dollars");
  modeSpendText = rows.Text();
  rows.Button("Refresh", {this, &QAOverlayIAPElement::Refresh});
}

void QAOverlayIAPElement::Refresh() {
  std::string lines;
  for (const auto& purchase : profile->Data().recentIAPs)
    lines += Concat(purchase.productId, " - ", purchase.usdTierPrice, "\n");
  purchaseHistoryText->SetText(lines);
  modeSpendText->SetText(Concat(logic::MostUsualPrice(profile->Data().recentIAPs)));
}

}  // namespace lumaro
