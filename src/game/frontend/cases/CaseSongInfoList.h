#pragma once
#include "game/frontend/cases/CaseSongInfoListElement.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro {

class AppMusicSelector;
class CasesClientSystem;

// The songs of a case: those to win now, then, under where they begin, those of later venues. One of them plays.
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
  Ref<CaseSongInfoListElement> songsUnlockRowPrefab;
  Ptr<config::BeatmapTemplate> currentlyPlayingBeatmap;

 public:
  using Authored = Fields<SwayListFiller, &CaseSongInfoList::songsUnlockRowPrefab>;
};

}  // namespace lumaro
