#pragma once
#include "engine/app/ScriptedServices.h"
#include "game/frontend/options/account/signin/AccountBindingsSignInDialog.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/profile/UserBasicInfo.h"

namespace lumaro {

// Starts the complete game with a local server. The tests can turn this device into another one.
class AccountTest : public OnlineGameTest {
 protected:
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = OnlineGameTest::Options();
    words.insert(words.end(), {"--sign-in", "anna", "--controls", server->WebAddress()});
    return words;
  }

  std::string Clide() { return Ask<logic::UserBasicInfo>().Clide(); }
  bool IsSignedIn() {
    return Ask<ThirdPartyLoginRegistrar>().IsLoggedIn(ThirdPartyLoginProviderType::SignInWithGoogle);
  }

  // Turns this device into another one: with the account token and the sign-in that the other device had.
  struct Device {
    std::string vorla, firstVorla;
    bool signsIn = false;
  };
  Device Become(const Device& other) {
    auto* google = Ask<ThirdPartyLoginRegistrar>().GetProvider(ThirdPartyLoginProviderType::SignInWithGoogle);
    const Device before{VorlaProvider::Vorla(), VorlaProvider::FirstEverVorla(), google->AutomaticLoginEnabled()};
    VorlaProvider::SetVorla(other.vorla);
    VorlaProvider::SetFirstEverVorla(other.firstVorla);
    google->SetAutomaticLoginEnabled(other.signsIn);
    As<ScriptedGoogleSignIn>(PlatformServices::Current().googleSignIn.get())->signedIn = true;
    Restart();
    return before;
  }
  void OpenAccountDialog() {
    Ask<ScreenManager>().RequestDialog<AccountBindingsSignInDialog>();
    Wait(2);
  }
};

}  // namespace lumaro
