#include "game/frontend/starroad/list/StarMilestonesScreenVenueSubElement.h"

#include "game/frontend/carousel/SongCarouselView.h"
#include "game/frontend/features/CampaignFeaturesInfoElement.h"
#include "game/frontend/starroad/StarMilestonesScreenController.h"
#include "game/frontend/starroad/VenueElement.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/theme/Surface.h"
#include "logic/campaign/CampaignSongsSystem.h"
#include "model/songconfig.h"

namespace lumaro {

void StarMilestonesScreenVenueSubElement::OnInjected() {
  selectButton->AddListener({this, [this] {
                               if (songPreviewElement->CurrentBeatmap())
                                 controller->HandleMilestoneInfoSelected(*milestoneGroup);
                             }});
}

void StarMilestonesScreenVenueSubElement::Setup(const logic::StarMilestoneGroup& group) {
  milestoneGroup = &group;
  const config::StarMilestoneTemplate* milestone = group.GetMilestoneWithRewardOfType<config::VenueRewardTemplate>();
  config::VenueTemplate* venue = group.GetVenueReward()->Venue();
  venueElement->Setup(venue);
  campaignFeaturesInfo->Setup(*milestone);
  paper->SetKind(userStarMilestones->HasClaimed(milestone) ? Paper::SelectedRow : Paper::Sheet);

  const auto songs = campaignSongs->GetNewBeatmapsUnlockedInVenue(venue);
  songPreviewElement->SetPreviewActiveSongs(false);
  songPreviewElement->Owner()->SetActive(!songs.empty());
  songPreviewElement->Setup({songs.begin(), songs.end()});
}

// The first venue's songs are no news.
bool StarMilestonesScreenVenueSubElement::HasSongsToPreview() const {
  return milestoneGroup && milestoneGroup->StarsRequired > 0 && songPreviewElement->CurrentBeatmap();
}

void StarMilestonesScreenVenueSubElement::SetIsActivePreview(bool isActive) {
  if (songPreviewElement->PreviewActiveSongs() == isActive) return;
  songPreviewElement->SetPreviewActiveSongs(isActive);
  if (isActive) songPreviewElement->PlayCurrentBeatmap();
}

}  // namespace lumaro
