/*
 * Follows the audio download of one song and turns each update into toggle states and a progress
 * value. Setup() subscribes to the loader, Clear() unsubscribes, and updates arrive in
 * SongAudioLoadUpdate(). A song whose audio is there but whose beatmap data is not counts as still
 * downloading. A second component reads the totals of the whole queue each frame.
 */
#include "game/frontend/songinfo/SongDownloadProgressElement.h"

#include "game/assets/streaming/BeatmapDataAssetsLoader.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/ProgressBar.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro {

using ActiveState = AppAssetBundleQueue::eActiveState;

void SongDownloadProgressElement::OnStarted() {
  if (resumeBtn) resumeBtn->AddListener({assetBundleQueue, &AppAssetBundleQueue::ResumeDownloads});
}

void SongDownloadProgressElement::Setup(Ptr<config::SongTemplate> song, Ptr<config::BeatmapVariant> variant) {
  if (!song && variant) song = variant->Song();
  if (song == Song) return;
  // Must run before `Song` changes, because it unsubscribes with the old song.
  Clear();
  Song = song;
  beatmapVariant = variant;
  // Audio that is already on the device needs no subscription, so the final state is shown
  // directly.
  if (songAssetLoader->HasDownloadedAudioForSong(Song.get()))
    return SongAudioLoadUpdate(SongAudioLoadState::AudioAvailable, {Song, 1});
  // This only watches: it starts no download, but asks for the present state right away.
  songAssetLoader->RequestSongAudioDownloadUpdates(Song, this, /*activateDownload=*/false, /*notifyImmediately=*/true);
  if (resumeBtn) pauseChangedListener->Add(this, &SongDownloadProgressElement::OnPauseChanged);
}

void SongDownloadProgressElement::Clear() {
  // A repeated call does nothing, as `Song` is null by then. The loader is checked because
  // OnDestroyed() also ends up here.
  if (Song && songAssetLoader) {
    songAssetLoader->StopCaringAboutSongAudioDownload(Song.get(), this);
    pauseChangedListener->Remove(this, &SongDownloadProgressElement::OnPauseChanged);
  }
  Song = nullptr;
  beatmapVariant = nullptr;
}

void SongDownloadProgressElement::Hide() {
  if (state) {
    for (const char* each : {"Downloading", "DownloadQueued", "Downloaded"}) state->SetStateActive(each, false);
    if (resumeBtn) state->SetStateActive("Paused", false);
  }
  // Ends the subscription too, or the next update would switch a state on again.
  Clear();
}

void SongDownloadProgressElement::SongAudioLoadUpdate(SongAudioLoadState loadState, const SongAudioLoadData& loadData) {
  using Load = SongAudioLoadState;
  if (downloadProgress) downloadProgress->SetValue(loadData.Progress);
  if (!state) return;
  if (loadState == Load::AudioAvailable && beatmapVariant &&
      !beatmapDataAssetsLoader->IsBeatmapDataLoaded(*beatmapVariant)) {
    WaitForBeatmapData();
    loadState = Load::Downloading;
  }
  // Finished audio is never shown as paused, and without a resume button nothing is.
  const bool isPaused = resumeBtn && loadState != Load::AudioAvailable && assetBundleQueue->IsPaused();
  if (resumeBtn) state->SetStateActive("Paused", isPaused);
  if (resumeBtn && pausedTxt)
    pausedTxt->SetLoc(assetBundleQueue->ActiveState() == ActiveState::PausedStorageLow
                          ? "song-download-progress-low-storage"
                          : "song-download-progress-syncing-paused");
  state->SetStateActive("Downloading", loadState == Load::Downloading && !isPaused);
  // A song that is not downloading also counts as queued, even during a pause. One that is really
  // in the queue gives way to "Paused".
  state->SetStateActive(
      "DownloadQueued", loadState == Load::NotDownloading || (loadState == Load::InDownloadQueue && !isPaused));
  state->SetStateActive("Downloaded", loadState == Load::AudioAvailable);
}

// If the beatmap data cannot be loaded, the state stays "Downloading", because the song cannot be played.
void SongDownloadProgressElement::WaitForBeatmapData() {
  beatmapDataAssetsLoader->EnsureBeatmapDataLoaded(
      beatmapVariant, {this, [this, variant = beatmapVariant] {
                         // The load may finish after Setup() or Clear() has changed the variant.
                         // The captured one shows whether the result still matters.
                         if (variant == beatmapVariant)
                           SongAudioLoadUpdate(SongAudioLoadState::AudioAvailable, {Song, 1});
                       }});
}

void SongDownloadProgressElement::OnPauseChanged(const AppAssetBundleDownloadActiveChanged&) {
  // The signal says nothing about this song, so the loader is asked to report again.
  // SongAudioLoadUpdate() then reads the new pause state.
  songAssetLoader->NotifyCurrentSongAudioDownloadUpdate(Song, this);
}

void TotalDownloadProgressElement::OnUpdate() {
  // The queue is optional. Without it both counts are 0 and "HasItems" goes off.
  const int total = assetBundleQueue ? assetBundleQueue->TotalQueuedToDownloadCount() : 0;
  const int done = assetBundleQueue ? assetBundleQueue->TotalDownloadedCount() : 0;
  if (total > 0 && progressTxt)
    progressTxt->SetText(
        SwayLang::GetTranslator("bundle-progress").Bind("amount", done).Bind("total", total).ToString());
  // The check prevents a division by zero, and the casts keep the fraction: 3 of 8 gives 0.375.
  if (total > 0 && fillImage) fillImage->SetValue(static_cast<float>(done) / static_cast<float>(total));
  if (state) state->SetStateActive("HasItems", total > 0);
}

}  // namespace lumaro
