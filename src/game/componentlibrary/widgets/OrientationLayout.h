#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

// Moves its object when the screen changes between portrait and landscape. If a position is missing, the object does
// not move.
class OrientationLayout final : public Component {
 public:
  using Needs = RectTransform;
  void OnUpdate() override;

 private:
  struct SavedLayout {
    bool saved = false;
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f}, anchoredPosition, sizeDelta;
    Vec3 localScale{1, 1, 1};
    using Authored =
        Fields<void, &SavedLayout::saved, &SavedLayout::anchorMin, &SavedLayout::anchorMax, &SavedLayout::pivot,
               &SavedLayout::anchoredPosition, &SavedLayout::sizeDelta, &SavedLayout::localScale>;
  };
  SavedLayout portrait, landscape;
  std::optional<bool> wasPortrait;

 public:
  using Authored = Fields<Component, &OrientationLayout::portrait, &OrientationLayout::landscape>;
};

}  // namespace lumaro
