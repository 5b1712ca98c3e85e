#pragma once
#include "engine/tween/Tween.h"

namespace engine {

// Played: time has gone on, everything on the way happens. Jumped: the position was set, so sounds and events are left
// out.
enum class Pass { Play, Jump };

// What stands behind a Tween: its settings, its place in time, and the rules by which it moves there.
// A subclass shows what one loop looks like at a given moment.
class TweenState : public Object {
 public:
  static constexpr double kEndless = 1e30;  // seconds

  float delay = 0, timeScale = 1;
  int loops = 1;  // -1: endless
  LoopType loopType = LoopType::Restart;
  UpdatePhase phase = UpdatePhase::Normal;
  bool unscaled = false, keepWhenDone = false;
  Weak<Object> target;
  std::string id;
  int outerLoops = 0;  // done by a sequence around it that adds up
  Signal<> onStart, onUpdate, onComplete, onRewind;

  void Play(bool towardsStart);
  void Pause() { playing = false; }
  void Restart(bool includeDelay);
  void Rewind(bool includeDelay);
  void GoTo(double seconds) { MoveTo(seconds, Pass::Jump); }
  void Complete(bool withCallbacks);
  void Kill() {
    playing = false;
    alive = false;
  }
  void Update(float seconds);
  // For the sequence around it: goes there and tells its own listeners.
  void Follow(double seconds, Pass pass);

  double Position() const { return loop * Cycle() + local; }
  double Length() const { return loops < 0 ? kEndless : std::min(kEndless, Cycle() * loops); }
  bool Endless() const { return Length() >= kEndless; }
  int LoopsDone() const { return Cycle() > 0 && local >= Cycle() ? loop + 1 : loop; }
  int CurrentLoop() const { return loop; }
  bool IsAlive() const { return alive; }
  bool IsPlaying() const { return playing; }
  bool IsBackwards() const { return backwards; }
  bool IsComplete() const { return started && !Endless() && Position() >= Length(); }
  bool HasArrived() const { return !playing && (backwards ? Position() <= 0 : IsComplete()); }

  // Values of single tweens; sequences have none to set.
  virtual void SetEase(EaseKind ease);
  virtual void SetCurve(const AnimationCurve& curve);
  virtual void SetFrom(float value);
  virtual void SetFrom(Vec3 value);
  virtual void SetFrom(Color value);
  virtual void SetRelative();

 protected:
  virtual double Cycle() const = 0;                          // length of one loop
  virtual void Show(double from, double to, Pass pass) = 0;  // moments of one loop
  virtual bool TargetGone() const { return targeted && !target; }
  // A callback has moved or ended this very tween: whoever called it stops where he is.
  bool Interrupted(int move) const { return moves != move || !alive; }
  int CurrentMove() const { return moves; }

 private:
  friend class Tween;
  friend class TweenRunner;
  void TellStart();
  bool MoveTo(double seconds, Pass pass);  // false when interrupted
  bool ShowMoment(double inLoop, Pass pass, int move);

  int loop = 0, moves = 0;
  double local = 0;  // in the current loop; its end rather than the start of the next
  double shown = 0;  // the same, mirrored where the loop runs back
  float waited = 0;  // of the delay
  bool playing = false, backwards = false, alive = true;
  bool started = false;    // has been shown at least once
  bool toldStart = false;  // since it last left its start
  bool targeted = false;   // ends with its target
  bool listed = false;     // among the runner's running tweens
};

}  // namespace engine
