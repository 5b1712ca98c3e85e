#include "game/robot/careless/AutomaticPlayer.h"

#include <cstdio>

#include "core/tasks/OnWorker.h"
#include "core/text/StringUtils.h"
#include "core/time/StoppedSystemClock.h"
#include "engine/app/Application.h"
#include "engine/app/EngineClock.h"
#include "engine/loop/FrameLoop.h"
#include "game/robot/Finger.h"
#include "game/robot/careless/Surroundings.h"

namespace lumaro {

static constexpr std::size_t kStepsReported = 25;

// The real time that the engine sees. It is not a Static, because it must not go back when the game starts again.
static double secondsWalked = 0;

AutomaticPlayer::AutomaticPlayer(bool playsOnline) : isOnline(playsOnline) {
  // Rounded to a whole minute, so that the time that the start took does not matter.
  now = DateTime::FromUnixMilliseconds(SystemClock::Read().UnixMilliseconds() / 60'000 * 60'000);
  SetSystemClock(now);
}

void AutomaticPlayer::Press(Vec2 place) {
  Finger::Touch(TouchPhase::Began, place);
  Wait(kFrameSeconds);
  Finger::Touch(TouchPhase::Ended, place);
  Wait(kFrameSeconds);
}

void AutomaticPlayer::Drag(Vec2 from, Vec2 way, float secondsHeld) {
  Finger::Touch(TouchPhase::Began, from);
  for (const float share : {0.25f, 0.5f, 0.75f, 1.0f}) {
    Wait(kFrameSeconds);
    Finger::Touch(TouchPhase::Moved, from + way * share);
  }
  Wait(secondsHeld);
  Finger::Touch(TouchPhase::Ended, from + way);
}

void AutomaticPlayer::PressKey(Key key) {
  Keyboard::Tell(key, /*down=*/true);
  Wait(kFrameSeconds);
  Keyboard::Tell(key, /*down=*/false);
  Wait(kFrameSeconds);
}

void AutomaticPlayer::PressBack() {
  Note("presses back");
  PressKey(Key::Back);
}

void AutomaticPlayer::Wait(float seconds) {
  for (; seconds > 0 && !Application::IsQuitting(); seconds -= kFrameSeconds) {
    Skip(kFrameSeconds);
    watch.CheckFrame(kFrameSeconds);
  }
}

void AutomaticPlayer::Skip(float seconds) {
  now += TimeSpan::FromSeconds(seconds);
  SetSystemClock(now);
  secondsWalked += seconds;
  EngineClock::Current().secondsSinceStartup = [] { return secondsWalked; };
  longFrames.Run([] { FrameLoop::Tick(kFrameSeconds); }, lastSteps.empty() ? "" : lastSteps.back());
  OnFrame();
  WaitForIdleWorkers();
}

// With a server the clock must also run within a frame. Otherwise waiting for the server would never time out.
void AutomaticPlayer::SetSystemClock(DateTime moment) const {
  if (isOnline) SystemClock::SetNow(moment);
  else StopSystemClockAt(moment);
}

void AutomaticPlayer::Note(const std::string& step) {
  Logger::InfoCh("Walk", "Step", stepsDone, step);
  lastSteps.push_back(Concat("  ", stepsDone, " ", step));
  if (lastSteps.size() > kStepsReported) lastSteps.pop_front();
}

void AutomaticPlayer::Print(const std::string& text) {
  for (const std::string& line : SplitBy('\n', text)) std::fprintf(stderr, "walk %s\n", line.c_str());
}

void AutomaticPlayer::PrintFault(const std::string& player, const std::string& fault) const {
  Print(Concat(player, " failed at step ", stepsDone, ": ", fault));
  Print(Concat("open: ", CommaSeparated(Surroundings::Screens())));
  for (const std::string& step : lastSteps) Print(step);
}

void AutomaticPlayer::PrintSummary() const {
  for (const std::string& screen : Surroundings::AllScreenClasses()) Print("screen " + screen);
  for (const std::string& line : longFrames.Report()) Print(line);
}

}  // namespace lumaro
