#include "game/frontend/songcollection/list/SongCollection_SongListFiller.h"

#include "game/app/device/NetworkMonitor.h"
#include "game/app/events/AutoDetach.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/SongAssetLoader.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/deluxe/DeluxeUnlockedStandaloneDialog.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/frontend/songcollection/list/SongListSections.h"
#include "game/frontend/songcollection/list/SongListSongElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/services/analytics/DynamicEvent.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void SongCollection_SongListFiller::OnCreated() {
  SwayListFiller::OnCreated();
  for (const Ref<SongListItem>& other :
       {headerPrefab, deluxeUnlockItemPrefab, totalDownloadProgressItemPrefab, lockedRecordBoxItemPrefab,
        deluxeNotUnlockedYet, disabledSongItemPrefab, comingSoonSongItemPrefab, Ref<SongListItem>(filterItemPrefab)})
    if (other) other->Owner()->SetActive(false);
}

void SongCollection_SongListFiller::OnInjected() {
  SwayListFiller::OnInjected();
  AutoSignalDetach::Add(
      *searched,
      {this,
       [this](const SongCollection_SearchEvent& search) {
         searchVariants = search.beatmapsToShow;
         if (!ActiveInHierarchy()) return;
         Populate();
         ScrollToTop();
       }},
      *this);
}

// ---- Filling the list

void SongCollection_SongListFiller::RefreshSongs() {
  shouldShowDownloadProgess = ShouldShowDownloadProgress();
  Populate();
  RefreshActiveElements();  // a row with the same song can have a new grade
  MarkPreviewedSong();
}
void SongCollection_SongListFiller::Populate() {
  std::vector<SongListEntry> entries = sections->Build(searchVariants);
  if (filterItemPrefab) entries.insert(entries.begin(), {.Type = SongListItemType::FilterItem});
  if (shouldShowDownloadProgess) entries.insert(entries.begin(), {.Type = SongListItemType::DownloadProgressListItem});
  Setup(std::move(entries));
}

// The download progress is shown only on a mobile connection, where downloads can cost money.
bool SongCollection_SongListFiller::ShouldShowDownloadProgress() const {
  return assetBundleQueue->HasItemsInQueue() && networkMonitor->Reachability() == NetworkReachability::ViaCarrier;
}

Ref<SongListItem> SongCollection_SongListFiller::GetItemPrefab(int index) {
  switch (GetConfig(index)->Type) {
    case SongListItemType::SongListItem: return prefab;
    case SongListItemType::DisabledSongListItem: return disabledSongItemPrefab ? disabledSongItemPrefab : prefab;
    case SongListItemType::ComingSoonItem: return comingSoonSongItemPrefab ? comingSoonSongItemPrefab : prefab;
    case SongListItemType::FilterItem: return filterItemPrefab;
    case SongListItemType::DeluxeUnlockListItem: return deluxeUnlockItemPrefab;
    case SongListItemType::DownloadProgressListItem: return totalDownloadProgressItemPrefab;
    case SongListItemType::RecordBoxListItem: return lockedRecordBoxItemPrefab;
    case SongListItemType::DeluxeNotUnlockedYet: return deluxeNotUnlockedYet;
    default: return headerPrefab;
  }
}

void SongCollection_SongListFiller::FillItem(int index, SongListItem* element) {
  SwayListFiller::FillItem(index, element);
  if (auto* song = As<SongListSongElement>(element)) song->SetCurrentPlayingBeatmap(currentPreviewingBeatmap);
}

void SongCollection_SongListFiller::OnLateUpdate() {
  if (!stickyFilter) return;
  const auto* row = FindListElement<SongCollection_SongList_FilterItem>();
  stickyFilter->Owner()->SetActive(!row || row->Placement()->Position().y > stickyFilter->Position().y);
}

void SongCollection_SongListFiller::ScrollToTop() {
  if (GetFlowList()->Initialized()) GetFlowList()->GoToStart();
}

