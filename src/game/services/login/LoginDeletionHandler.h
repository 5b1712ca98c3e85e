#pragma once
#include "game/services/login/LoginHandlers.h"

namespace lumaro {

class ErrorHandling;
class VorlaProvider;
struct ShowPopupWithButtonsEvent;

// Tells the player that their account will be deleted, and later that it is gone. In the popup of error 119 the player
// can revoke the deletion, and the next login then sends this to the server. The account's token stays on the device in
// both cases. This object lives as long as the app, so that the next session knows the player's choice.
class LoginDeletionHandler final : public Object, public ILoginDeletionHandler {
 public:
  static constexpr const char* PENDING_DELETION_CLIDE_KEY = "AccountPendingDeletionClideKey";  // a device preference

  Task<bool> HandlePendingDeletion(std::string clide) override;  // ends with the session's restart
  bool revokeDeletion() const override { return revokes; }
  void RevokeDeletion();
  void ClearRevokeDeletion();
  void HandleLoginSucceeded(const std::string& clide, const VorlaProvider& device);

 private:
  Inject<ErrorHandling> errorHandling;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  bool userChosenOption = false;
  bool revokes = false;
};

}  // namespace lumaro
