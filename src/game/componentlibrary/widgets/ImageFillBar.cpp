#include "game/componentlibrary/widgets/ImageFillBar.h"

namespace lumaro {

void ImageFillBar::SetFillAmount(float share) {
  fillAmount = share > 0 ? std::min(share, 1.0f) : 0;
  const int steps = static_cast<int>(fillSource.size());
  int left = static_cast<int>(fillAmount * static_cast<float>(steps * std::ssize(fillImages)));
  for (const Ref<Image>& segment : fillImages) {
    if (left > 0) segment->SetPicture(fillSource[std::min(left, steps) - 1]);
    segment->SetTint({1, 1, 1, left > 0 ? 1.0f : 0.0f});
    left -= steps;
  }
}

}  // namespace lumaro
