#pragma once
#include "engine/ui/Image.h"

namespace lumaro {

// Shows a value as a row of segments. The last segment that is not empty shows one of several sprites for its own
// value.
class ImageFillBar final : public Component {
 public:
  void SetFillAmount(float share);  // 0 to 1
  void OnStarted() override { SetFillAmount(fillAmount); }

 private:
  std::vector<Ref<Image>> fillImages;
  std::vector<Ref<Sprite>> fillSource;
  float fillAmount = 0;

 public:
  using Authored = Fields<Component, &ImageFillBar::fillImages, &ImageFillBar::fillSource, &ImageFillBar::fillAmount>;
};

}  // namespace lumaro
