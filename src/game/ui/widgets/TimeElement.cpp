#include "game/ui/widgets/TimeElement.h"

#include "game/audio/NoxAudio.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/AutoUiScreenCanvasLink.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/TimeElementState.h"
#include "game/ui/widgets/TimeLeft.h"
#include "logic/platform/VexorTime.h"
#include "logic/utilities/UserDebugData.h"

namespace lumaro {

// ---- Text

// Returns a text such as "2 weeks" or "1 month" for suitable times, if there is one.
static SwayLangTranslator* WeeksOrMonth(TimeSpan span) {
  if (span.Hours() != 0 || span.Minutes() > 30) return nullptr;
  const int days = span.Days();
  auto phrase = [](const char* id, const char* unit, int count) {
    return Lang::HasTran(id) ? &SwayLang::GetTranslator(id).Bind(unit, count) : nullptr;
  };
  if (days == 7 && Lang::HasTran("time-week")) return phrase("time-week", "week", 1);
  if (days == 7 || days == 14 || days == 21) return phrase("time-weeks", "week", days / 7);
  return days == 30 ? phrase("time-month", "month", 1) : nullptr;
}

SwayLangTranslator& TimeElement::GenerateTextForTimeSpan(TimeSpan timespan) {
  return GenerateTextForTimeSpan(TimeState::Timespan, timespan, 0, 0);
}

SwayLangTranslator& TimeElement::GenerateTextForTimeSpan(
    TimeState timeState, TimeSpan span, int showMinutesBelowHours, int showSecondsBelowMinutes) {
  if (span <= TimeSpan()) return SwayLang::GetTranslator("time-element-invalid");
  if (SwayLangTranslator* phrase = WeeksOrMonth(span)) return *phrase;

  const int days = span.Days(), hours = span.Hours();
  int minutes = span.Minutes(), seconds = span.Seconds();
  const bool showMinutes =
      minutes >= 1 && (showMinutesBelowHours != 0 ? hours < showMinutesBelowHours : span.TotalHours() < 2);
  const bool isShort =
      showSecondsBelowMinutes != 0 && timeState != TimeState::Timespan
          ? span.TotalMinutes() < showSecondsBelowMinutes
          : span.TotalMinutes() < 5;
  const bool showSeconds = days == 0 && isShort && (minutes == 0 || (showMinutes && seconds != 0));

  // Rounds up, so that a countdown never shows less time than is left.
  if (hours == 0 && !showSeconds && seconds != 0 && minutes != 59) ++minutes;
  if (span.WholeMilliseconds() % 1000 > 0) seconds = std::min(seconds + 1, 59);

  const std::string id =
      Concat("time-element-", days ? "d" : "", hours ? "h" : "", showMinutes ? "m" : "", showSeconds ? "s" : "");
  return SwayLang::GetTranslator(id)
      .Bind("days", days)
      .Bind("hours", hours)
      .Bind("minutes", showMinutes ? minutes : 0)
      .Bind("seconds", showSeconds ? seconds : 0);
}

// ---- Countdown

void TimeElement::OnCreated() { AutoUiScreenCanvasLink::EnsureAttachedToTarget(*this); }

void TimeElement::Initialise(DateTime end) {
  countdownTime = end;
  Begin(TimeState::CountdownTime);
  OnUpdate();
}

void TimeElement::Initialise(TimeSpan timespan) {
  Begin(TimeState::Timespan);
  SetTimeText(timespan);
}

void TimeElement::InitialiseWithDebugOffset(DateTime end) {
  if (debugData) SetCheatSkipAdjustment(debugData->GetDebugCheatSkipTimespan());
  Initialise(end);
}

void TimeElement::OnCheatTimeChanged(TimeSpan difference) {
  if (cheatAdjustment) *cheatAdjustment += difference;
}

void TimeElement::Begin(TimeState kind) {
  timeState = kind;
  lastDrawn.reset();
  if (expiringGO) expiringGO->SetActive(false);
  SetState(State::Counting);
  ShowState();  // at first, all states are off
}

void TimeElement::OnUpdate() {
  if (timeState != TimeState::CountdownTime || !time) return;
  const DateTime now = time->Now() + cheatAdjustment.value_or(TimeSpan());
  const bool expiring = now >= showExpiringAnimTime.value_or(countdownTime - TimeSpan::FromHours(1));
  if (expiringGO && showExpiringAnimTime) expiringGO->SetActive(expiring);
  SetState(now >= countdownTime ? State::Expired : expiring ? State::ExpiringSoon : State::Counting);
  SetTimeText(countdownTime - now);
}

void TimeElement::SetState(State value) {
  if (std::exchange(shownState, value) == value) return;
  ShowState();
  lastDrawn.reset();  // so that the text changes together with the look
  using Look = TimeLeft::State;
  if (auto* look = GetComponent<TimeLeft>())
    look->SetState(value == State::Expired ? Look::Ended : value == State::ExpiringSoon ? Look::LastHour : Look::Calm);
}

void TimeElement::ShowState() {
  if (!state) return;
  const bool isOnlyBright = shownState == State::ExpiringSoon && !showExpiringAnimTime;
  for (State each : {State::Counting, State::ExpiringSoon, State::Expired})
    state->SetStateActive(each, each == (isOnlyBright ? State::Counting : shownState));
}

void TimeElement::SetTimeText(TimeSpan span) {
  if (lastDrawn && std::abs((*lastDrawn - span).TotalSeconds()) < 1) return;
  lastDrawn = span;
  for (const Ref<BaseTimeElementExtension>& extension : extensions)
    if (extension) extension->UpdateTime(span);
  if (span <= TimeSpan())
    return Say(Lang::Tran(PastTimeStringLoc.empty() ? "time-element-time-passed" : PastTimeStringLoc));
  Say(GenerateTextForTimeSpan(
          timeState, span, overrideShowMinutesWhenHoursLessThanThis, overrideShowSecondsWhenMinutesLessThanThis)
          .ToString());
  Tick(static_cast<int>(span.TotalSeconds()));
}

void TimeElement::Say(const std::string& text) {
  if (timeText) timeText->SetLocalisedText(text);
  else if (auto* face = GetComponent<Face>()) face->SetText(text);
}

void TimeElement::Tick(int secondsLeft) {
  if (std::exchange(audioTickLastSeconds, secondsLeft) == secondsLeft || !audio || !audioConfig) return;
  for (const TimeElementAudioTick& tick : audioSecondsTick)
    if (tick.atSecondsLeft == secondsLeft && tick.audioEventId != 0)
      audio->PostAudioEvent(audioConfig->GetAudioEventById(tick.audioEventId), 0, {}, Owner().get());
}

}  // namespace lumaro
