#pragma once
#include "engine/render/Screen.h"
#include "engine/scene/Component.h"
#include "engine/scene/RectTransform.h"

namespace lumaro {

// Distances from the four edges, in canvas units.
struct EdgeOffset {
  int left = 0, right = 0, top = 0, bottom = 0;
  bool operator==(const EdgeOffset&) const = default;
};

// How the canvas fits the device's screen.
struct QVUIScreenConfig {
  std::vector<ScreenOrientation> ScreenOrientations;
  EdgeOffset Offset;  // the space that notches and round corners need
  float ScalerMatchWidthOrHeight() const { return match; }
  void SetScalerMatchWidthOrHeight(float share) { match = std::clamp(share, 0.0f, 1.0f); }

 private:
  float match = 0;  // 0: the canvas follows the screen's width; 1: its height
};

// Called when the shape of the screen has changed.
class IUIScreenConfigComponent {
 public:
  virtual ~IUIScreenConfigComponent() = default;
  virtual void ApplyScreenConfig(const QVUIScreenConfig& config) = 0;
};

class QVUIOrderable {
 public:
  virtual ~QVUIOrderable() = default;
  virtual int UISortOrder() const = 0;
};

// Sets the position of a layer among its siblings. A layer with a higher order is drawn above the others.
class QVUIOrdering final : public Component, public QVUIOrderable {
 public:
  int UISortOrder() const override { return uiSortOrdering; }
  void SetUISortOrder(int order) { uiSortOrdering = order; }
  static void ApplyOrdering(Transform& parent);

 private:
  int uiSortOrdering = 0;

 public:
  using Authored = Fields<Component, &QVUIOrdering::uiSortOrdering>;
};

// Keeps a layer away from notches and round corners.
class QVUISafeRegionConstrain final : public Component {
 public:
  void ApplyOffset(const EdgeOffset& offset);
  const EdgeOffset& CurrentOffset() const { return currentOffset; }
  using Authored = Fields<Component>;

 private:
  EdgeOffset currentOffset;
};

namespace QVUIExtensions {
void StretchToParent(RectTransform& rect, Vec2 offsetMin, Vec2 offsetMax);
inline void StretchToParent(RectTransform& rect, Vec2 padding = {}) {
  StretchToParent(rect, padding, Vec2{} - padding);
}
void StretchToParent(RectTransform& rect, const EdgeOffset& padding);
// Makes `back` the sibling that is drawn directly before `front`.
void PlaceBehind(Transform& back, const Transform& front);
}  // namespace QVUIExtensions

}  // namespace lumaro
