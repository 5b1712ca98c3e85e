#include "game/startup/boot/GDPRPrivacyScreen.h"

#include "engine/app/EngineLog.h"
#include "engine/input/Fingers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/services/support/URLUtils.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void GDPRPrivacyScreen::OnStarted() {
  continueBtn->AddListener({this, &GDPRPrivacyScreen::OnContinueClicked});
  textButton->AddListener({this, &GDPRPrivacyScreen::OnTextAreaClicked});
}

void GDPRPrivacyScreen::OnTransitionInComplete() {
  const bool nobodyPlays =
      AppProfile::IsMarketingBuild() || AppConfig::AppStartup() == AppConfig::AppStartupType::AutoPlay;
  if (nobodyPlays) OnContinueClicked();
  UIAnimationScreen::OnTransitionInComplete();
}

void GDPRPrivacyScreen::OnContinueClicked() {
  if (!CanClose()) return;
  SetDestroyOnTransitionOut(true);
  Close(Closed);
}

void GDPRPrivacyScreen::OnTextAreaClicked() {
  const int link = textLbl->LinkAt(PrimaryPointer::Position(), CanvasOf(*textLbl)->RootCanvas()->PointerCamera());
  if (link < 0) return;
  EngineLog::Write(EngineLogKind::Log, Concat("CLICKED ", textLbl->LinkId(link)));
  const config::GameConfig& content = Config::GameConfig();
  URLUtils::Open(textLbl->LinkId(link) == "privacy" ? URLUtils::GetPrivacyPolicyURL(content)
                                                    : URLUtils::GetTermsOfServiceURL(content));
}

}  // namespace lumaro
