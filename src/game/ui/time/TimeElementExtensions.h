#pragma once
#include "game/ui/time/TimeElement.h"

namespace lumaro {

// A ring that empties, and takes other colours on the way. The first span that it is shown is the whole ring.
class TimeElementCircleFill final : public BaseTimeElementExtension {
 public:
  void SetTotalTime(TimeSpan total) { totalTime = total; }
  void UpdateTime(TimeSpan timeSpan) override;
  void TriggerOnEnterAudio();  // says how much is left: by the colour's sound, and the ring's own

 private:
  struct TimeElementColorStep {
    int atSecondsLeft = 0;  // holds below so many; the shortest stands first
    Color color;
    std::string onEnterAudioEventId;
    using Authored = Fields<void, &TimeElementColorStep::atSecondsLeft, &TimeElementColorStep::color,
                            &TimeElementColorStep::onEnterAudioEventId>;
  };
  const TimeElementColorStep* CurrentStep() const;

  Inject<NoxAudio> audio{optional};
  Ref<Image> fillImage;
  std::string onEnterAudioEventId;
  std::vector<Ref<Graphic>> colorTargets;
  std::vector<TimeElementColorStep> colorSteps;
  TimeSpan totalTime, lastTimeSpan;

 public:
  using Authored =
      Fields<BaseTimeElementExtension, &TimeElementCircleFill::fillImage, &TimeElementCircleFill::onEnterAudioEventId,
             &TimeElementCircleFill::colorTargets, &TimeElementCircleFill::colorSteps,
             &TimeElementCircleFill::TriggerOnEnterAudio>;
};

// Days, hours, minutes and seconds, each in a label of its own. One with a key shows that text, filled with its number.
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
