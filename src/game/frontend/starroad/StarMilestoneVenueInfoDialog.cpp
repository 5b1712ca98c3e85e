#include "game/frontend/starroad/StarMilestoneVenueInfoDialog.h"

#include "game/frontend/starroad/VenueElement.h"
#include "game/ui/buttons/UIButton.h"
#include "logic/campaign/CampaignSongsSystem.h"

namespace lumaro {

void StarMilestoneVenueInfoDialog::OnInjected() {
  UIDialog::OnInjected();
  closeButton->AddListener({this, [this] { Close(); }});
}

Task<> StarMilestoneVenueInfoDialog::TransitionIn() {
  if (venue) {
    venueElement->Setup(venue.get());
    venueSongList->Setup(campaignSongs->GetNewBeatmapsUnlockedInVenue(venue.get()), {});
  }
  return UIDialog::TransitionIn();
}

std::string StarMilestoneVenueInfoDialog::AnalayticsTrackingName() const {
  std::string name = Concat(UIDialog::AnalayticsTrackingName(), venue ? "_" + venue->idLabel : "");
  std::ranges::replace(name, ' ', '_');
  return name;
}

}  // namespace lumaro
