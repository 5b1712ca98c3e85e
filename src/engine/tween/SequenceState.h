#pragma once
#include "engine/tween/Sequence.h"
#include "engine/tween/TweenState.h"

namespace engine {

// The tweens and callbacks of a sequence, sorted by their start. Items with the same start keep the order in which they
// were added.
class SequenceState final : public TweenState {
 public:
  void Insert(double at, const Ref<TweenState>& tween);
  void InsertCallback(double at, core::Callback<> call, CallbackKind kind);
  void ExtendTo(double seconds) { end = std::max(end, std::min(seconds, kEndless)); }

 private:
  struct Item {
    double at;
    Ref<TweenState> tween;  // null for a callback
    core::Callback<> call;
    CallbackKind kind = CallbackKind::State;
    bool reached = false;
  };
  double Cycle() const override { return end; }
  void Show(double from, double to, Pass pass) override;
  void Show(Item& item, double from, double to, Pass pass);
  void Put(Item item);

  std::vector<std::unique_ptr<Item>> items;  // pointers, so that items do not move when a callback adds more
  double end = 0;
};

}  // namespace engine
