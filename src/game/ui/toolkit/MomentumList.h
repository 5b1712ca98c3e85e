#pragma once
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"

// A trial of a list whose gaps open below the finger. The game does not use it.
namespace lumaro {

struct DragUpdate {
  float DragStart = 0;  // y in the content, where the drag began
  float DragDelta = 0;  // pixels up since the last one
};

// Tells of each step of a drag.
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

// Fills the list with copies of an item and of a gap, in turns.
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
