#include "game/frontend/profile/starroad/list/StarMilestonesScreenVenueSongPreviewElement.h"

#include "game/frontend/songinfo/carousel/SongCarouselView.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void StarMilestonesScreenVenueSongPreviewElement::SetVenue(config::VenueTemplate* venue) {
  if (venue == venueTemplate.get()) return;
  venueTemplate = venue;
  if (const float seconds = gameConfig->FrontEndConfig->StarMilestoneScreenSongPreviewLenSecs; seconds > 0)
    carousel->SetTimeBetweenSongs(seconds);
  const auto songs = campaignSongs->GetNewBeatmapsUnlockedInVenue(venue);
  carousel->Setup({songs.begin(), songs.end()}, {this, &Self::OnSongChanged});
  SetIsActivePreview(false);
}

void StarMilestonesScreenVenueSongPreviewElement::SetIsActivePreview(bool isActive) {
  const bool hasSongs = carousel->CurrentBeatmap() != nullptr;
  for (const Ref<SceneObject>& object : activeIfPreviewIsActive) object->SetActive(hasSongs && isActive);
  for (const Ref<SceneObject>& object : activeIfPreviewIsNotActive) object->SetActive(hasSongs && !isActive);
  carousel->Owner()->SetActive(hasSongs && (isActive || ShowsWhileInactive()));
  carousel->SetPreviewActiveSongs(isActive);
  if (isActive) carousel->PlayCurrentBeatmap();
}

void StarMilestonesScreenVenueSongPreviewElement::OnSongChanged(config::BeatmapTemplate* beatmap) {
  if (carousel->PreviewActiveSongs())
    Logger::LogCh("UI", "StarMilestonesScreenVenueSongPreviewElement playing song:", beatmap->idLabel);
}

}  // namespace lumaro
