#include "game/frontend/seasons/panel/Season_HeaderElement.h"

#include "game/frontend/carousel/SongCarouselView.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/seasons/SeasonPassContents.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro {

void Season_HeaderElement::OnCreated() {
  seasonBoxButton->SetInteractable(false);
  seasonBoxButton->AddListener({this, [this] {
                                  if (seasonBoxBtnClickCallback) seasonBoxBtnClickCallback();
                                }});
}

SongCarouselView* Season_HeaderElement::GetSongCarousel() const { return songCarousel.get(); }

void Season_HeaderElement::Setup(const Season_HeaderOptions* options, Callback<> seasonBoxBtnCallback) {
  seasonBoxBtnClickCallback = std::move(seasonBoxBtnCallback);
  const logic::LiveOpsSeasonTemplate* season = userSeasons->ActiveSeason();
  seasonBoxButton->SetInteractable(season && options && options->SeasonBoxButtonEnabled);
  if (options) {
    for (const Ref<SceneObject>& title : songTitle) title->SetActive(options->ShowSongTitle);
    for (const Ref<SceneObject>& artist : songArtist) artist->SetActive(options->ShowSongArtist);
  }
  // A header belongs to one season. Calling Setup() again must not interrupt the current song.
  if (!season || std::exchange(hasSongs, true)) return;
  std::vector<config::BeatmapTemplate*> songs = passContents->Songs();
  caption->SetLoc(songs.empty() ? "season-header-all-won" : "season-header-caption");
  if (songs.empty()) songs = season->beatmaps();
  songCarousel->Owner()->SetActive(!songs.empty());
  songCarousel->SetActiveWhenScreenEnabled(GetComponentInParent<UIScreen>());
  songCarousel->Setup({songs.begin(), songs.end()});
  if (season->headerImage) streamableImage->Load(season->headerImage);
}

}  // namespace lumaro
