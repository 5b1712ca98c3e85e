#pragma once
#include "game/services/login/LoginHandlers.h"

namespace lumaro {

class ErrorHandling;
class VorlaProvider;

// Tells the player that their account waits for its deletion. The popup of error 119 lets them revoke the deletion, and
// the next login then asks the server for it. The account's token stays on the device either way.
// Lives as long as the app, so that the player's choice reaches the next session.
class LoginDeletionHandler final : public Object, public ILoginDeletionHandler {
 public:
  static constexpr const char* PENDING_DELETION_CLIDE_KEY = "AccountPendingDeletionClideKey";  // a device preference

  Task<bool> HandlePendingDeletion(std::string clide) override;  // the restart ends it
  bool revokeDeletion() const override { return revokes; }
  void RevokeDeletion();
  void ClearRevokeDeletion();
  void HandleLoginSucceeded(const std::string& clide, const VorlaProvider& device);

 private:
  Inject<ErrorHandling> errorHandling;
  bool userChosenOption = false;
  bool revokes = false;
};

}  // namespace lumaro
