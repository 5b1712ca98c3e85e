#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Colours a countdown: normal, bright in the last hour, and pale after its end. Other code sets the state and the text.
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
