#pragma once
#include "engine/tween/Along.h"
#include "engine/tween/TweenState.h"

namespace engine {

// Computes the progress of a single tween, from its ease or a curve.
class EasedTween : public TweenState {
 public:
  void SetEase(EaseKind kind) override {
    ease = kind;
    curve.reset();
  }
  void SetCurve(const AnimationCurve& drawn) override { curve = std::make_unique<AnimationCurve>(drawn); }

 protected:
  float Eased(float time, float length) const {
    if (!curve) return Evaluate(ease, time, length);
    return curve->Evaluate(length > 0 ? time / length : 1);
  }
  // For incremental loops: how many times the whole change has been added.
  int WaysDone() const { return outerLoops + (loopType == LoopType::Incremental ? CurrentLoop() : 0); }

 private:
  EaseKind ease = EaseKind::OutQuad;
  std::unique_ptr<AnimationCurve> curve;
};

inline Color operator+(Color a, Color b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }

// Changes one value, from its value at the start of the tween.
template <class T>
class ValueTween : public EasedTween {
 public:
  ValueTween(Func<T> get, core::Callback<T> set, T to, float seconds)
      : get(std::move(get)), set(std::move(set)), to(to), seconds(std::max(0.0f, seconds)) {}

  void SetFrom(float value) override { SetStart(value); }
  void SetFrom(Vec3 value) override { SetStart(value); }
  void SetFrom(Color value) override { SetStart(value); }
  void SetRelative() override { relative = true; }

 protected:
  double Cycle() const override { return seconds; }
  void Show(double, double moment, Pass) override {
    if (!from) from = get();
    if (!begun) {
      begun = true;
      if (relative) to = *from + to;
      to = Destination(*from, to);
    }
    set(Along(*from, to, Eased(static_cast<float>(moment), seconds) + WaysDone()));
  }
  bool TargetGone() const override { return TweenState::TargetGone() || !set.CanBeCalled(); }
  virtual T Destination(T start, T wanted) const { return wanted; }

 private:
  template <class V> void SetStart(V value) {
    if constexpr (std::is_arithmetic_v<T> == std::is_arithmetic_v<V> && std::is_convertible_v<V, T>)
      from = static_cast<T>(value);
    else TweenState::SetFrom(value);
  }

  Func<T> get;
  core::Callback<T> set;
  std::optional<T> from;
  T to;
  float seconds;
  bool relative = false, begun = false;
};

// Rotates about three axes, in degrees, each the shorter way.
class TurnTween final : public ValueTween<Vec3> {
  using ValueTween::ValueTween;
  Vec3 Destination(Vec3 start, Vec3 wanted) const override {
    auto near = [](float a, float b) { return a + std::remainder(b - a, 360.0f); };
    return {near(start.x, wanted.x), near(start.y, wanted.y), near(start.z, wanted.z)};
  }
};

// Moves a value through several points, each with its own duration. The ease applies to each part of the way.
class PathTween final : public EasedTween {
 public:
  PathTween(Func<Vec3> get, core::Callback<Vec3> set, std::vector<Vec3> points, std::vector<float> seconds);
  void SetFrom(Vec3 value) override { from = value; }
  void SetRelative() override { relative = true; }

 private:
  double Cycle() const override { return length; }
  void Show(double, double moment, Pass) override;
  bool TargetGone() const override { return TweenState::TargetGone() || !set.CanBeCalled(); }

  Func<Vec3> get;
  core::Callback<Vec3> set;
  std::vector<Vec3> points;
  std::vector<float> seconds;
  std::optional<Vec3> from;
  double length = 0;
  bool relative = false;
};

}  // namespace engine
