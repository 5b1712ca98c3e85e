#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"

namespace lumaro {

class FlowMultiToggle;
class ShopSongListElement;
class UIButton;
class VenueElement;
struct ShopSongListChangedEvent;

struct StarMilestoneVenueInfoDialogEvent {
  bool Opened = false;
};

struct VenueInfoDialogListChangedEvent {  // another song of the dialog's list plays
  Ptr<config::BeatmapTemplate> NewBeatmap;
};

// Lists the songs that become available at a venue. The first song plays at once, and others when they are tapped.
class StarMilestoneVenueInfoDialog final : public UIDialog {
 public:
  void Setup(const logic::StarMilestoneGroup& milestoneGroup);

  std::string AnalayticsTrackingName() const override;
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  void PopulateSongList();

  Inject<Signal<ShopSongListChangedEvent>> songListChanged;
  Inject<Signal<StarMilestoneVenueInfoDialogEvent>> dialogEvent;
  Inject<Signal<VenueInfoDialogListChangedEvent>> venueSongListChanged;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::UserStarMilestones> userStarMilestones;

  Ref<VenueElement> venueElement;
  Ref<ShopSongListElement> venueSongList;
  Ref<FlowMultiToggle> state;  // "milestoneUnlocked"
  Ref<UIButton> closeButton;

  Ptr<config::VenueTemplate> venue;  // null: the group has no venue

 public:
  using Self = StarMilestoneVenueInfoDialog;
  using Authored = Fields<UIDialog, &Self::venueElement, &Self::venueSongList, &Self::state, &Self::closeButton>;
};

}  // namespace lumaro
