/*
 * Opens a web page for the sign-in, catches the redirect that ends it, and trades the code in that
 * redirect for a game account. StartRecovery requests the web view, OpenWebView gives the page a
 * fresh state, and a redirect with the same state closes the view and leads through
 * OnInterceptUrlCallback and HandleResponse to ChooseAccount. The game's input stops before the
 * page opens and starts again by way of OnDialogTransitionEnd once the view is inactive. The
 * stored token changes only in SwitchTo, which then asks for a restart.
 */
#include "game/frontend/options/account/recovery/AccountBindingsGKIDRecoveryDialog.h"

#include "core/text/Ascii.h"
#include "data/DrovikGuid.h"
#include "engine/app/PlatformServices.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/AppConfig.h"
#include "game/frontend/options/account/signin/AccountBindingsConflictDialog.h"
#include "game/rhythmgame/input/InputController.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/services/login/userservice/UserService.h"
#include "game/services/support/ContactCustomerSupport.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/web/VqxWebView.h"
#include "game/ui/web/VqxWebViewDialog.h"
#include "game/ui/web/WebAddress.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/profile/UserBasicInfo.h"

namespace lumaro {

static constexpr const char* kRecoveryChannel = "Social";
static constexpr const char* kRedirectPath = "/cs/oauth/gkid";

// The state ties a redirect to the page that was opened for it. It has 32 hex digits and 4
// hyphens, so 36 characters, and none of them needs escaping in a query.
static std::string NewState() {
  const auto digits = DrovikGuid::NewGuid().ToHexStringBytesWithHypens();
  return ToLowerAscii(std::string(digits.begin(), digits.end()));
}

// Some web views cannot observe every address. They name a redirect address of their own.
static std::string RedirectHost() {
  const std::string ofView = PlatformServices::Current().webView->RedirectAddress();
  return ofView.empty() ? AppConfig::GKID_WEB_CALLBACK_URL() : ofView;
}

// The redirect address is built from the same two parts as the link that OpenWebView intercepts.
// If they differed, the page's answer would never reach the game.
static std::string AuthorisationUrl(const std::string& state) {
  return Concat(AppConfig::GKID_WEB_CLIENT_AUTH_URL(), "/oauth/authorize?scope=identify",
                "&client_id=", AppConfig::GKID_WEB_CLIENT_ID(), "&response_type=code&state=", state,
                ContactCustomerSupport::URLPart("&redirect_uri=", RedirectHost() + kRedirectPath));
}

// Both values go into AuthorisationUrl, so without either of them there is no page to open.
bool AccountBindingsGKIDRecoveryDialog::IsAvailable() {
  return !AppConfig::GKID_WEB_CLIENT_ID().empty() && !AppConfig::GKID_WEB_CLIENT_AUTH_URL().empty();
}

void AccountBindingsGKIDRecoveryDialog::OnInjected() {
  UIAnimationScreen::OnInjected();
  CloseAtTap(*this, closeButtons);
  recoverButton->AddListener({this, &Self::StartRecovery});
}

// ---- The web page

void AccountBindingsGKIDRecoveryDialog::StartRecovery() {
  // The code has to be exchanged at the server later, so no page opens when the server cannot be
  // asked.
  if (connection->CanAskServer()) screenManager->RequestScreen<VqxWebViewDialog>({this, &Self::OpenWebView});
}

void AccountBindingsGKIDRecoveryDialog::OpenWebView(VqxWebViewDialog* dialog) {
  // This return must come before the input stops, because only the end of the dialog's transition
  // starts it again.
  if (!dialog || !dialog->CanEnter()) return;
  // Remembers whether input was running, so that closing the page does not start input that was
  // off before.
  shouldToggleInput = inputController->IsImplementationStarted;
  if (shouldToggleInput) inputController->StopInput();  // only the web page receives touches
  const std::string state = NewState();
  dialog->Init(AuthorisationUrl(state), blockCookies, clearCookies);
  // The handler holds its own copy of the state and only a weak reference to the dialog that
  // stores it. A wrong state is logged without the address, which could contain a code, and the
  // page stays open. After a match, the address is handled in the callback of Close.
  const auto onRedirect = [this, state, opened = Weak<VqxWebViewDialog>(dialog)](const std::string& url) {
    if (QueryParameter(url, "state") != state) return Logger::WarnCh(kRecoveryChannel, "GKID Recovery state mismatch");
    if (opened) opened->Close({this, [this, url] { OnInterceptUrlCallback(url); }});
  };
  // The star at the end lets the query follow the path, as in "/cs/oauth/gkid?state=...&code=...".
  dialog->AddLinkIntercept(Concat(RedirectHost(), kRedirectPath, "*"), {this, onRedirect});
  dialog->OnScreenTransitionEnd.AddUnique(this, &Self::OnDialogTransitionEnd);
  dialog->Enter();
}

// Entering also ends a transition, so any state but Inactive is ignored and the listener stays for
// the closing.
void AccountBindingsGKIDRecoveryDialog::OnDialogTransitionEnd(UIScreen* screen) {
  if (screen->State() != ScreenState::Inactive) return;
  screen->OnScreenTransitionEnd.Remove(this, &Self::OnDialogTransitionEnd);
  RunToTheEnd(StartInputAfter(As<VqxWebViewDialog>(screen)));
}

// Waits until the page has closed, so that the tap that closed it does not reach the game.
Task<> AccountBindingsGKIDRecoveryDialog::StartInputAfter(Ref<VqxWebViewDialog> dialog) {
  while (dialog && dialog->View()->IsCreatedAndActive()) co_await NextFrame();
  for (int frame = 0; frame < 3; ++frame) co_await EndOfFrame();
  // The exchange clears the flag, so one stop of the input leads to at most one start.
  if (std::exchange(shouldToggleInput, false)) inputController->StartInput();
}

// For example, "error=access_denied" ends quietly, "code=" shows the failure popup, and
// "code=1234" goes to the server.
void AccountBindingsGKIDRecoveryDialog::OnInterceptUrlCallback(const std::string& url) {
  // The error is tested before the code. A refusal carries no code, and would otherwise be shown
  // as a failure.
  if (const std::string error = QueryParameter(url, "error"); !error.empty())
    return Logger::WarnCh(kRecoveryChannel, Concat("GKID Recovery error: ", error.substr(0, 100)));
  const std::string code = QueryParameter(url, "code");
  if (code.empty()) {
    Logger::WarnCh(kRecoveryChannel, "GKID Recovery code was missing!");
    return ShowPopup(popupResultFailureLoc);
  }
  RunToTheEnd(HandleResponse(code));
}

// ---- The recovered account

Task<> AccountBindingsGKIDRecoveryDialog::HandleResponse(std::string authCode) {
  // The lock lives as long as this coroutine, so it also covers the loading of the conflict dialog
  // and is released on every way out.
  const InteractionLock lock(*eventBus, "AccountRecovery");
  const auto command = New<GetVorlaFromGKIDAuthCodeCommand>(std::move(authCode));
  co_await userService->Ask(command);
  const auto& found = command->Result;
  if (found && !found->Vorla.empty()) co_return co_await ChooseAccount(*found);
  // Without a connection, a missing result does not mean that there is no account, so the popup
  // would mislead.
  if (connection->CanAskServer()) ShowPopup(popupResultFailureLoc);
}

// If the device's current account is linked to nothing, switching loses it for good. So the player is asked first.
Task<> AccountBindingsGKIDRecoveryDialog::ChooseAccount(GetVorlaFromGKIDAuthCodeCommand::CmdResult found) {
  if (found.Clide == basicInfo->Clide()) co_return ShowPopup(popupResultSuccessLoc);
  const auto dialog = co_await screenManager->GetScreen<AccountBindingsConflictDialog>();
  if (!dialog) co_return;
  const auto onChosen = [this, vorla = found.Vorla](std::optional<bool> switches) {
    if (switches == true) SwitchTo(vorla);
  };
  // Populate comes first: it sets the player that the next call reads, and the texts that it
  // replaces.
  dialog->Populate(found.Clide, {this, onChosen});
  dialog->TellThatOtherAccountIsOlder();
  dialog->Enter();
}

// Signs out of the other providers first. Otherwise the restarted game would find that they belong to another account.
void AccountBindingsGKIDRecoveryDialog::SwitchTo(const std::string& vorla) {
  thirdPartyLoginRegistrar->LogoutProviders();
  thirdPartyLoginRegistrar->StopAutomaticLogins();
  // The token has to be in place before the restart is signalled, because the restarted game signs
  // in with it.
  VorlaProvider::SetVorla(vorla);
  restartSignal->Dispatch({});
}

void AccountBindingsGKIDRecoveryDialog::ShowPopup(const std::string& textId) {
  popupSignal->Dispatch(ShowPopupWithButtonsEvent::Message(popupResultTitleLoc, textId));
}

}  // namespace lumaro
