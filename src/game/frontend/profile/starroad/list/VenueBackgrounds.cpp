#include "game/frontend/profile/starroad/list/VenueBackgrounds.h"

#include "game/assets/templates/VantorPooling.h"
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
  listElement->GetFlowList()->AddLateUpdateCompleteCallback({this, &Self::HandleListLateCallbackComplete});
}

void VenueBackgrounds::HandleListLateCallbackComplete() {
  stretchesInView.clear();
  for (const Ref<StarMilestonesScreenElement>& row : listElement->ActiveElements())
    for (const auto* stretch : model->GetVenueVisualsInfos(row->Config().MilestoneGroup))
      if (std::ranges::count(stretchesInView, stretch) == 0) stretchesInView.push_back(stretch);
  // Lower venues are drawn above higher ones, so the highest venue comes first.
  std::ranges::sort(stretchesInView, std::greater(), &VenueInfo::StarsRequired);

  // A background keeps its venue while the venue is in view. The picture of another venue would have to load first.
  auto before = std::exchange(backgrounds, {});
  for (const VenueInfo* stretch : stretchesInView) {
    Ref<Background>& background = backgrounds[stretch];
    background = std::exchange(before[stretch], nullptr);
    if (!background) background = Create(*stretch);
    background->Placement()->SetAsLastSibling();
    background->Setup(*listElement, *stretch);
  }
  for (const auto& [stretch, background] : before)
    if (background) GameObjectPool::Release(background->Owner().get());
}

VenueBackgrounds::Background* VenueBackgrounds::Create(const VenueInfo& stretch) const {
  const Ref<Background>& prefab =
      !stretch.Venue ? lastBackgroundElementPrefab
      : stretch.StarsRequired == 0
          ? initialVenueBackgroundElementPrefab
          : venueBackgroundElementPrefab;
  return pool->TryGet(prefab, prefab->Placement()->Parent(), /*worldPositionStays=*/false);
}

}  // namespace lumaro
