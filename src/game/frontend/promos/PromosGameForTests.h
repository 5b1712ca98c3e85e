#pragma once
#include "engine/app/ScriptedServices.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/promos/PromoInterstitialDialog.h"
#include "game/frontend/promos/reactivation/ReactivationBundlesController.h"
#include "game/frontend/shop/ShopGameForTests.h"

namespace lumaro {

// Starts the complete game with promos that need no waiting time. The tests can choose the promo.
class PromosTest : public ShopTest {
 protected:
  void SetUp() override {
    ShopTest::SetUp();
    PlatformServices::Current().urlOpener = std::make_unique<ScriptedUrlOpener>();
    Settings().globalShowRequirement = nullptr;
    Settings().cooldownBetweenInterstitialsMsecs = 0;
    // Adds a last popup that shows nothing. It counts how often the queue reaches it.
    auto& popups = Ask<PostTransitionPopups>();
    popups.Add(HomePopup::Notices, {&popups, [this](Callback<>) {
                                      ++lastTurns;
                                      return false;
                                    }});
  }

  config::PromoInterstitialSettings& Settings() { return *Ask<config::GameConfig>().PromoInterstitialSettings; }
  config::PromoInterstitialTemplate& EnableOnly(std::string_view label) {
    config::PromoInterstitialTemplate* found = nullptr;
    for (auto& promo : Ask<config::GameConfig>().PromoInterstitialTemplates) {
      promo.enabled = promo.idLabel == label;
      if (promo.enabled) found = &promo;
    }
    return *found;
  }
  config::ReactivationBundleTemplate& MakeBundleClaimable() {
    auto& bundle = *Ask<config::GameConfig>().ReactivationBundles.begin();
    bundle.requirements = nullptr;
    Ask<ReactivationBundlesController>().CheatSkippedTime();
    return bundle;
  }
  void ComeHome() {
    Tap("Tabs/Friends");
    lastTurns = 0;
    Tap("Tabs/Play", 2);
  }
  std::string Title() { return Shown<PromoInterstitialDialog>() ? Read("Sheet/Title") : "(no promo)"; }
  static const auto& Opened() { return As<ScriptedUrlOpener>(PlatformServices::Current().urlOpener.get())->opened; }

  int lastTurns = 0;
  std::string trackedActions;
};

}  // namespace lumaro
