#include "engine/tween/TweenState.h"

#include "engine/tween/TweenRunner.h"

namespace engine {

namespace {
// If more loops than this pass within one frame, the tween jumps over the first ones.
constexpr int kLoopsAFrame = 1000;

[[noreturn]] void ThrowHasNone(const char* what) {
  throw InvalidOperationError(Concat("This tween has no ", what, " of that kind"));
}
}  // namespace

void TweenState::SetEase(EaseKind) { ThrowHasNone("ease"); }
void TweenState::SetCurve(const AnimationCurve&) { ThrowHasNone("ease"); }
void TweenState::SetFrom(float) { ThrowHasNone("value"); }
void TweenState::SetFrom(Vec3) { ThrowHasNone("value"); }
void TweenState::SetFrom(Color) { ThrowHasNone("value"); }
void TweenState::SetRelative() { ThrowHasNone("value"); }

void TweenState::Play(bool towardsStart) {
  if (!alive) return;
  backwards = towardsStart;
  playing = towardsStart || !IsComplete();
  if (playing) TweenRunner::Current().Add(*this);
}

void TweenState::Restart(bool includeDelay) {
  if (!alive) return;
  MoveTo(0, Pass::Jump);
  waited = includeDelay ? 0 : delay;
  Play(/*towardsStart=*/false);
}

void TweenState::Rewind(bool includeDelay) {
  if (!alive) return;
  const bool away = started && (playing || Position() > 0);
  playing = false;
  if (!MoveTo(0, Pass::Jump)) return;
  waited = includeDelay ? 0 : delay;
  if (away) onRewind.Dispatch();
}

void TweenState::Complete(bool withCallbacks) {
  if (!alive || Endless()) return;
  backwards = false;
  if (!MoveTo(Length(), withCallbacks ? Pass::Play : Pass::Jump)) return;
  playing = false;
  if (withCallbacks) onComplete.Dispatch();
  if (!playing && !keepWhenDone) Kill();
}

void TweenState::Update(float seconds) {
  if (TargetGone()) return Kill();
  double step = seconds * timeScale;
  if (!backwards && waited < delay) {
    waited += static_cast<float>(step);
    if (waited < delay) return;
    step = waited - delay;
    waited = delay;
  }
  TellStart();
  if (!playing || !MoveTo(Position() + (backwards ? -step : step), Pass::Play) || !playing) return;
  if (backwards ? Position() > 0 : !IsComplete()) return;
  playing = false;
  (backwards ? onRewind : onComplete).Dispatch();
  if (!playing && !backwards && !keepWhenDone) Kill();
}

void TweenState::TellStart() {
  if (toldStart) return;
  toldStart = true;
  onStart.Dispatch();
}

void TweenState::Follow(double seconds, Pass pass) {
  const bool wasComplete = IsComplete(), wasAtStart = Position() <= 0;
  if (pass == Pass::Play) TellStart();
  started = true;
  if (!MoveTo(seconds, pass) || pass == Pass::Jump) return;
  if (IsComplete() && !wasComplete) onComplete.Dispatch();
  if (Position() <= 0 && !wasAtStart) onRewind.Dispatch();
}

bool TweenState::ShowMoment(double inLoop, Pass pass, int move) {
  const double from = shown;
  local = inLoop;
  shown = loopType == LoopType::Yoyo && loop % 2 ? Cycle() - inLoop : inLoop;
  Show(from, shown, pass);
  return !Interrupted(move);
}

bool TweenState::MoveTo(double seconds, Pass pass) {
  if (!started && pass == Pass::Jump && seconds <= 0) return true;  // it has not started, so there is nothing to reset
  started = true;
  if (seconds <= 0) toldStart = false;
  const int move = ++moves;
  const double cycle = Cycle(), end = Length(), here = Position();
  const double wanted = seconds > 0 ? std::min(seconds, end) : 0;  // NaN counts as 0
  if (cycle <= 0) return ShowMoment(0, pass, move);

  int wantedLoop = static_cast<int>(std::min(wanted / cycle, 2e9));
  if (loops > 0) wantedLoop = std::min(wantedLoop, loops - 1);
  double wantedLocal = wanted >= end ? cycle : std::clamp(wanted - wantedLoop * cycle, 0.0, cycle);
  // If the tween moves forwards to this point, show the end of the loop, not the start of the next one.
  if (wantedLocal == 0 && wantedLoop > 0 && wanted >= here) {
    --wantedLoop;
    wantedLocal = cycle;
  }
  const int near = pass == Pass::Jump && loops < 0 ? 0 : kLoopsAFrame;
  loop = std::clamp(loop, wantedLoop - std::min(near, wantedLoop), wantedLoop + near);

  while (loop != wantedLoop) {
    const bool ahead = loop < wantedLoop;
    if (!ShowMoment(ahead ? cycle : 0, pass, move)) return false;
    loop += ahead ? 1 : -1;
    // The next loop starts at its own start, wherever this one ended. In a yoyo, both are the same point.
    if (!ShowMoment(ahead ? 0 : cycle, Pass::Jump, move)) return false;
  }
  return ShowMoment(wantedLocal, pass, move);
}

}  // namespace engine
