#include "game/frontend/profile/starroad/list/StarMilestonesScreenListElement.h"

namespace lumaro {

void StarMilestonesScreenListElement::OnCreated() {
  SwayListFiller::OnCreated();
  for (const Ref<StarMilestonesScreenElement>& original : {megaElement, initialElement, lastElement})
    original->Owner()->SetActive(false);
}

void StarMilestonesScreenListElement::ShowRoad(const std::vector<StarMilestonesListEntryData>& entries) {
  Setup({entries.rbegin(), entries.rend()});
  RefreshActiveElements();  // the state of a reward can change while the row's data stays the same
}

const Ref<StarMilestonesScreenElement>& StarMilestonesScreenListElement::PrefabOf(
    const StarMilestonesListEntryData& entry) const {
  switch (entry.Size) {
    case StarMilestonesElementSizeType::Last: return lastElement;
    case StarMilestonesElementSizeType::Initial: return initialElement;
    case StarMilestonesElementSizeType::Large:
    case StarMilestonesElementSizeType::Mega: return megaElement;
    default: return prefab;
  }
}

// ---- Positions

// Returns the lowest row of the group. If the group has no row, returns the lowest row of the road.
int StarMilestonesScreenListElement::RowOf(const Group* group) const {
  const int last = int(Configs().size()) - 1;
  for (int row = last; row >= 0; --row)
    if (Configs()[row].MilestoneGroup == group) return row;
  return last;
}

float StarMilestonesScreenListElement::CentreOfRow(int row) const {
  auto heightOf = [this](int index) { return PrefabOf(Configs()[index])->Area()->SizeDelta().y; };
  float centre = heightOf(row) / 2;
  for (int below = row + 1; below < int(Configs().size()); ++below) centre += heightOf(below);
  return centre;
}

float StarMilestonesScreenListElement::GetYPositionOfMilestone(const Group* group) const {
  return Configs().empty() ? 0 : CentreOfRow(RowOf(group));
}

// Measures a visible row, because the list only estimates the size of the others.
float StarMilestonesScreenListElement::GetScrollOffset() const {
  if (ActiveElements().empty()) return 0;
  StarMilestonesScreenElement& row = *ActiveElements().front();
  const RectTransform& area = *row.Area();
  const auto* view = As<RectTransform>(Placement());
  const float pivot = view->InverseTransformPoint(area.Position()).y - view->Rect().Max().y;
  return pivot + area.Rect().y + area.Rect().height / 2 - CentreOfRow(row.Index());
}

// ---- Scrolling

void StarMilestonesScreenListElement::MoveToMilestone(const Group* group) {
  GetFlowList()->GoToListItem(RowOf(group), ListAnchor::Middle, ItemAnchor::Middle);
}

void StarMilestonesScreenListElement::MoveToMilestoneWithProgressToNext(
    const Group* from, const Group* to, float lerpValue) {
  MoveToMilestone(from);
  ScrollTo(from, to, lerpValue, /*seconds=*/0);
}

Task<> StarMilestonesScreenListElement::LerpToMilestone(const Group* group, float seconds) {
  return LerpToMilestoneWithProgressToNext(group, /*to=*/nullptr, /*lerpValue=*/0, seconds);
}

Task<> StarMilestonesScreenListElement::LerpToMilestoneWithProgressToNext(
    const Group* from, const Group* to, float lerpValue, float seconds) {
  ScrollTo(from, to, lerpValue, seconds);
  return UntilItRests();
}

Task<> StarMilestonesScreenListElement::UntilItRests() {
  do co_await NextFrame();
  while (ActiveInHierarchy() && Scrolling());
}

void StarMilestonesScreenListElement::ScrollTo(const Group* from, const Group* to, float lerpValue, float seconds) {
  const float way = to ? GetYPositionOfMilestone(to) - GetYPositionOfMilestone(from) : 0;
  GetFlowList()->ScrollToListItem(
      RowOf(from), ListAnchor::Middle, ItemAnchor::Middle, -way * lerpValue, seconds * 1000);
}

}  // namespace lumaro
