#include "game/componentlibrary/widgets/ChildRearranger.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/LayoutGroup.h"

namespace lumaro {

int ChildRearranger::IndexOfChild(const SceneObject& child) const {
  return child.Parent() == Owner().get() ? child.Transform()->SiblingIndex() - StartIndex() : -1;
}

void ChildRearranger::MoveChildAtIndex(int index, int destinationIndex) {
  if (!IsItem(index) || !IsItem(destinationIndex)) return;
  const int place = StartIndex() + destinationIndex;
  Logger::Log(Concat("Moving Child at index ", StartIndex() + index, " to ", place));
  Item(index).SetSiblingIndex(place);
}

static std::string InWords(Vec3 place) { return Concat("(", place.x, ", ", place.y, ", ", place.z, ")"); }

static Tween Slide(Transform& item, Vec3 to, float moveTime) {
  const Vec3 from = item.LocalPosition();
  Logger::Log(Concat("  Tweening from ", InWords(from), " to ", InWords(to)));
  return LocalMoveTo(item, to, moveTime);
}

Task<> ChildRearranger::MoveChildAtIndexCoroutine(int index, int destinationIndex, float moveTime) {
  if (!IsItem(index) || !IsItem(destinationIndex) || index == destinationIndex) co_return;
  const Ref<LayoutGroup> group = GetComponent<LayoutGroup>();
  if (group) group->SetEnabled(false);  // otherwise the layout group would move the items back in each frame
  const bool movesDown = destinationIndex > index;
  const int step = movesDown ? 1 : -1, place = StartIndex() + destinationIndex;
  Logger::Log(Concat(movesDown ? "Moving down from " : "Moving up from ", StartIndex() + index, " to ", place));
  for (int each = index; each != destinationIndex; each += step)
    Slide(Item(each + step), Item(each).LocalPosition(), moveTime);
  const Ref<Transform> item = &Item(index);
  const Tween moved = Slide(*item, Item(destinationIndex).LocalPosition(), moveTime);
  // An item that moves up keeps its place in the list until it has arrived.
  if (movesDown) item->SetSiblingIndex(place);
  co_await moved.Wait();
  if (!movesDown && item) item->SetSiblingIndex(place);
  if (group) group->SetEnabled(true);
}

}  // namespace lumaro
