#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

// Limits the width of a screen's content in wide windows. The content is centred and as wide as on a phone.
class PageFrame final : public Component {
 public:
  using Needs = RectTransform;
  void OnEnabled() override { Fit(); }
  void OnRectChanged() override { Fit(); }
  static float WidthIn(Vec2 room);  // the width of a page without margins

 private:
  void Fit();
  float margin = 0;  // units on each side

 public:
  using Authored = Fields<Component, &PageFrame::margin>;
};

}  // namespace lumaro
