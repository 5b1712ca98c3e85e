#include "game/componentlibrary/widgets/ChildRearranger.h"

#include "engine/app/EngineLog.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/LayoutGroup.h"

namespace lumaro {

int ChildRearranger::IndexOfChild(const SceneObject& child) const {
  return child.Parent() == Owner().get() ? child.Transform()->SiblingIndex() - StartIndex() : -1;
}

void ChildRearranger::MoveChildAtIndex(int index, int destinationIndex) {
  if (!IsItem(index) || !IsItem(destinationIndex)) return;
  const int place = StartIndex() + destinationIndex;
  EngineLog::Write(EngineLogKind::Log, Concat("Moving Child at index ", StartIndex() + index, " to ", place));
  Item(index).SetSiblingIndex(place);
}

static std::string InWords(Vec3 place) { return Concat("(", place.x, ", ", place.y, ", ", place.z, ")"); }

static Tween Slide(Transform& item, Vec3 to, float moveTime) {
  const Vec3 from = item.LocalPosition();
  EngineLog::Write(EngineLogKind::Log, Concat("  Tweening from ", InWords(from), " to ", InWords(to)));
  return LocalMoveTo(item, to, moveTime);
}

Task<> ChildRearranger::MoveChildAtIndexCoroutine(int index, int destinationIndex, float moveTime) {
  const Ref<LayoutGroup> group = GetComponent<LayoutGroup>();
  if (group) group->SetEnabled(false);  // otherwise the layout group would move the items back in each frame
  if (IsItem(index) && IsItem(destinationIndex)) co_await SlideItems(index, destinationIndex, moveTime);
  if (group) group->SetEnabled(true);
}

Task<> ChildRearranger::SlideItems(int index, int destinationIndex, float moveTime) {
  if (index == destinationIndex) co_return co_await NextFrame();
  const bool movesDown = destinationIndex > index;
  const int place = StartIndex() + destinationIndex;
  EngineLog::Write(EngineLogKind::Log,
                   Concat(movesDown ? "Moving down from " : "Moving up from ", StartIndex() + index, " to ", place));
  for (int each = std::min(index, destinationIndex); each < std::max(index, destinationIndex); ++each) {
    Transform &upper = Item(each), &lower = Item(each + 1);
    if (movesDown) Slide(lower, upper.LocalPosition(), moveTime);
    else Slide(upper, lower.LocalPosition(), moveTime);
  }
  const Ref<Transform> item = &Item(index);
  const Tween moved = Slide(*item, Item(destinationIndex).LocalPosition(), moveTime);
  // An item that moves up keeps its place in the list until it has arrived.
  if (movesDown) item->SetSiblingIndex(place);
  co_await moved.Wait();
  if (!movesDown && item) item->SetSiblingIndex(place);
}

}  // namespace lumaro
