#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

class StarMilestonesScreen;
class StarMilestonesScreenListElement;
class StarMilestonesScreenVenueSubElement;
struct CampaignGachaBoxOpenerEvent;
struct StarMilestoneVenueInfoDialogEvent;

// Plays the new songs of the venue that is nearest to the middle of the view. Plays nothing while the road scrolls by
// itself, while a box opens, or while the venue dialog is open.
class StarMilestonesScreenSongPreviewer final : public Component {
 public:
  void SetStarMilestoneScreenIsOpen(bool isOpen);

  void OnInjected() override;
  void OnUpdate() override;
  void OnDisabled() override { SetActivePanel(nullptr); }

 private:
  StarMilestonesScreenVenueSubElement* FindClosestPanel() const;
  void SetActivePanel(StarMilestonesScreenVenueSubElement* panel);

  Inject<Signal<CampaignGachaBoxOpenerEvent>> gachaBoxOpened;
  Inject<Signal<StarMilestoneVenueInfoDialogEvent>> venueDialogOpened;

  Ref<StarMilestonesScreen> milestoneScreen;
  Ref<StarMilestonesScreenListElement> listElement;

  Ref<StarMilestonesScreenVenueSubElement> activePanel;
  double nextUpdateTime = 0;
  bool starMilestoneScreenIsOpen = false, gachaBoxOpening = false, venueDialogOpen = false;

 public:
  using Self = StarMilestonesScreenSongPreviewer;
  using Authored = Fields<Component, &Self::milestoneScreen, &Self::listElement>;
};

}  // namespace lumaro
