#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The rim of a text field shines while somebody types in it.
class TypingLook final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Show(const std::string& text);

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
