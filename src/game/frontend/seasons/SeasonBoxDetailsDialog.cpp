#include "game/frontend/seasons/SeasonBoxDetailsDialog.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/seasons/panel/SeasonElement.h"
#include "game/frontend/songinfo/carousel/SongCarouselView.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/text/SwayLang.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/seasons/UserSeasons.h"
#include "model/songconfig.h"

namespace lumaro {

void SeasonBoxDetailsDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButtons);
  AutoSignalDetach::Add(
      *songCarouselSetMusicEvent,
      {this,
       [this](const SongCarouselSetMusicEvent& event) {
         ownedSong = nullptr;
         songListChanged->Dispatch({event.Beatmap});
       }},
      *this);
}

void SeasonBoxDetailsDialog::SetSongCarousel(SongCarouselView* view) { carouselView = view; }

Task<> SeasonBoxDetailsDialog::TransitionIn() {
  for (const Ref<ShopSongListSongElement>& old : std::exchange(spawnedItems, {})) Destroy(old->Owner());
  if (seasonElement) seasonElement->TryRefresh();
  int collected = 0, available = 0;
  for (config::BeatmapTemplate* song : userSeasons->ActiveSeason()->beatmaps()) {
    const bool isOwned = userBeatmaps->IsOwned(song);
    ++(isOwned ? collected : available);
    const Ref<RectTransform>& holder = isOwned ? collectedSongsHolder : availableSongsHolder;
    if (!songElementPrefab || !holder) continue;
    ShopSongListSongElement* row = engineFactory->InstantiateFromPrefab(songElementPrefab, holder);
    row->Owner()->SetActive(true);
    row->Setup(*song, this, /*featured=*/false);
    spawnedItems.push_back(row);
  }
  if (state) {
    state->SetStateActive("hasAvailableSongs", available > 0);
    state->SetStateActive("hasCollectedSongs", collected > 0);
  }
  if (collectedCountTxt)
    collectedCountTxt->SetDetail(
        SwayLang::GetTranslator("season-box-collected-counts")
            .Bind("collected", collected)
            .Bind("available", available)
            .Bind("total", collected + available)
            .ToString());
  return UIDialog::TransitionIn();
}

// The carousel has only the songs that the player can still win. It pauses for the others.
void SeasonBoxDetailsDialog::SongPreviewClicked(config::BeatmapTemplate& beatmap) {
  if (!carouselView) return;
  const bool isOwned = userBeatmaps->IsOwned(&beatmap);
  carouselView->PauseBehaviour(isOwned);
  if (!isOwned) return carouselView->ChooseBeatmap(&beatmap);
  appMusicSelector->SelectMusic(beatmap.Song());
  ownedSong = &beatmap;
  songListChanged->Dispatch({&beatmap});
}

config::BeatmapTemplate* SeasonBoxDetailsDialog::GetCurrentBeatmapPlaying() const {
  if (ownedSong) return ownedSong.get();
  return carouselView ? carouselView->CurrentBeatmap() : nullptr;
}

Task<> SeasonBoxDetailsDialog::TransitionOut() {
  if (std::exchange(ownedSong, nullptr) && carouselView) carouselView->PauseBehaviour(false);
  return UIDialog::TransitionOut();
}

}  // namespace lumaro
