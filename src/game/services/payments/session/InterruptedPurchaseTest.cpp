
#include "game/app/lifecycle/RestartEvent.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/session/PurchaseClaims.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "game/services/payments/stores/EnginePaymentsPlatform.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

namespace {

// Starts the whole game, buys the smallest pack of gems, ends the game at one step of the purchase, and starts it
// again.
template <class Game>
class InterruptedPurchase : public Game {
 protected:
  enum class Step { Started, Paid, Accepted, Consumed, Given };
  static constexpr int kGemsInPack = 80;

  int Gems() { return this->template Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(); }
  payments::PaymentSystem& System() { return this->template Ask<payments::PaymentSystem>(); }
  bool StoreHoldsSomething() {
    return this->template Ask<IPrefsStorage>().GetString(payments::EnginePaymentsPlatform::PREF_KEY, "[]") != "[]";
  }

  void BuyUntil(Step step) {
    Ref<payments::IGameProduct> pack;
    for (const auto& product : this->template Ask<VantorGamePayments>().GetGameProducts()->GameProducts)
      if (!pack && product->USDReportingCents() == 99) pack = product;
    const auto response = New<Response<payments::PurchaseResult>>();
    System().Purchase(pack, "Shop", response);
    if (step == Step::Started) return;
    ASSERT_TRUE(this->Until([&] { return StoreHoldsSomething(); }));
    if (step == Step::Paid) return;
    // The store still has its receipt when the game ends, although the inventory has accepted it.
    auto& prefs = this->template Ask<IPrefsStorage>();
    const std::string unconsumed = prefs.GetString(payments::EnginePaymentsPlatform::PREF_KEY, "");
    ASSERT_TRUE(this->Until([&] { return response->Finished(); }));
    if (step == Step::Accepted) prefs.SetString(payments::EnginePaymentsPlatform::PREF_KEY, unconsumed);
    if (step == Step::Given) this->template Ask<PurchaseClaims>().GiveProduct(*response->Result().PurchaseProduct);
  }

  void EndAndStartAgain() {
    System().Dispose();
    const Ref<PlaySongScreen> before = FindComponents<PlaySongScreen>().at(0);
    this->template Ask<Signal<RestartEvent>>().Dispatch({});
    ASSERT_TRUE(this->Until([&] { return !before && this->template Shown<PlaySongScreen>(); }, /*patience=*/120));
    ASSERT_TRUE(this->Until([&] { return System().IsReady() && !System().IsQueryingPurchases(); }));
    this->Wait(1);
  }
};

using WithAndWithoutServer = testing::Types<GameTest, OnlineGameTest>;
TYPED_TEST_SUITE(InterruptedPurchase, WithAndWithoutServer);

TYPED_TEST(InterruptedPurchase, WhatWasPaidForArrivesExactlyOnce) {
  using Step = typename TestFixture::Step;
  int expected = this->Gems();
  for (Step step : {Step::Started, Step::Paid, Step::Accepted, Step::Consumed, Step::Given}) {
    this->BuyUntil(step);
    this->EndAndStartAgain();
    if (step != Step::Started) expected += TestFixture::kGemsInPack;
    EXPECT_EQ(this->Gems(), expected) << EnumName(step);
    EXPECT_FALSE(this->StoreHoldsSomething()) << EnumName(step);
  }
  this->EndAndStartAgain();
  EXPECT_EQ(this->Gems(), expected);
}

}  // namespace

}  // namespace lumaro
