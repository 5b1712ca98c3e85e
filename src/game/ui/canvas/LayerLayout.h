#pragma once
#include "engine/app/Screen.h"
#include "engine/scene/Component.h"
#include "engine/scene/RectTransform.h"

namespace lumaro {

// So many canvas units from each edge.
struct EdgeOffset {
  int left = 0, right = 0, top = 0, bottom = 0;
  bool operator==(const EdgeOffset&) const = default;
};

// How the canvas fits the device at this moment.
struct QVUIScreenConfig {
  std::vector<ScreenOrientation> ScreenOrientations;
  EdgeOffset Offset;  // what notches and round corners take
  float ScalerMatchWidthOrHeight() const { return match; }
  void SetScalerMatchWidthOrHeight(float share) { match = std::clamp(share, 0.0f, 1.0f); }

 private:
  float match = 0;  // 0 follows the width, 1 the height
};

// Told whenever the screen has another shape.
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

// The place of a layer among its siblings: a higher one is drawn above.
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

// Keeps a layer free of notches and round corners.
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
void PlaceBehind(Transform& back, const Transform& front);  // as the sibling that is drawn just before it
}  // namespace QVUIExtensions

}  // namespace lumaro
