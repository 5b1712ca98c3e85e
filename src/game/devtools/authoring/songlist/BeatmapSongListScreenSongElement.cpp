/*
 * Fills one row of the song list and keeps its status text up to date. SetupVisuals drops the
 * listener for the previous song, takes over the new entry and asks one loader for the notes and
 * another for the state of the music. Both answers lead to UpdateInfo, and OnButtonClicked uses
 * the same two facts to choose between selecting the row and starting the download.
 */
#include "game/devtools/authoring/songlist/BeatmapSongListScreenSongElement.h"

#include "game/assets/streaming/BeatmapDataAssetsLoader.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void BeatmapSongListScreenSongElement::OnInjected() {
  button->AddListener({this, &BeatmapSongListScreenSongElement::OnButtonClicked});
  previewButton->AddListener({this, &BeatmapSongListScreenSongElement::OnPreviewClicked});
}

// The loader was given a pointer to this row, so the row must withdraw it before it goes away.
void BeatmapSongListScreenSongElement::OnDestroyed() { StopListeningToSongDownloadUpdates(); }

void BeatmapSongListScreenSongElement::StopListeningToSongDownloadUpdates() {
  if (songTemplate && songAssetLoader) songAssetLoader->StopCaringAboutSongAudioDownload(songTemplate.get(), this);
}

void BeatmapSongListScreenSongElement::SetupVisuals() {
  // Must come before songTemplate changes, because the loader needs the old song to find what to
  // stop.
  StopListeningToSongDownloadUpdates();
  beatmapVariant = Config() ? Config()->Variant : nullptr;
  songTemplate = Config() ? Config()->SongTemplate : nullptr;
  if (!songTemplate && beatmapVariant) songTemplate = beatmapVariant->Song();
  // Both states are reset before the requests below, since an immediate answer may arrive while
  // this method still runs. A later reset would wipe that answer out.
  beatmapDataLoaded = false;
  songAudioLoadState = SongAudioLoadState::Unknown;
  if (!Config() || !songTemplate || !beatmapVariant) return;

  ShowSelected();
  songInfo->Setup(*songTemplate, beatmapVariant.get());
  beatmapId->SetLocalisedText(Concat(beatmapVariant->idLabel, " : ", beatmapVariant->Description));
  // Showing a row only asks for news of the music. The download waits for a tap.
  songAssetLoader->RequestSongAudioDownloadUpdates(
      songTemplate, this, /*activateDownload=*/false, /*notifyImmediately=*/true);
  // If the notes cannot be loaded, the loader logs the reason and the row still says that they are missing.
  beatmapDataAssetsLoader->EnsureBeatmapDataLoaded(
      beatmapVariant, {this, [this, variant = beatmapVariant] { OnBeatmapDataLoaded(variant); }});
}

// The row may already show another variant.
void BeatmapSongListScreenSongElement::OnBeatmapDataLoaded(const Ptr<config::BeatmapVariant>& variant) {
  if (!Config() || beatmapVariant != variant) return;
  beatmapDataLoaded = true;
  UpdateInfo();
}

void BeatmapSongListScreenSongElement::SongAudioLoadUpdate(
    SongAudioLoadState loadState, const SongAudioLoadData& loadData) {
  songAudioLoadState = loadState;
  songAudioLoadData = loadData;
  UpdateInfo();
}

void BeatmapSongListScreenSongElement::UpdateInfo() {
  // Missing notes hide the state of the music, even while it downloads.
  if (!beatmapDataLoaded) return UpdateAssetInfo("<color=red>Beatmap Asset Not Downloaded</color>");
  switch (songAudioLoadState) {
    case SongAudioLoadState::Unknown: return UpdateAssetInfo("<color=red>Asset Unknown</color>");
    case SongAudioLoadState::NotDownloading: return UpdateAssetInfo("<color=blue>Not Downloading</color>");
    case SongAudioLoadState::InDownloadQueue: return UpdateAssetInfo("<color=yellow>Download Queued</color>");
    case SongAudioLoadState::Downloading: {
      // Rounds to the nearest whole number before the cast: a progress of 0.426 gives 43, where a
      // plain cast would give 42.
      const int percent = TruncToInt(std::nearbyint(songAudioLoadData.Progress * 100));
      return UpdateAssetInfo(Concat("<color=orange>Downloading ", percent, "</color>"));
    }
    case SongAudioLoadState::AudioAvailable: return UpdateAssetInfo("<color=green>Asset Ready</color>");
  }
}

void BeatmapSongListScreenSongElement::UpdateAssetInfo(std::string_view info) {
  if (assetInfo) assetInfo->SetLocalisedText(info);
}

// Reads Config() without a check, so callers must make sure that the row has an entry.
void BeatmapSongListScreenSongElement::ShowSelected() {
  if (backgroundImage) backgroundImage->SetActive(!Config()->Selected);
  if (backgroundSelectedImage) backgroundSelectedImage->SetActive(Config()->Selected);
}

void BeatmapSongListScreenSongElement::OnButtonClicked() {
  // A tap has no effect while the music is unknown, queued or downloading, or when it is there but
  // the notes are not.
  if (!Config() || !songTemplate) return;
  if (beatmapDataLoaded && songAudioLoadState == SongAudioLoadState::AudioAvailable) {
    // The flag is kept in the entry, not in the row, so it survives when the row shows another
    // entry. It changes before the callback, which therefore sees the new value.
    Config()->Selected = !Config()->Selected;
    ShowSelected();
    if (Config()->OnSongMenuItemSelected) Config()->OnSongMenuItemSelected(this);
  } else if (songAudioLoadState == SongAudioLoadState::NotDownloading) {
    // The row has been listening since SetupVisuals without asking for a download. It ends that
    // request and makes a new one that starts the download.
    StopListeningToSongDownloadUpdates();
    songAssetLoader->RequestSongAudioDownloadUpdates(
        songTemplate, this, /*activateDownload=*/true, /*notifyImmediately=*/true);
  }
}

void BeatmapSongListScreenSongElement::OnPreviewClicked() {
  if (Config() && Config()->OnSongMenuItemPreviewSelected) Config()->OnSongMenuItemPreviewSelected(this);
}

}  // namespace lumaro
