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

// Asks whether the game may send notifications, before the system does. A box that is counting down is shown as the
// reason. Content opens it by its template, options/Notifications.
class PushNotificationPermissionDialog final : public UIDialog {
 public:
  void OnStarted() override;

 private:
  void ShowLatestBox();
  void Answer(bool allows);

  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxSystem;
  Inject<logic::IVexorTime> vexorTime;
  Inject<AskPushNotificationHandling> pushNotificationHandling;
  Ref<UIButton> closeButton, allowButton;
  Ref<DynamicContextImage> gachaBoxImage;  // may be missing, like the countdown
  Ref<TimeElement> countdownElement;
  Ref<SwayText> boxName;

 public:
  using Self = PushNotificationPermissionDialog;
  using Authored = Fields<UIDialog, &Self::closeButton, &Self::allowButton, &Self::gachaBoxImage,
                          &Self::countdownElement, &Self::boxName>;
};

}  // namespace lumaro
