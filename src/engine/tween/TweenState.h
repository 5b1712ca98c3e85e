#pragma once
#include "engine/tween/Tween.h"

namespace engine {

// Play: time has passed, and all callbacks in between are called. Jump: the position was set, so sounds and events are
// left out.
enum class Pass { Play, Jump };

// The state of a Tween: its settings and its position in time. A subclass sets the values for a given moment of a loop.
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
  int outerLoops = 0;  // completed loops of a surrounding sequence with LoopType::Incremental
  Signal<> onStart, onComplete, onRewind;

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
  // Called by the surrounding sequence. Moves to a position and calls this tween's listeners.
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

  // These functions set the values of a single tween. For a sequence they throw.
  virtual void SetEase(EaseKind ease);
  virtual void SetCurve(const AnimationCurve& curve);
  virtual void SetFrom(float value);
  virtual void SetFrom(Vec3 value);
  virtual void SetFrom(Color value);
  virtual void SetRelative();

 protected:
  virtual double Cycle() const = 0;                          // the length of one loop
  virtual void Show(double from, double to, Pass pass) = 0;  // `from` and `to` are times within one loop
  virtual bool TargetGone() const { return targeted && !target; }
  // True if a callback has moved or ended this tween. The caller must then stop.
  bool Interrupted(int move) const { return moves != move || !alive; }
  int CurrentMove() const { return moves; }

 private:
  friend class Tween;
  friend class TweenRunner;
  void TellStart();
  bool MoveTo(double seconds, Pass pass);  // returns false if it was interrupted
  bool ShowMoment(double inLoop, Pass pass, int move);

  int loop = 0, moves = 0;
  double local = 0;  // the time within the current loop; at a border, the end of the loop
  double shown = 0;  // the same, but mirrored if the loop runs backwards
  float waited = 0;  // the part of the delay that has passed
  bool playing = false, backwards = false, alive = true;
  bool started = false;    // a value was set at least once
  bool toldStart = false;  // onStart was called since it last left its start
  bool targeted = false;   // the tween ends with its target
  bool listed = false;     // it is in the list of TweenRunner
};

}  // namespace engine
