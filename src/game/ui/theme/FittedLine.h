#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Keeps a long title readable in a narrow row: the text becomes smaller, and then wraps into two lines.
class FittedLine final : public Component {
 public:
  void OnLateUpdate() override;

 private:
  std::string fittedText;
  float fittedWidth = 0;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
