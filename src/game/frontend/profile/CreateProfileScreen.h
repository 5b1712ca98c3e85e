#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro::logic {
class PlayerNamingUtils;
}  // namespace lumaro::logic

namespace lumaro {

class CreateProfileScreenController;
class MainMenuController;
class MainMenuModel;
class SwayText;
class UIButton;
struct FtueStateInvalidatedEvent;
struct ShowPopupWithButtonsEvent;

// Asks for a name. Its button stays locked until what is typed can be one; a name that the server refuses stays to be
// changed.
class CreateProfileScreen final : public UIDialog {
 public:
  BackKey OnBackKey() override { return BackKey::Stays; }
  void Continue();

  void OnInjected() override;

 protected:
  void OnTransitionInComplete() override;
  Task<> TransitionOut() override;

 private:
  void UpdateButtonState();
  void OnAnswer(bool allowed);

  Inject<CreateProfileScreenController> controller;
  Inject<MainMenuController> mainMenuController;
  Inject<MainMenuModel> mainMenuModel;
  Inject<logic::PlayerNamingUtils> namingUtils;
  Inject<Signal<FtueStateInvalidatedEvent>> stateInvalidatedDispatcher;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;

  Ref<InputField> inputField;
  Ref<UIButton> continueButton, closeButton;
  Ref<FlowMotion> enterNamePulse;
  Ref<SwayText> nameLimitDescription;

  bool waitingToContinue = false;

 public:
  using Self = CreateProfileScreen;
  using Authored = Fields<UIDialog, &Self::inputField, &Self::continueButton, &Self::closeButton, &Self::enterNamePulse,
                          &Self::nameLimitDescription>;
};

}  // namespace lumaro
