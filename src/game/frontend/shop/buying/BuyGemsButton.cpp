#include "game/frontend/shop/buying/BuyGemsButton.h"

#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void BuyGemsButton::OnInjected() {
  GetComponent<UIButton>()->AddListener(
      {this, [this] {
         if (!buyingHelper->AreGemsForSale()) return;
         coroutineRunner->StartCoroutine(
             buyingHelper->ShowBuyGemsDialog(IAPTrafficSource::Shop, /*gemAmountRequired=*/0));
       }});
}

}  // namespace lumaro
