#pragma once
#include "game/frontend/shop/songs/ShopSongListElement.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/milestones/StarMilestonesSystem.h"

namespace lumaro::logic {
class CampaignSongsSystem;
}  // namespace lumaro::logic

namespace lumaro {

class UIButton;
class VenueElement;

// The songs that a venue adds. The first is heard at once, any other when it is touched.
class StarMilestoneVenueInfoDialog final : public UIDialog {
 public:
  void Setup(const logic::StarMilestoneGroup& milestoneGroup) { venue = milestoneGroup.GetVenueReward()->Venue(); }
  std::string AnalayticsTrackingName() const override;
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Ref<VenueElement> venueElement;
  Ref<ShopSongListElement> venueSongList;
  Ref<UIButton> closeButton;
  Ptr<config::VenueTemplate> venue;

 public:
  using Self = StarMilestoneVenueInfoDialog;
  using Authored = Fields<UIDialog, &Self::venueElement, &Self::venueSongList, &Self::closeButton>;
};

}  // namespace lumaro
