#pragma once
#include "engine/scene/Component.h"

namespace lumaro::logic {
class IVexorTime;
}  // namespace lumaro::logic

namespace lumaro {

class SwayText;

// Shows how long ago something happened, in the largest fitting unit. It updates itself.
class TimeSinceElement final : public Component {
 public:
  void Setup(std::optional<DateTime> time);   // nullopt: shows nothing
  static std::string Describe(TimeSpan ago);  // empty for a time in the future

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
