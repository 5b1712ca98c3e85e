#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Makes a list as high as its rows, so that the dialog around it has no empty part. The list's LayoutElement has the
// greatest height. Longer lists scroll.
class HeightOfRows final : public Component {
 public:
  void OnCreated() override;
  void OnLateUpdate() override;

 private:
  float greatestHeight = 0;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
