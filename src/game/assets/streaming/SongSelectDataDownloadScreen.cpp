#include "game/assets/streaming/SongSelectDataDownloadScreen.h"

#include "engine/ui/Image.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/BeatmapDataAssetsLoader.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro {

static constexpr const char* kDownloadChannel = "SongAssets";

// Seconds without any progress of the download. A transfer without data fails after 10 seconds, and a second attempt
// follows.
static constexpr double kLongestStandstill = 20;
// The same while downloads are paused because the storage is full. Data on the device still loads.
static constexpr double kLongestWaitWithoutRoom = 2;

float SongSelectDataDownloadScreen::DataProgress::TotalProgress() const {
  const float notes = NumBeatmaps == 0 ? 1 : static_cast<float>(NumBeatmapsLoaded) / NumBeatmaps;
  return std::clamp((ArtworkProgress + AudioProgress + notes) / 3, 0.0f, 1.0f);
}

void SongSelectDataDownloadScreen::Setup(const Beatmaps& beatmaps, Callback<> callback) {
  onEnd = std::move(callback);
  downloadComplete = hasFailed = false;
  furthest = 0;
  lastArrival = FrameClock::Current().RealtimeSinceStartup();
  for (const auto& beatmap : beatmaps) {
    if (!beatmap || !beatmap->Song()) continue;
    config::BeatmapVariant* variant = logic::GetBeatmapVariant(beatmap.get());
    Follow(beatmap->Song(), variant);
    if (variant) LoadNotes(variant, beatmap->Song()->id);
  }
  OnUpdate();
}

void SongSelectDataDownloadScreen::Follow(
    const Ptr<config::SongTemplate>& song, const config::BeatmapVariant* variant) {
  auto [progress, isNew] = dataProgress.try_emplace(song->id);
  if (!isNew) return;
  progress->second.Song = song;
  if (songAssetLoader->HasDownloadedAudioForSong(song.get())) {
    progress->second.AudioProgress = 1;
  } else {
    Logger::LogCh(kDownloadChannel, Concat("DataDownload: Not downloaded the audio for ", song->idLabel));
    songAssetLoader->RequestSongAudioDownloadUpdates(
        song, this, /*activateDownload=*/true, /*notifyImmediately=*/false);
  }
  if (variant && song->CoverArtAsset())
    Logger::LogCh(kDownloadChannel, Concat("DataDownload: Not downloaded the artwork for ", variant->idLabel));
  songAssetLoader->RequestSongArtwork(song, this, /*notifyImmediately=*/false);
}

void SongSelectDataDownloadScreen::LoadNotes(const Ptr<config::BeatmapVariant>& variant, std::uint32_t songId) {
  if (!beatmapDataAssetsLoader->IsDataInAssetBundle(*variant)) return;
  if (!beatmapDataAssetsLoader->IsBeatmapDataLoaded(*variant))
    Logger::LogCh(kDownloadChannel, Concat("DataDownload: Not downloaded the beatmap for ", variant->idLabel));
  ++dataProgress[songId].NumBeatmaps;
  beatmapDataAssetsLoader->EnsureBeatmapDataLoaded(
      variant, {this, [this, songId] { ++dataProgress[songId].NumBeatmapsLoaded; }},
      {this, [this] { hasFailed = true; }});
}

void SongSelectDataDownloadScreen::SongAudioLoadUpdate(
    SongAudioLoadState loadState, const SongAudioLoadData& loadData) {
  const bool isComing = loadState == SongAudioLoadState::Downloading || loadState == SongAudioLoadState::AudioAvailable;
  dataProgress[loadData.SongTemplate->id].AudioProgress = isComing ? loadData.Progress : 0;
}

// A missing cover does not prevent playing.
void SongSelectDataDownloadScreen::SongArtworkLoadUpdate(SongArtworkLoadState, const SongArtworkLoadData& loadData) {
  dataProgress[loadData.SongTemplate->id].ArtworkProgress = loadData.Progress;
}

float SongSelectDataDownloadScreen::GetDownloadProgress() const {
  float sum = 0;
  for (const auto& [id, progress] : dataProgress) sum += progress.TotalProgress();
  return dataProgress.empty() ? 1 : sum / dataProgress.size();
}

void SongSelectDataDownloadScreen::OnUpdate() {
  if (downloadComplete) return;
  if (progressFill) progressFill->SetFillAmount(GetDownloadProgress());
  downloadComplete =
      std::ranges::all_of(dataProgress, [](const auto& each) { return each.second.TotalProgress() >= 1; });
  if (!downloadComplete) CheckStandstill();
  if (!downloadComplete && !hasFailed) return;
  if (const Callback<> callback = std::exchange(onEnd, {})) callback();
}

void SongSelectDataDownloadScreen::CheckStandstill() {
  const double now = FrameClock::Current().RealtimeSinceStartup();
  if (GetDownloadProgress() > furthest) {
    furthest = GetDownloadProgress();
    lastArrival = now;
  }
  const bool isStorageLow = downloads->ActiveState() == AppAssetBundleQueue::eActiveState::PausedStorageLow;
  if (now - lastArrival > (isStorageLow ? kLongestWaitWithoutRoom : kLongestStandstill)) hasFailed = true;
}

void SongSelectDataDownloadScreen::OnDestroyed() {
  for (const auto& [id, progress] : std::exchange(dataProgress, {})) {
    songAssetLoader->StopCaringAboutSongAudioDownload(progress.Song.get(), this);
    songAssetLoader->StopCaringAboutSongArtwork(progress.Song.get(), this);
  }
}

}  // namespace lumaro
