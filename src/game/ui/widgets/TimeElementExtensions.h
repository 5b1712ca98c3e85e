#pragma once
#include "game/config/values/RowId.h"
#include "game/ui/widgets/TimeElement.h"

namespace lumaro {

// A ring that gets shorter and changes its colour. The first time that it gets counts as the full ring.
class TimeElementCircleFill final : public BaseTimeElementExtension {
 public:
  void SetTotalTime(TimeSpan total) { totalTime = total; }
  void UpdateTime(TimeSpan timeSpan) override;
  void TriggerOnEnterAudio();  // plays the sound of the current colour and the sound of the ring

 private:
  struct TimeElementColorStep {
    int atSecondsLeft = 0;  // the step is active below this number of seconds; the steps are in ascending order
    Color color;
    RowId onEnterAudioEventId;
    using Authored = Fields<void, &TimeElementColorStep::atSecondsLeft, &TimeElementColorStep::color,
                            &TimeElementColorStep::onEnterAudioEventId>;
  };
  const TimeElementColorStep* CurrentStep() const;
  void Post(RowId audioEventId);

  Inject<NoxAudio> audio{optional};
  Inject<noxaudio::AudioConfig> audioConfig{optional};
  Ref<Image> fillImage;
  RowId onEnterAudioEventId;
  std::vector<Ref<Graphic>> colorTargets;
  std::vector<TimeElementColorStep> colorSteps;
  TimeSpan totalTime, lastTimeSpan;

 public:
  using Authored =
      Fields<BaseTimeElementExtension, &TimeElementCircleFill::fillImage, &TimeElementCircleFill::onEnterAudioEventId,
             &TimeElementCircleFill::colorTargets, &TimeElementCircleFill::colorSteps,
             &TimeElementCircleFill::TriggerOnEnterAudio>;
};

}  // namespace lumaro
