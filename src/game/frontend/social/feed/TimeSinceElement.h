#pragma once
#include "engine/scene/Component.h"

namespace lumaro::logic {
class IVexorTime;
}  // namespace lumaro::logic

namespace lumaro {

class SwayText;

// How long ago something was, in its largest unit. It counts on by itself.
class TimeSinceElement final : public Component {
 public:
  void Setup(std::optional<DateTime> time);   // none: it says nothing
  static std::string Describe(TimeSpan ago);  // nothing for the future

  void OnUpdate() override;

 private:
  Inject<logic::IVexorTime> vexorTime;

  Ref<SwayText> timeText;

  std::optional<DateTime> dateTime;
  DateTime nextDraw;

 public:
  using Authored = Fields<Component, &TimeSinceElement::timeText>;
};

}  // namespace lumaro
