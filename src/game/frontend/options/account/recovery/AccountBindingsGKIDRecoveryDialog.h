#pragma once
#include "game/services/login/userservice/AccountCommands.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

namespace logic {
class UserBasicInfo;
}
class ConnectionNotice;
class InputController;
class ThirdPartyLoginRegistrar;
class UIButton;
class UserService;
class VqxWebViewDialog;
struct RestartEvent;

// Recovers a game account that the player once linked to a company account (GKID). The player signs in on the company's
// web page, which redirects to an address with a code. The user service exchanges the code for the game account's
// token. The device switches accounts only if the player chooses that.
class AccountBindingsGKIDRecoveryDialog final : public UIAnimationScreen {
 public:
  static bool IsAvailable();  // whether the build names the company's web page and the redirect address

  void StartRecovery();
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void OnInjected() override;

 private:
  void OpenWebView(VqxWebViewDialog* dialog);
  void OnInterceptUrlCallback(const std::string& url);
  Task<> HandleResponse(std::string authCode);
  void OnDialogTransitionEnd(UIScreen* screen);
  Task<> StartInputAfter(Ref<VqxWebViewDialog> dialog);
  Task<> ChooseAccount(GetVorlaFromGKIDAuthCodeCommand::CmdResult found);
  void SwitchTo(const std::string& vorla);
  void ShowPopup(const std::string& textId);

  Inject<ConnectionNotice> connection;
  Inject<InputController> inputController;
  Inject<Signal<RestartEvent>> restartSignal;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
  Inject<ThirdPartyLoginRegistrar> thirdPartyLoginRegistrar;
  Inject<UserService> userService;
  Inject<logic::UserBasicInfo> basicInfo;

  std::string popupResultTitleLoc = "recovery-title", popupResultSuccessLoc = "recovery-same",
              popupResultFailureLoc = "recovery-failed";
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> recoverButton;
  bool blockCookies = false, clearCookies = true;  // the page must not remember a previous player
  bool shouldToggleInput = true;                   // whether input was on when the web page opened

 public:
  using Self = AccountBindingsGKIDRecoveryDialog;
  using Authored =
      Fields<UIAnimationScreen, &Self::popupResultTitleLoc, &Self::popupResultSuccessLoc, &Self::popupResultFailureLoc,
             &Self::closeButtons, &Self::recoverButton, &Self::blockCookies, &Self::clearCookies>;
};

}  // namespace lumaro