Task<> SongCollection_SongListFiller::StartFtueScrollInAnimation() {
  constexpr float kLook = 0.5f, kForEachLine = 0.05f;  // seconds
  const InteractionLock lock(*eventBus, "SongCollectionScrollToTopAni");
  co_await NextFrame();
  if (GetFlowList()->Initialized()) {
    const int from = std::min(static_cast<int>(Configs().size()) - 1, ftueScrollAniFromItemIndex);
    const float seconds = static_cast<float>(from) * kForEachLine;
    GetFlowList()->GoToListItem(from, ListAnchor::Beginning, ItemAnchor::Beginning);
    co_await Wait(kLook);
    GetFlowList()->ScrollToListItem(0, ListAnchor::Beginning, ItemAnchor::Beginning, /*offset=*/0, seconds * 1000);
    co_await Wait(seconds);
  }
}

// ---- Taps

void SongCollection_SongListFiller::OnItemSelected(SongListItem* item, int actionId) {
  const auto action = static_cast<SongListAction>(actionId);
  if (action == SongListAction::ExplainDeluxe) return DeluxeUnlockedStandaloneDialog::Explain(*screenManager);
  const auto* row = Cast<SongListSongElement>(item);
  config::BeatmapTemplate* beatmap = item->Config().Song;
  if (!campaignSongs->IsUserPlayable(beatmap)) return playSong->ShowDisabledSongAttemptScreen(beatmap);
  if (action == SongListAction::PlayRegularSong)
    return SongItemSelected(/*isUnlocked=*/true, deluxeBeatmaps->GetCampaignVersion(beatmap));
  if (action == SongListAction::Liked) LikeAdded.Dispatch(row->HeartSourceLocation());
  if (action == SongListAction::Select && !row->IsUnlocked()) SendPreviewAnalyticsEvent(*beatmap);
  SongItemSelected(row->IsUnlocked(), beatmap);
}

void SongCollection_SongListFiller::SongItemSelected(bool isUnlocked, config::BeatmapTemplate* beatmap) {
  if (!isUnlocked) return SetCurrentPreviewingBeatmap(beatmap);
  const bool isOffline = networkMonitor->Reachability() == NetworkReachability::NotReachable;
  if (isOffline && !songAssetLoader->HasDownloadedAudioForSong(beatmap->Song()))
    return playSong->Warn(Lang::Tran("song-not-downloaded-offline"));
  SetCurrentPreviewingBeatmap(nullptr);
  playSong->SetSong(beatmap, SongSelectSourceType::SongCollection);
  eventBus->Fire(ShowSongCollectionEvent{ShowSongCollectionEvent::Style::WantsHide});
}

void SongCollection_SongListFiller::SendPreviewAnalyticsEvent(const config::BeatmapTemplate& beatmap) {
  if (!featureFlags->SendSongPreviewAnalyticsEvent()) return;
  appAnalytics->TrackEvent(
      DynamicEvent("beatmap.preview")
          .Add("beatmap_id", std::int64_t(beatmap.id))
          .Add("wishlist_beatmap_total", userLikedBeatmaps->GetTotalLikedBeatmaps()));
}

void SongCollection_SongListFiller::ResumeMusic() {
  if (currentPreviewingBeatmap) SetCurrentPreviewingBeatmap(currentPreviewingBeatmap);
  else playSong->PlayCurrentSong();
}

void SongCollection_SongListFiller::MarkPreviewedSong() {
  for (const Ref<SongListItem>& element : ActiveElements())
    if (auto* song = As<SongListSongElement>(element)) song->SetCurrentPlayingBeatmap(currentPreviewingBeatmap);
}

void SongCollection_SongListFiller::SetCurrentPreviewingBeatmap(config::BeatmapTemplate* beatmap) {
  currentPreviewingBeatmap = beatmap;
  MarkPreviewedSong();
  if (!beatmap) return;
  if (noxaudio::AudioTrigger* preview = gameConfig->Audio->SetMusicPreviewEvent())
    eventBus->Fire(PostAudioTrigger{preview});
  appMusicSelector->SelectMusic(beatmap->Song());
}

}  // namespace lumaro
