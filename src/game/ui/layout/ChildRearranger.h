#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Beside a layout group: moves one of its items to another place, while those between make room.
class ChildRearranger final : public Component {
 public:
  int NumChildren() const { return Placement()->ChildCount() - StartIndex(); }
  int IndexOfChild(const SceneObject& child) const;        // -1: it is none
  void MoveChildAtIndex(int index, int destinationIndex);  // a place that is not there changes nothing
  Task<> MoveChildAtIndexCoroutine(int index, int destinationIndex, float moveTime);

 private:
  int StartIndex() const { return prefabIsFirstItem ? 1 : 0; }
  bool IsItem(int index) const { return index >= 0 && index < NumChildren(); }
  Transform& Item(int index) const { return *Placement()->Child(StartIndex() + index); }
  bool prefabIsFirstItem = false;  // and does not count

 public:
  using Authored = Fields<Component, &ChildRearranger::prefabIsFirstItem>;
};

}  // namespace lumaro
