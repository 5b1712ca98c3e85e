#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

// Keeps a screen's content no wider than a phone would show it, in the middle of a wide window.
class PageFrame final : public Component {
 public:
  using Needs = RectTransform;
  void OnEnabled() override { Fit(); }
  void OnRectChanged() override { Fit(); }

 private:
  void Fit();
  float margin = 0;  // units on both sides

 public:
  using Authored = Fields<Component, &PageFrame::margin>;
};

}  // namespace lumaro
