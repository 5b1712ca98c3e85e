#include "game/frontend/profile/naming/NameEntryDialog.h"

#include "core/text/CharUtils.h"
#include "engine/ui/InputField.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/config/AppConfig.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/widgets/UIButton.h"
#include "game/ui/widgets/Words.h"
#include "logic/analytics/AnalyticsUtils.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/PlayerNaming.h"
#include "model/config/features.h"
#include "model/config/game.h"
#include "model/vantorAnalyticsConfig.h"

namespace lumaro {

void NameEntryDialog::OnInjected() {
  UIDialog::OnInjected();
  inputField->OnValueChanged.Add({this, [this](const std::string&) { UpdateButtonState(); }});
  inputField->OnSubmitted.Add({this, [this](const std::string&) { continueButton->OnTapped(); }});
  clearButton->AddListener({this, [this] {
                              SetUsername("");
                              wantsFocus = true;
                            }});
  continueButton->AddListener({this, [this] { ContinueButtonClicked(); }});
  continueButton->AddLockedListener({this, &NameEntryDialog::DisabledClicked});
  nameLimitDescription->SetLoc(
      SwayLang::GetTranslator("create-profile-screen-limits")
          .Bind("minCharacters", namingUtils->MinLength())
          .Bind("maxCharacters", namingUtils->MaxLength()));
  UpdateButtonState();
}

std::string NameEntryDialog::Username() const { return std::string(TrimWhitespace(inputField->Text())); }

bool NameEntryDialog::HasEnteredUsername() const { return namingUtils->IsValidNewName(Username()); }

void NameEntryDialog::SetUsername(const std::string& name) { inputField->SetText(name); }

void NameEntryDialog::UpdateButtonState() {
  nameLimitDescription->GetComponent<Words>()->SetInk(Ink::Soft);
  clearButton->Owner()->SetActive(!inputField->Text().empty());
  continueButton->SetLocked(!CanContinue());
}

void NameEntryDialog::DisabledClicked() {
  ShowWhatIsMissing();
  wantsFocus = true;
}

void NameEntryDialog::ShowWhatIsMissing() {
  if (HasEnteredUsername()) return;
  nameLimitDescription->GetComponent<Words>()->SetInk(Ink::Bad);
  enterNamePulse->PlayFromStart();
}

// The input field loses its focus after the button's callback, so the focus is restored here.
void NameEntryDialog::OnUpdate() {
  if (std::exchange(wantsFocus, false)) inputField->Select();
}

void NameEntryDialog::OnTransitionInComplete() {
  UIDialog::OnTransitionInComplete();
  if (!AppProfile::IsMarketingBuild() || !gameConfig->MarketingAutoRunner) return inputField->Select();
  SetUsername(gameConfig->MarketingAutoRunner->UserName);
  ContinueButtonClicked();
}

Task<> NameEntryDialog::TransitionOut() {
  stateInvalidatedDispatcher->Dispatch({});
  return UIDialog::TransitionOut();
}

void NameEntryDialog::Continue() {
  if (!CanContinue() || waitingToContinue || !connection->CanAskServer()) return;
  waitingToContinue = true;
  continueButton->SetInteractable(false);  // shows the player that the server is being asked
  SendNextGenAnalyticsTestEvent();
  ProfileSetupComplete(Username(), {this, [this](bool success) {
                                      waitingToContinue = false;
                                      continueButton->SetInteractable(true);
                                      OnContinueResponse(success);
                                    }});
}

void NameEntryDialog::SendNextGenAnalyticsTestEvent() {
  if (!featureFlags->SendNextGenAnalyticsTestEvent()) return;
  appAnalytics->TrackEvent(logic::AnalyticsNames::testNextGenStructureEvent,
                           logic::AnalyticsUtils::CreateTestEventAttributes(gameConfig->Root(), /*fromServer=*/false));
}

void NameEntryDialog::OnContinueResponse(bool success) {
  if (success) {
    if (CanClose()) Close();
    return;
  }
  ShowPopupWithButtonsEvent popup;
  popup.Title = Lang::Tran("setname-fail-title");
  popup.Description = Lang::Tran("setname-fail-desc");
  popup.ButtonA = {
      .Text = Lang::Tran("setname-fail-button"),
      .Action = {this, [this] { wantsFocus = true; }},
      .ActionAfterClose = true};
  popupSignal->Dispatch(popup);
}

}  // namespace lumaro
