#pragma once
#include "engine/scene/SceneObject.h"
#include "game/app/lifecycle/RestartEvent.h"

namespace lumaro {

class LoginDeletionHandler;
class UIButton;

// Part of the popup which says that the account is going to be deleted. The player can cancel the deletion, after a
// confirmation, or write to customer support.
class AccountPendingDeletionErrorComponent final : public Component {
 public:
  void OnContactCSButtonPressed();
  void OnRevokeDeletionButtonPressed();
  void OnRevokeConfirmationButtonPressed();
  void CloseConfirmationPopup();
  void OnStarted() override;

 private:
  Task<> ContactSupport();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LoginDeletionHandler> loginDeletionHandler;
  Inject<Signal<RestartEvent>> restart;
  Ref<UIButton> contactCSButton, revokeDeletionBtn;
  Ref<SceneObject> question;  // shown in place of `confirmationPopup`
  Ref<SceneObject> confirmationPopup;
  Ref<UIButton> confirmationPopupConfirmButton, confirmationPopupCancelButton;

 public:
  using Self = AccountPendingDeletionErrorComponent;
  using Authored =
      Fields<Component, &Self::contactCSButton, &Self::revokeDeletionBtn, &Self::question, &Self::confirmationPopup,
             &Self::confirmationPopupConfirmButton, &Self::confirmationPopupCancelButton>;
};

}  // namespace lumaro
