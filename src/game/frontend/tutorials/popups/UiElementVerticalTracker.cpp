#include "game/frontend/tutorials/popups/UiElementVerticalTracker.h"

namespace lumaro {

static constexpr float kMargin = 24;  // between the bubble and the side of the screen, in canvas units

void UiElementVerticalTracker::StartTracking(RectTransform& newTarget, Vec2 offset, float widthOverride) {
  target = &newTarget;
  Offset = offset;
  if (widthOverride > 0) contentRect->SetSizeDelta({widthOverride, contentRect->SizeDelta().y});
}

void UiElementVerticalTracker::OnLateUpdate() {
  const auto* sheet = contentRect && target ? As<RectTransform>(contentRect->Parent()) : nullptr;
  if (!sheet) return;
  const Rect whole = sheet->Rect();
  const Vec2 middle{whole.x + whole.width / 2, whole.y + whole.height / 2};
  const std::array<Vec3, 4> corners = target->WorldCorners();
  const Vec2 low = sheet->InverseTransformPoint(corners[0]).xy() - middle + Offset;
  const Vec2 high = sheet->InverseTransformPoint(corners[2]).xy() - middle + Offset;
  const Vec2 centre = (low + high) * 0.5f;

  using enum config::FtueBubbleArrowDirection;
  const bool pointsDown = ArrowDirection == Down || (ArrowDirection == Auto && centre.y < pointDownIfYBelow);
  const float side = std::clamp(centre.x / (whole.width / 2), -1.0f, 1.0f);
  const float pivot = (side + 1) / 2, width = contentRect->Rect().width, edge = whole.width / 2 - kMargin;
  const float notTooFarRight = std::min(centre.x + side * edgeSize, edge - (1 - pivot) * width);
  const float x = std::max(notTooFarRight, pivot * width - edge);
  contentRect->SetPivot({pivot, pointsDown ? 0.0f : 1.0f});
  contentRect->SetAnchoredPosition({x, pointsDown ? high.y : low.y});
  arrow->SetLocalPosition({centre.x - x, 0, 0});
  if (flipArrow) arrow->SetLocalRotation(Quat::Euler({0, 0, pointsDown ? 180.0f : 0.0f}));
  if (!continuousTracking) SetEnabled(false);
}

}  // namespace lumaro
