#pragma once
#include "core/time/DateTime.h"
#include "engine/scene/SceneObject.h"
#include "model/noxaudio.fwd.h"

namespace lumaro::logic {
class IVexorTime;
class UserDebugData;
}  // namespace lumaro::logic

namespace lumaro {

class NoxAudio;
class SwayLangTranslator;
class SwayText;

// Shows the same time in another way, beside the text.
class BaseTimeElementExtension : public Component {
 public:
  virtual void UpdateTime(TimeSpan timeSpan) = 0;
  using Authored = Fields<Component>;
};

struct TimeElementAudioTick {
  int atSecondsLeft = 0;
  std::uint32_t audioEventId = 0;
  using Authored = Fields<void, &TimeElementAudioTick::atSecondsLeft, &TimeElementAudioTick::audioEventId>;
};

// How long is left, or how long something lasts: `TimeLeftChip` and `TimeLeftText`. It counts by itself, and shows
// finer units as the end comes near.
//   timer->Initialise(event.EndTime());
class TimeElement final : public Component {
 public:
  enum class TimeState { Invalid = -1, TimeTemplate, Timespan, CountdownTime };
  enum class State { Counting, ExpiringSoon, Expired };

  std::string PastTimeStringLoc;  // what it says at its end; empty: "Ended"

  void Initialise(DateTime countdownTime);
  void Initialise(TimeSpan timespan);                      // stands still
  void InitialiseWithDebugOffset(DateTime countdownTime);  // for times that a developer's skip brings nearer
  void SetCheatSkipAdjustment(TimeSpan adjustment) { cheatAdjustment = adjustment; }
  void OnCheatTimeChanged(TimeSpan difference);
  void SetShowExpiringAnimationTime(DateTime from) { showExpiringAnimTime = from; }  // without one: the last hour
  void HideExpiringAnimationTime() { showExpiringAnimTime.reset(); }
  void SetTimeText(TimeSpan timespan);  // for screens that count themselves
  State CurrentState() const { return state; }

  // "2 d 4 h", for other texts too. The overrides say below how many hours minutes are shown, and so on; 0: as usual.
  static SwayLangTranslator& GenerateTextForTimeSpan(TimeSpan timespan);
  static SwayLangTranslator& GenerateTextForTimeSpan(
      TimeState timeState, TimeSpan timespan, int showMinutesBelowHours, int showSecondsBelowMinutes);

  void OnCreated() override;
  void OnUpdate() override;

 private:
  void Begin(TimeState kind);
  void SetState(State value);
  void Say(const std::string& text);
  void Tick(int secondsLeft);

  Inject<logic::IVexorTime> time{optional};
  Inject<logic::UserDebugData> debugData{optional};
  Inject<NoxAudio> audio{optional};
  Inject<noxaudio::AudioConfig> audioConfig{optional};

  Ref<SwayText> timeText;  // none: the face of its widget
  int overrideShowMinutesWhenHoursLessThanThis = 0, overrideShowSecondsWhenMinutesLessThanThis = 0;
  std::vector<TimeElementAudioTick> audioSecondsTick;
  std::vector<Ref<BaseTimeElementExtension>> extensions;
  Ref<SceneObject> expiringGO;

  TimeState timeState = TimeState::Invalid;
  State state = State::Counting;
  DateTime countdownTime;
  std::optional<TimeSpan> lastDrawn, cheatAdjustment;
  std::optional<DateTime> showExpiringAnimTime;
  int audioTickLastSeconds = -1;

 public:
  using Authored =
      Fields<Component, &TimeElement::PastTimeStringLoc, &TimeElement::timeText, &TimeElement::audioSecondsTick,
             &TimeElement::overrideShowMinutesWhenHoursLessThanThis, &TimeElement::extensions,
             &TimeElement::overrideShowSecondsWhenMinutesLessThanThis, &TimeElement::expiringGO>;
};

}  // namespace lumaro
