#pragma once
#include "game/ui/widgets/TimeElement.h"

namespace lumaro {

// Shows days, hours, minutes and seconds in separate labels. If a label has a translation key, the number is inserted
// into that text.
class TimeElementIndividualLabels final : public BaseTimeElementExtension {
 public:
  void UpdateTime(TimeSpan timeSpan) override;

 private:
  Ref<SwayText> daysLabel, hoursLabel, minutesLabel, secondsLabel;

 public:
  using Authored =
      Fields<BaseTimeElementExtension, &TimeElementIndividualLabels::daysLabel,
             &TimeElementIndividualLabels::hoursLabel, &TimeElementIndividualLabels::minutesLabel,
             &TimeElementIndividualLabels::secondsLabel>;
};

}  // namespace lumaro
