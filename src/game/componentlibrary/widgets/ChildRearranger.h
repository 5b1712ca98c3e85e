#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Animates the move of an item to another position in a layout group. The items between the two positions make room.
class ChildRearranger final : public Component {
 public:
  int NumChildren() const { return Placement()->ChildCount() - StartIndex(); }
  int IndexOfChild(const SceneObject& child) const;        // -1 when it is not a child
  void MoveChildAtIndex(int index, int destinationIndex);  // does nothing when the destination does not exist
  Task<> MoveChildAtIndexCoroutine(int index, int destinationIndex, float moveTime);

 private:
  int StartIndex() const { return prefabIsFirstItem ? 1 : 0; }
  bool IsItem(int index) const { return index >= 0 && index < NumChildren(); }
  Transform& Item(int index) const { return *Placement()->Child(StartIndex() + index); }
  Task<> SlideItems(int index, int destinationIndex, float moveTime);
  bool prefabIsFirstItem = false;  // true: the first child is a template and does not count

 public:
  using Authored = Fields<Component, &ChildRearranger::prefabIsFirstItem>;
};

}  // namespace lumaro
