#pragma once
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/rewards/transactions/TransactionStep.h"

namespace lumaro {

class CampaignFeaturesInfoElement;
class FlowMotion;
class StarMilestonesScreenController;
class StarMilestonesScreenVenueSongPreviewElement;
class Surface;
class SwayText;
class UIButton;
class VenueElement;

// The panel of a venue on the star road: its badge and name, what it unlocks, and its new songs. A tap opens the list
// of songs. Template: Managed/starroad/VenuePanel, or the venue's own venueSubElementPrefab.
class StarMilestonesScreenVenueSubElement final : public UIElement {
 public:
  void Setup(const logic::StarMilestoneGroup& group);

  bool HasSongsToPreview() const;
  void PlaySongPreviewVisuals();
  void StopSongPreviewVisuals();

  void OnInjected() override;

 private:
  using VenueSeen = logic::TransactionStepSeenEvent<logic::VenueUnlockedTransactionStep>;

  void OnVenueUnlockSeen(const VenueSeen& event);

  Inject<StarMilestonesScreenController> controller;
  Inject<Signal<VenueSeen>> venueUnlockSeen;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::UserStarMilestones> userStarMilestones;

  Ref<VenueElement> venueElement;
  Ref<Surface> paper;
  Ref<UIButton> selectButton;
  Ref<FlowMotion> venueUnlockSeenAnimation;
  std::vector<Ref<SwayText>> songsUnlockedLabels;
  Ref<CampaignFeaturesInfoElement> campaignFeaturesInfo;                // can be null
  Ref<StarMilestonesScreenVenueSongPreviewElement> songPreviewElement;  // can be null

  const logic::StarMilestoneGroup* milestoneGroup = nullptr;
  int numNewSongs = 0;

 public:
  using Self = StarMilestonesScreenVenueSubElement;
  using Authored =
      Fields<UIElement, &Self::venueElement, &Self::paper, &Self::selectButton, &Self::venueUnlockSeenAnimation,
             &Self::songsUnlockedLabels, &Self::campaignFeaturesInfo, &Self::songPreviewElement>;
};

}  // namespace lumaro
