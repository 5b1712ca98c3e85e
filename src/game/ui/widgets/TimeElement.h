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
class TimeElementState;

// The base class for additional displays of the same time.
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

// Shows a countdown or a duration. The widgets `TimeLeftChip` and `TimeLeftText` contain it. It updates itself. The
// less time is left, the smaller the units that it shows.
//   timer->Initialise(event.EndTime());
class TimeElement final : public Component {
 public:
  enum class TimeState { Invalid = -1, TimeTemplate, Timespan, CountdownTime };
  enum class State { Counting, ExpiringSoon, Expired };

  std::string PastTimeStringLoc;  // the text at the end of the countdown; empty: "Ended"

  void Initialise(DateTime countdownTime);
  void Initialise(TimeSpan timespan);                      // shows a duration that does not count down
  void InitialiseWithDebugOffset(DateTime countdownTime);  // for times that a developer can shorten with a cheat
  void SetCheatSkipAdjustment(TimeSpan adjustment) { cheatAdjustment = adjustment; }
  void OnCheatTimeChanged(TimeSpan difference);
  // By default, the countdown is bright in its last hour, but `state` and `expiringGO` show nothing.
  void SetShowExpiringAnimationTime(DateTime from) {
    showExpiringAnimTime = from;
    ShowState();
  }
  void HideExpiringAnimationTime() { showExpiringAnimTime = kNever; }
  void SetTimeText(TimeSpan timespan);  // for screens that count the time themselves
  State CurrentState() const { return shownState; }

  // Returns a text such as "2 d 4 h". The last two parameters define below how many hours it shows minutes, and below
  // how many minutes it shows seconds. 0: the default.
  static SwayLangTranslator& GenerateTextForTimeSpan(TimeSpan timespan);
  static SwayLangTranslator& GenerateTextForTimeSpan(
      TimeState timeState, TimeSpan timespan, int showMinutesBelowHours, int showSecondsBelowMinutes);

  void OnCreated() override;
  void OnUpdate() override;

 private:
  void Begin(TimeState kind);
  void SetState(State value);
  void ShowState();
  void Say(const std::string& text);
  void Tick(int secondsLeft);

  static constexpr DateTime kNever = DateTime::FromTicks(std::numeric_limits<std::int64_t>::max());

  Inject<logic::IVexorTime> time{optional};
  Inject<logic::UserDebugData> debugData{optional};
  Inject<NoxAudio> audio{optional};
  Inject<noxaudio::AudioConfig> audioConfig{optional};

  Ref<SwayText> timeText;  // null: uses the Face on the same object
  int overrideShowMinutesWhenHoursLessThanThis = 0, overrideShowSecondsWhenMinutesLessThanThis = 0;
  std::vector<TimeElementAudioTick> audioSecondsTick;
  std::vector<Ref<BaseTimeElementExtension>> extensions;
  Ref<SceneObject> expiringGO;
  Ref<TimeElementState> state;

  TimeState timeState = TimeState::Invalid;
  State shownState = State::Counting;
  DateTime countdownTime;
  std::optional<TimeSpan> lastDrawn, cheatAdjustment;
  std::optional<DateTime> showExpiringAnimTime;
  int audioTickLastSeconds = -1;

 public:
  using Authored =
      Fields<Component, &TimeElement::PastTimeStringLoc, &TimeElement::timeText, &TimeElement::audioSecondsTick,
             &TimeElement::overrideShowMinutesWhenHoursLessThanThis, &TimeElement::extensions,
             &TimeElement::overrideShowSecondsWhenMinutesLessThanThis, &TimeElement::expiringGO, &TimeElement::state>;
};

}  // namespace lumaro
