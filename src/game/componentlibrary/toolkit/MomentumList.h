#pragma once
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"

// An experiment: a list whose gaps get larger near the finger.
namespace lumaro {

struct DragUpdate {
  float DragStart = 0;  // the y position in the content where the drag started
  float DragDelta = 0;  // the upward movement since the last event, in pixels
};

// Fires OnDragUpdate for each event of a drag.
class MomentumListScrollRect final : public ScrollView {
 public:
  Signal<DragUpdate> OnDragUpdate;

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  using Authored = Fields<ScrollView>;

 private:
  float dragStartPosition = 0;
};

class MomentumListItemElement final : public Component {
 public:
  using Authored = Fields<Component>;
};

class MomentumListGapElement final : public Component {
 public:
  float Height() const { return layoutElement->preferredHeight; }
  void SetHeight(float height) { layoutElement->preferredHeight = height; }

 private:
  Ref<LayoutElement> layoutElement;

 public:
  using Authored = Fields<Component, &MomentumListGapElement::layoutElement>;
};

// Fills the list with copies of an item and a gap in turn.
class MomentumListElement final : public Component {
 public:
  static constexpr int NumTestElements = 50;

  void HandleScrollBegin(DragUpdate dragData);
  const std::vector<Ref<MomentumListGapElement>>& Gaps() const { return gaps; }
  void OnCreated() override;

 private:
  Ref<MomentumListItemElement> elementPrefab;
  Ref<MomentumListGapElement> gapPrefab;
  Ref<MomentumListScrollRect> scrollRect;
  std::vector<Ref<MomentumListItemElement>> elements;
  std::vector<Ref<MomentumListGapElement>> gaps;

 public:
  using Authored = Fields<Component, &MomentumListElement::elementPrefab, &MomentumListElement::gapPrefab,
                          &MomentumListElement::scrollRect>;
};

}  // namespace lumaro
