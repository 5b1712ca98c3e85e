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

// An event's name, how long it lasts, its picture and its colours: whichever of them a template has.
class EventHeaderElement final : public UIElement {
 public:
  void Setup(const logic::LiveOpsEvent& event);
  void Setup(const liveopseventconfig::BaseLiveOpsEventTemplate& event);  // of one that has not begun: without the time
  void SetEndTimeDisplay(DateTime time);

 private:
  void ShowBanner(const liveopseventconfig::BaseLiveOpsEventTemplate& event);
  void ShowTileColour(const liveopseventconfig::LiveOpsTotaliserEventTemplate& event);

  Ref<SwayText> nameLabel, descriptionLabel, datesLabel;
  Ref<TimeElement> timeLeft;
  Ref<StreamableImageUI> bannerImage, eventIcon;
  Ref<GradientCore> bannerGradient;
  std::vector<Ref<Graphic>> tileColorTint;                 // take the colour of a totaliser's tiles
  std::vector<Ref<GradientCore>> tileColourTintGradients;  // the same, each shade as light as before

 public:
  using Self = EventHeaderElement;
  using Authored =
      Fields<UIElement, &Self::nameLabel, &Self::descriptionLabel, &Self::datesLabel, &Self::timeLeft,
             &Self::bannerImage, &Self::eventIcon, &Self::bannerGradient, &Self::tileColorTint,
             &Self::tileColourTintGradients>;
};

}  // namespace lumaro
