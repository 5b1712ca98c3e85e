#include "game/frontend/profile/starroad/list/VenueBackgrounds.h"

#include "game/frontend/profile/starroad/VenueElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenListElement.h"

namespace lumaro {

static constexpr float kBackgroundBelowRow = 125;  // canvas units

void StarMilestonesScreenVenueBackgroundElement::Setup(
    const StarMilestonesScreenListElement& list, const VenueInfo& venueInfo) {
  if (venueElement) venueElement->Setup(venueInfo.Venue);
  const logic::StarMilestoneGroup* end =
      venueInfo.NextVenueFirstMilestone ? venueInfo.NextVenueFirstMilestone : venueInfo.MilestoneGroups.back();
  const float offset = list.GetScrollOffset();
  UpdatePosition(list.GetYPositionOfMilestone(venueInfo.MilestoneGroups.front()) + offset,
                 list.GetYPositionOfMilestone(end) + offset);
}

void StarMilestonesScreenVenueBackgroundElement::UpdatePosition(float start, float end) {
  moveableRectTransform->SetSizeDelta({0, std::round(end - start)});
  moveableRectTransform->SetAnchoredPosition({0, start - kBackgroundBelowRow});
}

void InitialStarMilestonesScreenVenueBackgroundElement::UpdatePosition(float start, float) {
  moveableRectTransform->SetAnchoredPosition({0, start});
}

void VenueBackgrounds::OnInjected() {
  venueBackgrounds = {engineFactory.get(), venueBackgroundElementPrefab};
  initialBackgrounds = {engineFactory.get(), initialVenueBackgroundElementPrefab};
  lastBackgrounds = {engineFactory.get(), lastBackgroundElementPrefab};
  listElement->GetFlowList()->AddLateUpdateCompleteCallback({this, &Self::HandleListLateCallbackComplete});
}

void VenueBackgrounds::HandleListLateCallbackComplete() {
  stretchesInView.clear();
  for (const Ref<StarMilestonesScreenElement>& row : listElement->ActiveElements())
    for (const auto* stretch : model->GetVenueVisualsInfos(row->Config().MilestoneGroup))
      if (std::ranges::count(stretchesInView, stretch) == 0) stretchesInView.push_back(stretch);
  // Lower venues are drawn above higher ones, so the highest venue comes first.
  std::ranges::sort(stretchesInView, std::greater(), &Background::VenueInfo::StarsRequired);

  for (auto* pool : {&venueBackgrounds, &initialBackgrounds, &lastBackgrounds}) pool->ResetIndex();
  for (const auto* stretch : stretchesInView) {
    auto* pool = stretch->StarsRequired == 0 ? &initialBackgrounds : &venueBackgrounds;
    if (!stretch->Venue) pool = &lastBackgrounds;
    pool->GetNext()->Setup(*listElement, *stretch);
  }
  for (auto* pool : {&venueBackgrounds, &initialBackgrounds, &lastBackgrounds}) pool->HideRemaining();
}

}  // namespace lumaro
