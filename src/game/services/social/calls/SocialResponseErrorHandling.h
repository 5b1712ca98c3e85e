#pragma once
#include "model/config/game.fwd.h"

namespace lumaro {

struct ShowPopupWithButtonsEvent;

// Tells the player why the list of friends could not be loaded.
class SocialResponseErrorHandling final : public Object {
 public:
  static bool IsErrorCodeSuccessful(std::uint32_t errorCode) { return errorCode == 0; }
  void ShowErrorMessage(std::uint32_t errorCode);  // does nothing for a success, or if the content wants no message

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
};

}  // namespace lumaro
