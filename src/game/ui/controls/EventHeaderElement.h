#pragma once
#include "game/ui/UIElement.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
}
class StreamableImageUI;
class SwayText;
class TimeElement;

// An event's name, how long it lasts, and its picture: whichever of them a template has.
class EventHeaderElement final : public UIElement {
 public:
  void Setup(const logic::LiveOpsEvent& event);
  void Setup(const liveopseventconfig::BaseLiveOpsEventTemplate& event);  // of one that has not begun: without the time
  void SetEndTimeDisplay(DateTime time);

 private:
  Ref<SwayText> nameLabel, descriptionLabel;
  Ref<TimeElement> timeLeft;
  Ref<StreamableImageUI> bannerImage, eventIcon;

 public:
  using Self = EventHeaderElement;
  using Authored = Fields<UIElement, &Self::nameLabel, &Self::descriptionLabel, &Self::timeLeft, &Self::bannerImage,
                          &Self::eventIcon>;
};

}  // namespace lumaro
