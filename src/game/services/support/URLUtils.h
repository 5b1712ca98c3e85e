#pragma once
#include "model/config/game.fwd.h"
#include "model/config/onboarding.fwd.h"
#include "model/sharedlang.fwd.h"

namespace lumaro {

// The addresses of the game's legal and help pages. They are translations, so each language can have its own. Empty if
// the content has none.
struct URLUtils {
  static std::string GetURL(const sharedlang::Translation* translation);
  static std::string GetPrivacyPolicyURL(const config::GameConfig& gameConfig);
  static std::string GetTermsOfServiceURL(const config::GameConfig& gameConfig);
  static std::string GetHelpPortalURL(const config::GameConfig& gameConfig);
  static std::string GetDropRatesInfoURL(const config::GameConfig& gameConfig);
  static std::string GetURLForLinkInterstitial(const config::LinkInterstitialActionTemplate& link);

  static void Open(const std::string& url);  // in the browser; an empty address does nothing
};

}  // namespace lumaro
