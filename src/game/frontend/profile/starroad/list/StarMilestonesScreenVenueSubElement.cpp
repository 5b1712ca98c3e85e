#include "game/frontend/profile/starroad/list/StarMilestonesScreenVenueSubElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/profile/starroad/StarMilestonesScreenController.h"
#include "game/frontend/profile/starroad/VenueElement.h"
#include "game/frontend/profile/starroad/features/CampaignFeaturesInfoElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenVenueSongPreviewElement.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/widgets/Surface.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "model/config/rewards.h"

namespace lumaro {

void StarMilestonesScreenVenueSubElement::OnInjected() {
  selectButton->AddListener({this, [this] { controller->HandleMilestoneInfoSelected(*milestoneGroup); }});
  AutoSignalDetach::Get(*this).Add(*venueUnlockSeen, {this, &Self::OnVenueUnlockSeen}).RemoveOnPoolSleep = false;
}

void StarMilestonesScreenVenueSubElement::Setup(const logic::StarMilestoneGroup& group) {
  milestoneGroup = &group;
  const config::StarMilestoneTemplate* milestone = group.GetMilestoneWithRewardOfType<config::VenueRewardTemplate>();
  config::VenueTemplate* venue = group.GetVenueReward()->Venue();
  venueElement->Setup(venue);
  paper->SetKind(userStarMilestones->HasClaimed(milestone) ? Paper::SelectedRow : Paper::Sheet);
  if (campaignFeaturesInfo) campaignFeaturesInfo->Setup(*milestone);
  if (songPreviewElement) songPreviewElement->SetVenue(venue);

  numNewSongs = campaignSongs->GetNumberOfNewBeatmapsUnlockedInVenue(venue);
  selectButton->SetInteractable(numNewSongs > 0);
  for (const Ref<SwayText>& label : songsUnlockedLabels) {
    label->Owner()->SetActive(numNewSongs > 0);
    label->SetLoc(SwayLang::GetTranslator("milestone-screen-venue-new-songs-available").Bind("numSongs", numNewSongs));
  }
}

void StarMilestonesScreenVenueSubElement::OnVenueUnlockSeen(const VenueSeen& event) {
  if (!milestoneGroup || !ActiveInHierarchy()) return;
  Setup(*milestoneGroup);
  if (event.Step->Venue() == milestoneGroup->GetVenueReward()->Venue()) venueUnlockSeenAnimation->PlayFromStart();
}

bool StarMilestonesScreenVenueSubElement::HasSongsToPreview() const {
  return songPreviewElement && numNewSongs > 0 && milestoneGroup->StarsRequired > 0;
}

void StarMilestonesScreenVenueSubElement::PlaySongPreviewVisuals() { songPreviewElement->SetIsActivePreview(true); }

void StarMilestonesScreenVenueSubElement::StopSongPreviewVisuals() { songPreviewElement->SetIsActivePreview(false); }

}  // namespace lumaro
