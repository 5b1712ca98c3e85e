#pragma once
#include "engine/ui/Image.h"

namespace lumaro {

// A value as a row of segments. The one that is being filled shows one of several sprites, the last of which is a full
// one.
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
