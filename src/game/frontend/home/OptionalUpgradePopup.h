#pragma once

namespace lumaro {

class CommsBootstrap;
class ErrorHandling;
class PostTransitionPopups;
struct ShowPopupWithButtonsEvent;

// Tells the player once on the home screen that a newer version of the game is available.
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
