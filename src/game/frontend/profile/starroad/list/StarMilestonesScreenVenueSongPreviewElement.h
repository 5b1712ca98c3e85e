#pragma once
#include "data/Ptr.h"
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"

namespace lumaro {

class SongCarouselView;

// Presents the new songs of a venue, one after another, for StarMilestoneScreenSongPreviewLenSecs each. It is visible
// and plays music only while it is the active preview.
class StarMilestonesScreenVenueSongPreviewElement : public UIElement {
 public:
  void SetVenue(config::VenueTemplate* venue);
  void SetIsActivePreview(bool isActive);

 protected:
  virtual bool ShowsWhileInactive() const { return false; }

 private:
  void OnSongChanged(config::BeatmapTemplate* beatmap);

  Inject<config::GameConfig> gameConfig;
  Inject<logic::CampaignSongsSystem> campaignSongs;

  Ref<SongCarouselView> carousel;
  std::vector<Ref<SceneObject>> activeIfPreviewIsActive, activeIfPreviewIsNotActive;

  Ptr<config::VenueTemplate> venueTemplate;

 public:
  using Self = StarMilestonesScreenVenueSongPreviewElement;
  using Authored =
      Fields<UIElement, &Self::carousel, &Self::activeIfPreviewIsActive, &Self::activeIfPreviewIsNotActive>;
};

// Stays visible and continues without music while another preview is active.
class StarMilestonesScreenVenueSongPreviewAlwaysOnElement final : public StarMilestonesScreenVenueSongPreviewElement {
 public:
  using Authored = Fields<StarMilestonesScreenVenueSongPreviewElement>;

 protected:
  bool ShowsWhileInactive() const override { return true; }
};

}  // namespace lumaro
