/*
 * Searches for the game's songs in batches and saves each batch as soon as it is answered, so a
 * later export can skip what is already in the files. StartExport starts the coroutine Export,
 * which gets the storefronts, reads the earlier files into exportedCSVDataBySongId and then awaits
 * ExportBatch for one batch after another. All of them share visualState: while it is Exporting, a
 * second start and the clearing of the folder are refused.
 */
#include "game/devtools/musiclibrary/MusicKitUIExportSongs.h"

#include <filesystem>

#include "game/services/musiclibrary/IMusicKitAPI.h"
#include "game/services/musiclibrary/MusicKitController.h"
#include "game/services/musiclibrary/MusicKitLog.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/songs.h"
#include "model/songconfig.h"

namespace lumaro {

// Rounds before splitting the number: 7.046 gives 705 hundredths and "7.05".
static std::string TwoDecimals(float number) {
  const auto hundredths = static_cast<int>(std::lround(number * 100));
  return Concat(hundredths / 100, ".", hundredths % 100 < 10 ? "0" : "", hundredths % 100);
}

void MusicKitUIExportSongs::OnInjected() {
  for (const Ref<UIButton>& button : {exportButton, exportUnmatchedButton})
    button->AddListener({this, &Self::StartExport});
  clearProgressButton->AddListener(
      {this, [this] {
         if (visualState != VisualState::Exporting) folder.Clear();
       }});
  shareProgressButton->AddListener({this, [this] { folder.Share(); }});
  ShowStatus("Ready For Export");
}

// Each way out of Export has to end here. Otherwise the state stays Exporting, and neither a new
// export nor clearing is possible. The empty progress also removes the percentage from the menu
// button.
void MusicKitUIExportSongs::ShowStatus(const std::string& text) {
  visualState = VisualState::Init;
  statusText->SetText(text);
  toggleState->SetStateActive("Exporting", false);
  OnProgress.Dispatch({});
}

void MusicKitUIExportSongs::ShowProgress(const std::string& text) {
  visualState = VisualState::Exporting;
  progressText->SetText(text);
  toggleState->SetStateActive("Exporting", true);
}

std::string MusicKitUIExportSongs::GetProgressText(
    float totalProgress, float batchProgress, int batchIndex, int batchCount) {
  return Concat("Exporting Song Data.\nBatch ", batchIndex + 1, "/", batchCount, " Progress ",
                TwoDecimals(batchProgress * 100), "%\nTotal Progress ", TwoDecimals(totalProgress * 100), "%");
}

void MusicKitUIExportSongs::StartExport() {
  if (visualState == VisualState::Exporting) return;
  // Sets the state before the coroutine starts, so another press already finds it busy.
  ShowProgress("Initalising Export...");
  taskOwner->StartCoroutine(Export());
}

Task<> MusicKitUIExportSongs::Export() {
  ShowProgress("Getting storefronts");
  const auto storefronts = co_await musicKitController->MusicKitApi().GetStorefronts();
  if (!storefronts.HasResults()) {
    ShowStatus("Error getting storefronts");
    co_return;
  }
  ShowProgress("Caching Previous Data");
  CacheExportedData();
  // Rounds up so that the rest gets a batch of its own: with 10 songs to a batch, 25 songs need
  // (25 + 9) / 10 = 3. Without songs there are no batches, and the export counts as complete.
  const int batchCount = (static_cast<int>(songConfig->Songs.size()) + kSongsInBatch - 1) / kSongsInBatch;
  bool isComplete = true;
  for (int batch = 0; batch < batchCount; ++batch) {
    const bool isAnswered = co_await ExportBatch(batch, batchCount, storefronts.Response->data);
    isComplete &= isAnswered;
    // If the player is still signed in, a failed batch does not stop the remaining ones.
    if (!isAnswered && !musicKitController->MusicKitApi().IsSignedIn()) break;  // the other searches would fail too
  }
  ShowStatus(isComplete ? "Export Complete" : "Some searches failed. Export again to repeat them");
}

Task<bool> MusicKitUIExportSongs::ExportBatch(
    int batch, int batchCount, std::vector<musickit::Storefront> storefronts) {
  const auto show = [this, batch, batchCount](musickit::SongSearcher_AllSongsInAllStorefronts_Progress progress) {
    // Finished batches count as whole ones. Halfway through the second of four, this is (0.5 + 1)
    // / 4 = 0.375, shown as "Batch 2/4" and "Total Progress 37.50%".
    const float total = (progress.OverallProgress + static_cast<float>(batch)) / static_cast<float>(batchCount);
    ShowProgress(GetProgressText(total, progress.OverallProgress, batch, batchCount));
    OnProgress.Dispatch(total * 100);
  };
  const Songs songs = SongsToSearch(batch);
  const auto found =
      co_await musicKitController->SongSearcher().SearchGameSongsInAllStorefronts(songs, storefronts, {this, show});
  for (const Ptr<config::SongTemplate>& song : songs)
    if (!found.SongInAllStorefrontBySongId.contains(song->id))
      Logger::LogCh(musickit::kMusicKitChannel, Concat("No match for song ", song->id, ":", song->idLabel));
  std::filesystem::create_directories(folder.Path());
  // The qualified name is needed because the member function Export hides the free one.
  lumaro::Export(found, GetExportPathForBatch(batch));
  // False if any song has an unanswered search. When every song of the batch was skipped, there is
  // nothing to check, and the result is true.
  co_return std::ranges::all_of(
      found.SongInAllStorefrontBySongId, [](const auto& song) { return song.second.AllAnswered; });
}

MusicKitUIExportSongs::Songs MusicKitUIExportSongs::SongsToSearch(int batch) const {
  Songs songs;
  // The last batch may be shorter, so its end is limited to the number of songs.
  const auto end = std::min<std::size_t>((batch + 1) * kSongsInBatch, songConfig->Songs.size());
  for (std::size_t i = batch * kSongsInBatch; i < end; ++i) {
    config::SongTemplate& song = songConfig->Songs[i];
    // The first reason that applies is logged, and null means that the song is searched for. A
    // song that the service did not have counts as cached too, because its line with empty fields
    // was imported.
    const char* whyNot =
        song.MusicKitData()             ? "MusicKitData already Matched"
        : HasCacheForSongTemplate(song) ? "Has Cached Export"
        : song.ISRC.empty()
            ? "No ISRC"
            : nullptr;
    if (whyNot) {
      Logger::LogCh(musickit::kMusicKitChannel, Concat("Skipping song ", song.id, ":", song.idLabel, " as ", whyNot));
      continue;
    }
    Logger::LogCh(musickit::kMusicKitChannel, "Want to search for " + song.idLabel);
    songs.emplace_back(&song);
  }
  return songs;
}

// Reads the files of all batches, because some of them may have been deleted.
void MusicKitUIExportSongs::CacheExportedData() {
  // Starting from nothing means that songs whose files were deleted are searched for again.
  exportedCSVDataBySongId.clear();
  for (const std::string& file : folder.Files())
    for (auto& record : MusicKitSongExportedCSVData::ImportListFromFile(file, *songConfig)) {
      // The id is read before the record is moved away. The song cannot be null here, because the
      // import keeps only records with a known song.
      const std::uint32_t id = record.SongTemplate->id;
      exportedCSVDataBySongId[id].push_back(std::move(record));
    }
}

bool MusicKitUIExportSongs::HasCacheForSongTemplate(const config::SongTemplate& song) const {
  return exportedCSVDataBySongId.contains(song.id);
}

}  // namespace lumaro
