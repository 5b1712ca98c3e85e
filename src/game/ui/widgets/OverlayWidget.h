#pragma once
#include "engine/scene/RectTransform.h"
#include "engine/ui/PointerEvents.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

enum class OverlayWidgetLook { On, Dragging };
class OverlayWidgetState final : public TypedFlowMultiToggle<OverlayWidgetLook> {};

// A small button above all screens. A tap switches it. The player can drag it anywhere. It closes when it is dropped on
// its close area.
class OverlayWidget final
    : public Component,
      public IPointerDown,
      public IPointerClick,
      public IBeginDrag,
      public IDrag,
      public IEndDrag {
 public:
  using Needs = RectTransform;
  static constexpr double TapThreshold = 0.3;  // seconds
  void SetCloseCallback(Callback<> callback) { onCloseCallback = std::move(callback); }
  void HideVisuals(bool hide);
  void ToggleState() { HideVisuals(on); }

  void OnStarted() override { HideVisuals(!on); }
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerClick(PointerEvent&) override {
    if (IsTap()) ToggleState();
  }
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

 private:
  bool IsTap() const;
  RectTransform& Area() const { return *As<RectTransform>(Placement()); }
  Ref<OverlayWidgetState> widgetState;
  Ref<RectTransform> closeAreaRect;  // a sibling with the same anchors
  bool on = true;
  double tapStartTime = 0;
  Vec2 placeAtTouch;
  Callback<> onCloseCallback;

 public:
  using Authored = Fields<Component, &OverlayWidget::widgetState, &OverlayWidget::closeAreaRect>;
};

}  // namespace lumaro
