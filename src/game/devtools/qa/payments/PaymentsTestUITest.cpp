#include "game/devtools/qa/payments/PaymentsTestUI.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/shop/ShopGameForTests.h"
#include "game/services/payments/session/VantorPaymentsLifecycle.h"
#include "game/ui/popups/PopupScreen.h"

namespace lumaro {

namespace {

using PaymentsPanel = ShopTest;

TEST_F(PaymentsPanel, ATesterDefersAPurchaseAndThenApprovesIt) {
  auto togglePending = [this] {
    FindAll("Switches")[0]->GetComponent<ScrollView>()->SetNormalizedPosition({0, 0});
    Wait(0.1f);
    Tap(*Find("Row", "Pending Purchase")->GetComponentsInChildren<engine::Toggle>().at(0)->Owner(), 3);
  };
  PressEntry("QA/Payments");
  PressBack();
  EXPECT_TRUE(FindComponents<PaymentsTestUI>().empty());
  EXPECT_FALSE(Shown<PopupScreen>()) << "the key reached the home screen, too";
  PressEntry("QA/Payments");
  EXPECT_FALSE(CanTap("Row/On"));
  Tap("TestMode");
  Tap("Row/Explain");
  Picture("payments-panel");
  togglePending();
  Tap("Exits/Apply", 1);
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  Wait(3);

  Tap("Tabs/Shop", 2);
  Buy("$0.99");
  EXPECT_EQ(Gems(), 0);
  std::size_t claimed = 0;
  Ask<Signal<IAPProductsClaimedEvent>>().Add(
      {&Ask<payments::PaymentSystem>(),
       [&](const IAPProductsClaimedEvent& event) { claimed += event.ProductsClaimed.size(); }});
  PressEntry("QA/Payments");
  togglePending();
  EXPECT_TRUE(FindComponents<PaymentsTestUI>().empty());
  EXPECT_EQ(Gems(), 80);
  EXPECT_EQ(claimed, 1u);
}

}  // namespace

}  // namespace lumaro
