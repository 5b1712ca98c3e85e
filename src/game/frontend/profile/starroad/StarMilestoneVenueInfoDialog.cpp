#include "game/frontend/profile/starroad/StarMilestoneVenueInfoDialog.h"

#include "game/app/GameObjectUtils.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/profile/starroad/VenueElement.h"
#include "game/frontend/shop/songs/ShopSongListElement.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "model/config/rewards.h"

namespace lumaro {

void StarMilestoneVenueInfoDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  auto onListChanged = [this](ShopSongListChangedEvent) {  // comes from all lists of this kind
    if (venueSongList && venueSongList->ActiveInHierarchy())
      venueSongListChanged->Dispatch({.NewBeatmap = venueSongList->GetCurrentBeatmapPlaying()});
  };
  AutoSignalDetach::Add(*songListChanged, {this, onListChanged}, *this);
}

void StarMilestoneVenueInfoDialog::Setup(const logic::StarMilestoneGroup& milestoneGroup) {
  const config::StarMilestoneTemplate* milestone =
      milestoneGroup.GetMilestoneWithRewardOfType<config::VenueRewardTemplate>();
  const bool isUnlocked =
      milestone &&
      userStarMilestones->GetMilestoneStatus(*milestone) != logic::UserStarMilestones::MilestoneState::Locked;
  venue = milestone ? milestoneGroup.GetVenueReward()->Venue() : nullptr;
  if (state) state->SetStateActive("milestoneUnlocked", isUnlocked);
  SetActiveIfExists(venueElement, venue != nullptr);
  if (venueElement) venueElement->Setup(venue.get());
}

Task<> StarMilestoneVenueInfoDialog::TransitionIn() {
  dialogEvent->Dispatch({.Opened = true});
  PopulateSongList();
  return UIDialog::TransitionIn();
}

Task<> StarMilestoneVenueInfoDialog::TransitionOut() {
  dialogEvent->Dispatch({.Opened = false});
  return UIDialog::TransitionOut();
}

void StarMilestoneVenueInfoDialog::PopulateSongList() {
  SetActiveIfExists(venueSongList, venue != nullptr);
  if (!venue || !venueSongList) return;
  const ShopSongListElement::Beatmaps songs = campaignSongs->GetNewBeatmapsUnlockedInVenue(venue.get());
  venueSongList->Setup(songs, {.Preview = songs.empty() ? nullptr : songs[0], .RestartPreview = true});
  venueSongList->ScrollToTop();  // the dialog is used for all venues
}

std::string StarMilestoneVenueInfoDialog::AnalayticsTrackingName() const {
  std::string name = Concat(UIDialog::AnalayticsTrackingName(), venue ? "_" + venue->idLabel : "");
  std::ranges::replace(name, ' ', '_');
  return name;
}

}  // namespace lumaro
