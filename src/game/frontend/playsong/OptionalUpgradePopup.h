#pragma once

namespace lumaro {

class CommsBootstrap;
class ErrorHandling;
class PostTransitionPopups;
struct ShowPopupWithButtonsEvent;

// Tells the player at home, once, that the server knows of a newer version of the game.
class OptionalUpgradePopup final : public Object {
 public:
  void OnInjected() override;

 private:
  bool ShowOptionalUpgradePopup(Callback<> next);

  Inject<CommsBootstrap> comms;
  Inject<ErrorHandling> errors;
  Inject<PostTransitionPopups> popups;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
};

}  // namespace lumaro
