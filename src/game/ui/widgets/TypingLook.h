#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Highlights the edge of a text field while the player types.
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
