#pragma once
#include "game/frontend/rewards/cases/CaseSongInfoListElement.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro {

class AppMusicSelector;
class CasesClientSystem;

struct CaseSongInfoChangedEvent {  // fired when another song of a case plays
  Ptr<config::BeatmapTemplate> NewBeatmap;
};

// Lists the songs of a case: first those that the player can win now, then those of later venues, under a divider for
// each venue. One song plays at a time.
class CaseSongInfoList final : public SwayListFiller<CaseSongInfoListElement, CaseSongInfoListRowData> {
 public:
  void ShowSongsOf(const config::CaseTemplate& which);
  void SongPreviewClicked(config::BeatmapTemplate* beatmap);
  config::BeatmapTemplate* GetCurrentBeatmapPlaying() const { return currentlyPlayingBeatmap.get(); }

 private:
  Ref<CaseSongInfoListElement> GetItemPrefab(int index) override {
    return GetConfig(index)->Song ? prefab : songsUnlockRowPrefab;
  }

  Inject<AppMusicSelector> appMusicSelector;
  Inject<CasesClientSystem> casesClientSystem;
  Inject<Signal<CaseSongInfoChangedEvent>> songListChanged;
  Ref<CaseSongInfoListElement> songsUnlockRowPrefab;
  Ref<SceneObject> noWishes;  // the case of the wish list is the only one that can have no songs
  bool removeOwnedSongs = true;
  Ptr<config::BeatmapTemplate> currentlyPlayingBeatmap;

 public:
  using Authored = Fields<SwayListFiller, &CaseSongInfoList::songsUnlockRowPrefab, &CaseSongInfoList::noWishes,
                          &CaseSongInfoList::removeOwnedSongs>;
};

}  // namespace lumaro
