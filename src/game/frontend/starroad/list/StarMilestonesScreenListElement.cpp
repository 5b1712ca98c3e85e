#include "game/frontend/starroad/list/StarMilestonesScreenListElement.h"

#include "game/frontend/starroad/list/StarMilestonesScreenVenueSubElement.h"

namespace lumaro {

void StarMilestonesScreenListElement::OnCreated() {
  SwayListFiller::OnCreated();
  for (const Ref<StarMilestonesScreenElement>& original : {venueElement, initialElement, lastElement})
    original->Owner()->SetActive(false);
}

void StarMilestonesScreenListElement::ShowRoad(int stars) {
  std::vector<StarMilestonesListEntryData> entries;
  for (const logic::StarMilestoneGroup& group : starMilestonesSystem->MilestoneGroups())
    entries.push_back({&group, stars, entries.size() % 2 == 0});
  std::ranges::reverse(entries);
  Setup(std::move(entries));
}

Ref<StarMilestonesScreenElement> StarMilestonesScreenListElement::GetItemPrefab(int index) {
  const logic::StarMilestoneGroup& group = *GetConfig(index)->MilestoneGroup;
  if (group.IsLastMilestoneGroup) return lastElement;
  if (!group.GetVenueReward()) return prefab;
  return group.StarsRequired == 0 ? initialElement : venueElement;
}

int StarMilestonesScreenListElement::RowOf(const logic::StarMilestoneGroup* group) const {
  const auto found = std::ranges::find(Configs(), group, &StarMilestonesListEntryData::MilestoneGroup);
  return std::min(int(found - Configs().begin()), int(Configs().size()) - 1);
}

void StarMilestonesScreenListElement::MoveToMilestone(const logic::StarMilestoneGroup* group) {
  GetFlowList()->GoToListItem(RowOf(group), ListAnchor::Middle, ItemAnchor::Middle);
}

Task<> StarMilestonesScreenListElement::LerpToMilestone(const logic::StarMilestoneGroup* group, float seconds) {
  GetFlowList()->ScrollToListItem(RowOf(group), ListAnchor::Middle, ItemAnchor::Middle, /*offset=*/0, seconds * 1000);
  return UntilItRests();
}

Task<> StarMilestonesScreenListElement::UntilItRests() {
  do co_await NextFrame();
  while (ActiveInHierarchy() && Scrolling());
}

void StarMilestonesScreenListElement::UpdatePreviews(bool mayBeHeard) {
  const float middle = Placement()->Position().y;
  auto distanceOf = [middle](const Component* panel) { return std::abs(panel->Placement()->Position().y - middle); };
  const StarMilestonesScreenVenueSubElement* nearest = nullptr;
  for (const Ref<StarMilestonesScreenElement>& row : ActiveElements()) {
    const StarMilestonesScreenVenueSubElement* panel = row->VenuePanel();
    if (mayBeHeard && panel && panel->HasSongsToPreview() && (!nearest || distanceOf(panel) < distanceOf(nearest)))
      nearest = panel;
  }
  for (const Ref<StarMilestonesScreenElement>& row : ActiveElements())
    if (row->VenuePanel()) row->VenuePanel()->SetIsActivePreview(row->VenuePanel() == nearest);
}

}  // namespace lumaro
