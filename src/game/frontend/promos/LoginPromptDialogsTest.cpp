#include "game/frontend/options/account/AccountOnlineGameForTests.h"
#include "game/frontend/options/account/signin/AccountBindingsSignInDialog.h"
#include "game/frontend/promos/PromoInterstitialDialog.h"
#include "logic/requirements/Requirements.h"
#include "model/config/flags.h"
#include "model/config/promos.h"

namespace lumaro {

namespace {

using LoginPromptDialogs = AccountTest;

TEST_F(LoginPromptDialogs, APromoLeadsToTheSignInAndIsSpacedOut) {
  config::PromoInterstitialTemplate* promo = nullptr;
  for (config::PromoInterstitialTemplate& row : Ask<config::GameConfig>().PromoInterstitialTemplates)
    if (row.idLabel == "link_account") promo = &row;
  ASSERT_TRUE(promo);
  const auto isDue = [&] { return Ask<logic::Requirements>().IsRequirementsMet(promo->showRequirement.get()); };
  config::FeatureFlagsConfig& flags = *Ask<config::GameConfig>().FeatureFlags;
  const Ptr<config::FeatureFlagGroup> whereOffered = flags.SignInWithGoogleEnabled();
  flags.set_SignInWithGoogleEnabled(nullptr);
  EXPECT_FALSE(isDue()) << "there is nothing to sign in with";
  flags.set_SignInWithGoogleEnabled(whereOffered.get());
  EXPECT_TRUE(isDue());

  std::vector<bool> goesOn;
  for (const char* prefab : {"account/ThirdPartyLoginSurfaceDialog", "account/GkidSurfaceDialog"}) {
    Ref<PromoInterstitialDialog> dialog;
    Ask<EngineFactory>().InstantiateUIScreen<PromoInterstitialDialog>(
        Ask<assets::AssetsConfig>().GetAssetById(prefab), Ask<EngineFactory>().GetLayer(ScreenLayer::Top),
        {&Ask<EngineFactory>(), [&](PromoInterstitialDialog* made) { dialog = made; }});
    ASSERT_TRUE(Until([&] { return bool(dialog); })) << prefab;
    dialog->Setup(promo, {&Ask<EngineFactory>(), [&](bool next) { goesOn.push_back(next); }});
    dialog->Enter();
    Wait(2);
    Picture("promo");
    Tap("Buttons/Action", 2);
    EXPECT_TRUE(Shown<AccountBindingsSignInDialog>());
    Tap("Buttons/Close", 2);
    EXPECT_FALSE(dialog);
  }
  EXPECT_EQ(goesOn, std::vector({true, true})) << "the popups at home go on";
  EXPECT_FALSE(isDue());
}

}  // namespace

}  // namespace lumaro
