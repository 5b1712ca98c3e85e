#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The title of the song on the home screen. It is large if it fits into one line. All longer titles have the same,
// smaller size and take two lines.
class FittedTitle final : public Component {
 public:
  void OnLateUpdate() override;

 private:
  std::string fittedText;
  float fittedWidth = 0;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
