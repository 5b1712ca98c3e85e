#pragma once
#include "game/ui/UIElement.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
}
class GradientCore;
class StreamableImageUI;
class SwayText;
class TimeElement;

// Shows the name, the remaining time, the picture and the colours of an event. Each part is optional in the template.
class EventHeaderElement final : public UIElement {
 public:
  void Setup(const logic::LiveOpsEvent& event);
  // For an event that has not started; shows no remaining time.
  void Setup(const liveopseventconfig::BaseLiveOpsEventTemplate& event);
  void SetEndTimeDisplay(DateTime time);

 private:
  void ShowBanner(const liveopseventconfig::BaseLiveOpsEventTemplate& event);
  void ShowTileColour(const liveopseventconfig::LiveOpsTotaliserEventTemplate& event);

  Ref<SwayText> nameLabel, descriptionLabel, datesLabel;
  Ref<TimeElement> timeLeft;
  Ref<StreamableImageUI> bannerImage, eventIcon;
  Ref<GradientCore> bannerGradient;
  std::vector<Ref<Graphic>> tileColorTint;                 // get the colour of a totaliser event's tiles
  std::vector<Ref<GradientCore>> tileColourTintGradients;  // the same, but each colour keeps its brightness

 public:
  using Self = EventHeaderElement;
  using Authored =
      Fields<UIElement, &Self::nameLabel, &Self::descriptionLabel, &Self::datesLabel, &Self::timeLeft,
             &Self::bannerImage, &Self::eventIcon, &Self::bannerGradient, &Self::tileColorTint,
             &Self::tileColourTintGradients>;
};

}  // namespace lumaro
