#include "game/frontend/seasons/panel/Season_HeaderElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/songinfo/carousel/SongCarouselView.h"
#include "game/text/SwayText.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/seasons/SeasonPassContents.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro {

void Season_HeaderElement::OnCreated() {
  seasonBoxButton->SetInteractable(false);
  seasonBoxButton->AddListener({this, [this] {
                                  if (seasonBoxBtnClickCallback) seasonBoxBtnClickCallback();
                                }});
}

void Season_HeaderElement::OnInjected() {
  AutoSignalDetach::Add(
      *songsChanged,
      {this,
       [this](const logic::SongCollectionDataChanged&) {
         if (songsShown) ShowSongs();
       }},
      *this);
}

void Season_HeaderElement::OnEnabled() {
  if (loopingAnimation) loopingAnimation->PlayFromStart();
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
  if (!season) return;
  ShowSongs();
  if (season->headerImage) streamableImage->Load(season->headerImage);
}

void Season_HeaderElement::ShowSongs() {
  const logic::LiveOpsSeasonTemplate* season = userSeasons->ActiveSeason();
  if (!season) return;
  std::vector<config::BeatmapTemplate*> songs = passContents->Songs();
  const bool areAllWon = songs.empty();
  if (areAllWon) songs = season->beatmaps();
  caption->SetLoc(areAllWon ? "season-header-all-won" : "season-header-caption");
  // The same songs must not begin again, because that would interrupt the one that is heard.
  if (songsShown == songs) return;
  songsShown = songs;
  songCarousel->Owner()->SetActive(!songs.empty());
  songCarousel->SetActiveWhenScreenEnabled(GetComponentInParent<UIScreen>());
  songCarousel->Setup({songs.begin(), songs.end()});
}

}  // namespace lumaro
