#pragma once
#include "engine/tween/Sequence.h"
#include "engine/tween/TweenState.h"

namespace engine {

// Tweens and callbacks on one line of time, kept by their start; what starts together stays in the order of inserting.
class SequenceState final : public TweenState {
 public:
  void Insert(double at, const Ref<TweenState>& tween);
  void InsertCallback(double at, core::Callback<> call, CallbackKind kind);
  void ExtendTo(double seconds) { end = std::max(end, std::min(seconds, kEndless)); }

 private:
  struct Item {
    double at;
    Ref<TweenState> tween;  // or a callback:
    core::Callback<> call;
    CallbackKind kind = CallbackKind::State;
    bool reached = false;
  };
  double Cycle() const override { return end; }
  void Show(double from, double to, Pass pass) override;
  void Show(Item& item, double from, double to, Pass pass);
  void Put(Item item);

  std::vector<std::unique_ptr<Item>> items;  // stay where they are when a callback inserts more
  double end = 0;
};

}  // namespace engine
