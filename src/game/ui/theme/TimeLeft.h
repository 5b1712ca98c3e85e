#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// How pressing a countdown is: calm, lit in its last hour, faint when it has ended. Whoever counts also writes the
// text.
class TimeLeft final : public Component {
 public:
  enum class State { Calm, LastHour, Ended };
  void SetState(State state);
  void OnAuthored() override { Apply(); }

 private:
  void Apply();
  State state = State::Calm;

 public:
  using Authored = Fields<Component, &TimeLeft::state>;
};

}  // namespace lumaro
