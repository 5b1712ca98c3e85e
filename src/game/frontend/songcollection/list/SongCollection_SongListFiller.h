#pragma once
#include "game/frontend/songcollection/filters/ClientSongListSearch.h"
#include "game/frontend/songcollection/list/SongListItem.h"
#include "game/ui/lists/SwayListFiller.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class UserLikedBeatmaps;
}  // namespace lumaro::logic

namespace lumaro {

class AppAssetBundleQueue;
class AppMusicSelector;
class NetworkMonitor;
class PlaySongScreenController;
class ScreenManager;
class SongAssetLoader;
class SongListSections;
class VantorAppAnalytics;

// The list of songs. A tap on an owned song selects it. A tap on another song only plays its music.
class SongCollection_SongListFiller final : public SwayListFiller<SongListItem, SongListEntry> {
 public:
  void RefreshSongs();  // keeps the scroll position
  void ScrollToTop();
  void SetCurrentPreviewingBeatmap(config::BeatmapTemplate* beatmap);
  const config::BeatmapTemplate* CurrentPreviewingBeatmap() const { return currentPreviewingBeatmap; }
  void ResumeMusic();  // after another screen has played songs
  // Scrolls through a part of the list, to show new players how many songs there are.
  Task<> StartFtueScrollInAnimation();

  template <class T> T* FindListElement() const {  // the first row of this class in view, or null
    for (const Ref<SongListItem>& element : ActiveElements())
      if (auto* found = As<T>(element.get())) return found;
    return nullptr;
  }

  Signal<RectTransform*> LikeAdded;  // receives the heart that was tapped

  void OnCreated() override;
  void OnInjected() override;
  void OnLateUpdate() override;

 protected:
  Ref<SongListItem> GetItemPrefab(int index) override;
  void FillItem(int index, SongListItem* element) override;
  void OnItemSelected(SongListItem* item, int actionId) override;

 private:
  bool ShouldShowDownloadProgress() const;
  void Populate();
  void MarkPreviewedSong();
  void SendPreviewAnalyticsEvent(const config::BeatmapTemplate& beatmap);
  void SongItemSelected(bool isUnlocked, config::BeatmapTemplate* beatmap);

  Inject<AppAssetBundleQueue> assetBundleQueue;
  Inject<AppMusicSelector> appMusicSelector;
  Inject<EventBus> eventBus;
  Inject<NetworkMonitor> networkMonitor;
  Inject<PlaySongScreenController> playSong;
  Inject<ScreenManager> screenManager;
  Inject<SongAssetLoader> songAssetLoader;
  Inject<SongListSections> sections;
  Inject<config::GameConfig> gameConfig;
  Inject<VantorAppAnalytics> appAnalytics;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserLikedBeatmaps> userLikedBeatmaps;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<Signal<SongCollection_SearchEvent>> searched;

  Ref<SongListItem> headerPrefab, deluxeUnlockItemPrefab, totalDownloadProgressItemPrefab, lockedRecordBoxItemPrefab,
      deluxeNotUnlockedYet;
  Ref<SongListItem> disabledSongItemPrefab, comingSoonSongItemPrefab;  // can be null: then they look like other songs
  // Both can be null. The row scrolls with the list, and stickyFilter is shown above the list when it has left.
  Ref<SongCollection_SongList_FilterItem> filterItemPrefab;
  Ref<RectTransform> stickyFilter;
  int ftueScrollAniFromItemIndex = 30;
  FoundBeatmaps searchVariants;
  bool shouldShowDownloadProgess = false;  // decided in RefreshSongs(), so that a search does not change it
  config::BeatmapTemplate* currentPreviewingBeatmap = nullptr;

 public:
  using Self = SongCollection_SongListFiller;
  using Authored =
      Fields<SwayListFiller<SongListItem, SongListEntry>, &Self::headerPrefab, &Self::deluxeUnlockItemPrefab,
             &Self::totalDownloadProgressItemPrefab, &Self::lockedRecordBoxItemPrefab, &Self::deluxeNotUnlockedYet,
             &Self::disabledSongItemPrefab, &Self::comingSoonSongItemPrefab, &Self::filterItemPrefab,
             &Self::stickyFilter, &Self::ftueScrollAniFromItemIndex>;
};

}  // namespace lumaro
