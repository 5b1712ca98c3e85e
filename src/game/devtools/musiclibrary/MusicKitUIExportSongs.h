#pragma once
#include "game/devtools/musiclibrary/ExportFolder.h"
#include "game/devtools/musiclibrary/MusicKitSongExport.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

namespace musickit {
class MusicKitController;
}
class UIButton;

// Searches all storefronts for the ids of the game's songs. It writes them to files for five songs each
// (MusicKitSongExport.h). An interrupted export continues where it stopped.
class MusicKitUIExportSongs final : public Component {
 public:
  static constexpr const char* EXPORT_FOLDER_NAME = "MusicKitSongs";
  static constexpr int kSongsInBatch = 5;

  Signal<std::optional<float>> OnProgress;  // percent; nullopt when the export has ended

  static std::string GetProgressText(float totalProgress, float batchProgress, int batchIndex, int batchCount);
  std::string GetExportPathForBatch(int batch) const { return folder.PathOf(Concat("ExportSong_", batch, ".txt")); }
  void OnInjected() override;

 private:
  enum class VisualState { Init, Exporting };
  using Songs = std::vector<Ptr<config::SongTemplate>>;

  void StartExport();
  Task<> Export();
  // Returns false when some searches failed.
  Task<bool> ExportBatch(int batch, int batchCount, std::vector<musickit::Storefront> storefronts);
  Songs SongsToSearch(int batch) const;
  void CacheExportedData();
  bool HasCacheForSongTemplate(const config::SongTemplate& song) const;
  void ShowStatus(const std::string& text);    // also ends the display of progress
  void ShowProgress(const std::string& text);  // also starts the display of progress

  Inject<songconfig::SongConfig> songConfig;
  Inject<musickit::MusicKitController> musicKitController;

  Ref<Component> taskOwner;  // the screen, so that an export continues while another panel is shown
  Ref<FlowMultiToggle> toggleState;
  Ref<Label> progressText, statusText;
  Ref<UIButton> exportButton, exportUnmatchedButton, clearProgressButton, shareProgressButton;
  const ExportFolder folder{EXPORT_FOLDER_NAME};
  VisualState visualState = VisualState::Init;
  OrderedMap<std::uint32_t, std::vector<MusicKitSongExportedCSVData>> exportedCSVDataBySongId;

 public:
  using Self = MusicKitUIExportSongs;
  using Authored =
      Fields<Component, &Self::taskOwner, &Self::toggleState, &Self::progressText, &Self::statusText,
             &Self::exportButton, &Self::exportUnmatchedButton, &Self::clearProgressButton, &Self::shareProgressButton>;
};

}  // namespace lumaro
