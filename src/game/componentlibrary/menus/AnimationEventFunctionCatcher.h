#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

// Receives the events of an animation clip, and forwards events that have a text.
class AnimationEventFunctionCatcher final : public Component {
 public:
  void OnAnimationFunction() {}
  void OnAnimationFunctionWithStr(const std::string& value) {
    if (Callback) Callback(value);
  }

  lumaro::Callback<const std::string&> Callback;

  using Authored = Fields<Component, &AnimationEventFunctionCatcher::OnAnimationFunction,
                          &AnimationEventFunctionCatcher::OnAnimationFunctionWithStr>;
};

}  // namespace lumaro
