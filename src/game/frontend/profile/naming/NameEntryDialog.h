#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro::logic {
class FeatureFlags;
class PlayerNamingUtils;
}  // namespace lumaro::logic

namespace lumaro {

class ConnectionNotice;
class SwayText;
class UIButton;
class VantorAppAnalytics;
struct FtueStateInvalidatedEvent;
struct ShowPopupWithButtonsEvent;

// Base class of dialogs in which the player types a name. It sends the name to the server. The button is locked until
// the name is valid: a tap on it then highlights the rule, and the field keeps the focus. If the server rejects the
// name, the player can change it.
class NameEntryDialog : public UIDialog {
 public:
  void SetUsername(const std::string& name);
  void Continue();  // sends the name; does nothing while a request is running

  void OnInjected() override;
  void OnUpdate() override;

 protected:
  std::string Username() const;  // without spaces around it, which the player does not see
  bool HasEnteredUsername() const;
  virtual bool CanContinue() const { return HasEnteredUsername(); }
  virtual void ContinueButtonClicked() { Continue(); }
  virtual void ShowWhatIsMissing();
  virtual void ProfileSetupComplete(const std::string& username, Callback<bool> successCallback) = 0;
  virtual void OnContinueResponse(bool success);

  bool WaitingToContinue() const { return waitingToContinue; }
  void UpdateButtonState();
  void OnTransitionInComplete() override;
  Task<> TransitionOut() override;

  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;

 private:
  void DisabledClicked();
  void SendNextGenAnalyticsTestEvent();

  Inject<ConnectionNotice> connection;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::PlayerNamingUtils> namingUtils;
  Inject<Signal<FtueStateInvalidatedEvent>> stateInvalidatedDispatcher;
  Inject<VantorAppAnalytics> appAnalytics;

  Ref<InputField> inputField;
  Ref<UIButton> clearButton, continueButton;
  Ref<FlowMotion> enterNamePulse;
  Ref<SwayText> nameLimitDescription;

  bool waitingToContinue = false;
  bool wantsFocus = false;

 public:
  using Authored =
      Fields<UIDialog, &NameEntryDialog::inputField, &NameEntryDialog::clearButton, &NameEntryDialog::continueButton,
             &NameEntryDialog::enterNamePulse, &NameEntryDialog::nameLimitDescription>;
};

}  // namespace lumaro
