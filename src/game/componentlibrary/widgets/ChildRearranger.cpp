#include "game/componentlibrary/widgets/ChildRearranger.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/LayoutGroup.h"

namespace lumaro {

int ChildRearranger::IndexOfChild(const SceneObject& child) const {
  return child.Parent() == Owner().get() ? child.Transform()->SiblingIndex() - StartIndex() : -1;
}

void ChildRearranger::MoveChildAtIndex(int index, int destinationIndex) {
  if (IsItem(index) && IsItem(destinationIndex)) Item(index).SetSiblingIndex(StartIndex() + destinationIndex);
}

Task<> ChildRearranger::MoveChildAtIndexCoroutine(int index, int destinationIndex, float moveTime) {
  if (!IsItem(index) || !IsItem(destinationIndex) || index == destinationIndex) co_return;
  const Ref<LayoutGroup> group = GetComponent<LayoutGroup>();
  if (group) group->SetEnabled(false);  // otherwise the layout group would move the items back in each frame
  const int step = destinationIndex > index ? 1 : -1;
  for (int place = index; place != destinationIndex; place += step)
    LocalMoveTo(Item(place + step), Item(place).LocalPosition(), moveTime);
  const Tween moved = LocalMoveTo(Item(index), Item(destinationIndex).LocalPosition(), moveTime);
  MoveChildAtIndex(index, destinationIndex);
  co_await moved.Wait();
  if (group) group->SetEnabled(true);
}

}  // namespace lumaro
