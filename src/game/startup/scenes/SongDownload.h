#pragma once
#include "core/tasks/Task.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

class AppAssetBundleQueue;
class LoadingScreenController;

// Waits behind the loading screen until all data of a song is on the device.
class SongDownload final : public Object {
 public:
  // Returns false if the download fails or makes no progress.
  Task<bool> Finish(Ref<DiContainer> song, Ptr<config::BeatmapTemplate> beatmap);
  bool IsStorageLow() const;

 private:
  Inject<AppAssetBundleQueue> downloads;
  Inject<LoadingScreenController> loadingScreenController;
};

}  // namespace lumaro
