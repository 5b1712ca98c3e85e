#include "game/componentlibrary/widgets/Followers.h"

#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/LayoutElement.h"

namespace lumaro {

static std::vector<RectTransform*> ActiveChildren(const Transform& parent) {
  std::vector<RectTransform*> found;
  for (Transform* child : parent.Children())
    if (auto* rect = As<RectTransform>(child); rect && child->Owner()->ActiveSelf()) found.push_back(rect);
  return found;
}

void FixedLayout::ApplyLayout() {
  if (!targetsParent) return;
  std::vector<RectTransform*> children = ActiveChildren(*Placement()), targets = ActiveChildren(*targetsParent);
  std::erase_if(children, [](RectTransform* child) {
    const auto* element = child->GetComponent<LayoutElement>();
    return element && element->ignoreLayout;
  });
  for (std::size_t i = 0; i < std::min(children.size(), targets.size()); ++i)
    AlignRectTransform(*children[i], *targets[i]);
}

void FixedLayout::AlignRectTransform(RectTransform& child, const RectTransform& target) const {
  if (useTargetSize) child.SetSizeDelta(target.SizeDelta());
  if (useTargetPivot) {
    child.SetAnchorMin(target.AnchorMin());
    child.SetAnchorMax(target.AnchorMax());
    child.SetPivot(target.Pivot());
  }
  child.SetPosition(target.Position());
  if (useTargetScale) child.SetLocalScale(target.LocalScale());
  if (useTargetRotation) child.SetRotation(target.Rotation());
}

void MatchRectTransformElement::Match() {
  if (!source || !toMatch) return;
  if (matchPosition) toMatch->SetPosition(source->Position());
  const Vec2 missing = source->Rect().Size() - toMatch->Rect().Size();
  toMatch->SetSizeDelta(toMatch->SizeDelta() + Vec2{matchWidth ? missing.x : 0, matchHeight ? missing.y : 0});
}

void AspectRatioFitterLayoutElement::OnLateUpdate() {
  if (target && std::exchange(seenSize, target->Rect().Size()) != target->Rect().Size())
    Layout::MarkForRebuild(*As<RectTransform>(Placement()));
}

void LayoutGridCellStretch::UpdateCellSize() {
  auto* grid = GetComponent<GridLayoutGroup>();
  if (!grid || grid->cellSize.x <= 0) return;
  if (minWidth < 1) minWidth = std::max(grid->cellSize.x, 1.0f);
  const float room = As<RectTransform>(Placement())->Rect().width - grid->Border().left - grid->Border().right;
  const int fewest = std::max(minColumns, 1);
  const int columns = std::clamp(
      static_cast<int>(room / std::max(1.0f, grid->spacing.x + minWidth)), fewest, std::max(maxColumns, fewest));
  const float cell = (room - grid->spacing.x * static_cast<float>(columns - 1)) / static_cast<float>(columns);
  if (cell <= 0) return;
  grid->columns = columns;
  grid->cellSize = grid->cellSize * (cell / grid->cellSize.x);
}

}  // namespace lumaro
