#include "game/startup/scenes/SongDownload.h"

#include "game/app/contexts/DiContext.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/SongSelectDataDownloadScreen.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

// Seconds without any progress of the download. A transfer without data fails after 10 seconds, and a second attempt
// follows.
static constexpr double kLongestStandstill = 20;
// The same while downloads are paused because the storage is full. Data on the device still loads.
static constexpr double kLongestWaitWithoutRoom = 2;

Task<bool> SongDownload::Finish(Ref<DiContainer> song, Ptr<config::BeatmapTemplate> beatmap) {
  Ref<SongSelectDataDownloadScreen> data =
      song->Resolve<EngineFactory>()->AddComponent<SongSelectDataDownloadScreen>(*(*DiSceneContext::Current)->Owner());
  if (IsStorageLow()) downloads->ResumeDownloads();  // the player may have freed some storage
  downloads->TryAgainAtOnce();
  data->Setup({beatmap});
  float furthest = 0;  // an interrupted download starts again at 0, which must not count as progress
  double lastArrival = FrameClock::Current().RealtimeSinceStartup();
  while (!data->DownloadComplete() && !data->HasFailed()) {
    co_await NextFrame();
    const double now = FrameClock::Current().RealtimeSinceStartup();
    if (data->GetDownloadProgress() > furthest) {
      furthest = data->GetDownloadProgress();
      lastArrival = now;
    }
    if (now - lastArrival > (IsStorageLow() ? kLongestWaitWithoutRoom : kLongestStandstill)) break;
    loadingScreenController->SetProgress(0.3f + 0.3f * furthest);
  }
  const bool isComplete = data->DownloadComplete();
  if (!isComplete) Logger::WarnCh("SongAssets", Concat("The song cannot be downloaded: ", beatmap->idLabel));
  Destroy(data);
  co_return isComplete;
}

bool SongDownload::IsStorageLow() const {
  return downloads->ActiveState() == AppAssetBundleQueue::eActiveState::PausedStorageLow;
}

}  // namespace lumaro
