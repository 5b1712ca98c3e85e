#include "game/frontend/profile/CreateProfileScreen.h"

#include "engine/ui/InputField.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/config/AppConfig.h"
#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/frontend/profile/CreateProfileScreenController.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "logic/profile/PlayerNaming.h"
#include "model/config/features.h"
#include "model/config/game.h"

namespace lumaro {

void CreateProfileScreen::OnInjected() {
  UIDialog::OnInjected();
  inputField->OnValueChanged.Add({this, [this](const std::string&) { UpdateButtonState(); }});
  inputField->OnSubmitted.Add({this, [this](const std::string&) { Continue(); }});
  continueButton->AddListener({this, &CreateProfileScreen::Continue});
  continueButton->AddLockedListener({this, &CreateProfileScreen::Continue});
  closeButton->AddListener({this, [this] {
                              if (!waitingToContinue) Close();
                            }});
  nameLimitDescription->SetLoc(
      SwayLang::GetTranslator("create-profile-screen-limits")
          .Bind("minCharacters", namingUtils->MinLength())
          .Bind("maxCharacters", namingUtils->MaxLength()));
  UpdateButtonState();
}

void CreateProfileScreen::UpdateButtonState() { continueButton->SetLocked(!namingUtils->IsValid(inputField->Text())); }

void CreateProfileScreen::OnTransitionInComplete() {
  UIDialog::OnTransitionInComplete();
  if (!AppProfile::IsMarketingBuild() || !gameConfig->MarketingAutoRunner) return inputField->Select();
  inputField->SetText(gameConfig->MarketingAutoRunner->UserName);
  Continue();
}

void CreateProfileScreen::Continue() {
  if (continueButton->Locked()) return enterNamePulse->PlayFromStart();
  if (std::exchange(waitingToContinue, true)) return;
  controller->ProfileSetupComplete(inputField->Text(), {this, &CreateProfileScreen::OnAnswer});
}

void CreateProfileScreen::OnAnswer(bool allowed) {
  waitingToContinue = false;
  if (allowed && CanClose()) Close();
  if (allowed) return;
  ShowPopupWithButtonsEvent popup;
  popup.Title = Lang::Tran("setname-fail-title");
  popup.Description = Lang::Tran("setname-fail-desc");
  popup.ButtonA.Text = Lang::Tran("setname-fail-button");
  popupSignal->Dispatch(popup);
}

Task<> CreateProfileScreen::TransitionOut() {
  stateInvalidatedDispatcher->Dispatch({});
  co_await UIDialog::TransitionOut();
  const bool wasTheFirstFlow = mainMenuModel->ActiveTab() == MainMenuModel::Tab::None;
  if (wasTheFirstFlow) coroutineRunner->StartCoroutine(mainMenuController->StartPlaySongFlow());
}

}  // namespace lumaro
