#pragma once
#include "model/config.fwd.h"
#include "model/sharedlang.fwd.h"

namespace lumaro {

// The game's legal and help pages. Their addresses are translations, so that each language has its own; empty where
// content has none.
struct URLUtils {
  static std::string GetURL(const sharedlang::Translation* translation);
  static std::string GetPrivacyPolicyURL(const config::GameConfig& gameConfig);
  static std::string GetTermsOfServiceURL(const config::GameConfig& gameConfig);
  static std::string GetHelpPortalURL(const config::GameConfig& gameConfig);
  static std::string GetDropRatesInfoURL(const config::GameConfig& gameConfig);
  static std::string GetURLForLinkInterstitial(const config::LinkInterstitialActionTemplate& link);

  static void Open(const std::string& url);  // in the browser; an empty one opens nothing
};

}  // namespace lumaro
