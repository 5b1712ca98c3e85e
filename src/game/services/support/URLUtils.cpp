#include "game/services/support/URLUtils.h"

#include "engine/app/Application.h"
#include "engine/app/PlatformServices.h"
#include "game/text/Lang.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

std::string URLUtils::GetURL(const sharedlang::Translation* translation) {
  return translation ? Lang::Tran(translation) : "";
}

std::string URLUtils::GetPrivacyPolicyURL(const config::GameConfig& gameConfig) {
  return GetURL(gameConfig.Config->privacyPolicyUrlLoc());
}
std::string URLUtils::GetTermsOfServiceURL(const config::GameConfig& gameConfig) {
  return GetURL(gameConfig.Config->termsOfServiceUrlLoc());
}
std::string URLUtils::GetHelpPortalURL(const config::GameConfig& gameConfig) {
  return GetURL(gameConfig.Config->helpPortalUrlLoc());
}
std::string URLUtils::GetDropRatesInfoURL(const config::GameConfig& gameConfig) {
  return GetURL(gameConfig.Config->dropRatesInfoUrlLoc());
}
std::string URLUtils::GetURLForLinkInterstitial(const config::LinkInterstitialActionTemplate& link) {
  const bool isApple = PlatformServices::Current().device == DeviceKind::iOS;
  return GetURL(isApple ? link.iosUrlLoc() : link.androidUrlLoc());
}

void URLUtils::Open(const std::string& url) {
  if (!url.empty()) Application::OpenUrl(url);
}

}  // namespace lumaro
