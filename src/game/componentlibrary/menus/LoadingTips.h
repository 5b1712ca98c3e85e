#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class SwayText;

// Shows a random tip of the loading screens each time it appears, on any screen.
class LoadingTips final : public Component {
 public:
  void OnEnabled() override;

 private:
  Ref<SwayText> LoadingTip;

 public:
  using Authored = Fields<Component, &LoadingTips::LoadingTip>;
};

}  // namespace lumaro
