#pragma once
#include "game/ui/UIElement.h"
#include "logic/milestones/StarMilestonesSystem.h"

namespace lumaro::logic {
class CampaignSongsSystem;
}  // namespace lumaro::logic

namespace lumaro {

class CampaignFeaturesInfoElement;
class SongCarouselView;
class StarMilestonesScreenController;
class Surface;
class UIButton;
class VenueElement;

// A venue on the road: its badge and name, what it opens, and its songs one after another. A tap lists them.
class StarMilestonesScreenVenueSubElement final : public UIElement {
 public:
  void Setup(const logic::StarMilestoneGroup& group);
  bool HasSongsToPreview() const;
  void SetIsActivePreview(bool isActive);

  void OnInjected() override;

 private:
  Inject<StarMilestonesScreenController> controller;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::UserStarMilestones> userStarMilestones;
  Ref<VenueElement> venueElement;
  Ref<CampaignFeaturesInfoElement> campaignFeaturesInfo;
  Ref<SongCarouselView> songPreviewElement;
  Ref<Surface> paper;
  Ref<UIButton> selectButton;
  const logic::StarMilestoneGroup* milestoneGroup = nullptr;

 public:
  using Self = StarMilestonesScreenVenueSubElement;
  using Authored = Fields<UIElement, &Self::venueElement, &Self::campaignFeaturesInfo, &Self::songPreviewElement,
                          &Self::paper, &Self::selectButton>;
};

}  // namespace lumaro
