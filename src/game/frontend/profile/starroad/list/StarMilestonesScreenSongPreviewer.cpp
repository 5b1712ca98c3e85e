#include "game/frontend/profile/starroad/list/StarMilestonesScreenSongPreviewer.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/profile/starroad/StarMilestoneVenueInfoDialog.h"
#include "game/frontend/profile/starroad/StarMilestonesScreen.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenListElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenVenueSubElement.h"
#include "game/frontend/rewards/boxes/CampaignGachaBoxOpener.h"

namespace lumaro {

static constexpr double kPreviewCheckSeconds = 0.2;

void StarMilestonesScreenSongPreviewer::OnInjected() {
  AutoSignalDetach::Get(*this)
      .Add(*gachaBoxOpened, {this, [this](CampaignGachaBoxOpenerEvent event) { gachaBoxOpening = event.Open; }})
      .Add(*venueDialogOpened,
           {this, [this](StarMilestoneVenueInfoDialogEvent event) { venueDialogOpen = event.Opened; }});
}

void StarMilestonesScreenSongPreviewer::SetStarMilestoneScreenIsOpen(bool isOpen) {
  starMilestoneScreenIsOpen = isOpen;
  if (!isOpen) SetActivePanel(nullptr);
}

void StarMilestonesScreenSongPreviewer::OnUpdate() {
  if (!starMilestoneScreenIsOpen || gachaBoxOpening || venueDialogOpen) return SetActivePanel(nullptr);
  const double now = FrameClock::Current().Time();
  if (now < nextUpdateTime || milestoneScreen->AnimatingIn() || milestoneScreen->IsLerping()) return;
  nextUpdateTime = now + kPreviewCheckSeconds;
  if (StarMilestonesScreenVenueSubElement* closest = FindClosestPanel()) SetActivePanel(closest);
}

StarMilestonesScreenVenueSubElement* StarMilestonesScreenSongPreviewer::FindClosestPanel() const {
  const float middle = listElement->Placement()->Position().y;
  auto distanceOf = [middle](const Component* panel) { return std::abs(panel->Placement()->Position().y - middle); };
  StarMilestonesScreenVenueSubElement* closest = nullptr;
  for (const Ref<StarMilestonesScreenElement>& row : listElement->ActiveElements()) {
    StarMilestonesScreenVenueSubElement* panel = row->VenuePanel();
    if (panel && panel->HasSongsToPreview() && (!closest || distanceOf(panel) < distanceOf(closest))) closest = panel;
  }
  return closest;
}

void StarMilestonesScreenSongPreviewer::SetActivePanel(StarMilestonesScreenVenueSubElement* panel) {
  if (panel == activePanel.get()) return;
  if (activePanel) activePanel->StopSongPreviewVisuals();
  activePanel = panel;
  if (!panel) return;
  Logger::LogCh("UI", "StarMilestonesScreenSongPreviewer playing song. milestoneScreen:", milestoneScreen->Name(),
                ", enabled:", milestoneScreen->ActiveInHierarchy(), ", gachaBoxOpening:", gachaBoxOpening);
  panel->PlaySongPreviewVisuals();
}

}  // namespace lumaro
