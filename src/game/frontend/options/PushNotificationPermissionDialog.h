#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

namespace logic {
class IVexorTime;
}
class AskPushNotificationHandling;
class DynamicContextImage;
class SwayText;
class TimeElement;
class UIButton;

// Asks the player to allow notifications, before the operating system asks. If a box is counting down, the dialog names
// it as a reason. The content opens the dialog by its template, options/Notifications.
class PushNotificationPermissionDialog final : public UIDialog {
 public:
  BackKey OnBackKey() override;  // does the same as the close button
  void OnStarted() override;
  Task<> TransitionIn() override;

 private:
  void ShowLatestBox();
  void Answer(bool allows);

  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxSystem;
  Inject<logic::IVexorTime> vexorTime;
  Inject<AskPushNotificationHandling> pushNotificationHandling;
  Ref<UIButton> closeButton, allowButton;
  Ref<DynamicContextImage> gachaBoxImage;  // can be null, like the countdown
  Ref<TimeElement> countdownElement;
  Ref<SwayText> boxName;

 public:
  using Self = PushNotificationPermissionDialog;
  using Authored = Fields<UIDialog, &Self::closeButton, &Self::allowButton, &Self::gachaBoxImage,
                          &Self::countdownElement, &Self::boxName>;
};

}  // namespace lumaro
