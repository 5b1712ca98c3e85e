#include "game/startup/scenes/SongDownload.h"

#include "game/app/contexts/DiContext.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/SongSelectDataDownloadScreen.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

Task<bool> SongDownload::Finish(Ref<DiContainer> song, Ptr<config::BeatmapTemplate> beatmap) {
  Ref<SongSelectDataDownloadScreen> data =
      song->Resolve<EngineFactory>()->AddComponent<SongSelectDataDownloadScreen>(*(*DiSceneContext::Current)->Owner());
  if (IsStorageLow()) downloads->ResumeDownloads();  // the player may have freed some storage
  downloads->TryAgainAtOnce();
  data->Setup({beatmap});
  float furthest = 0;
  while (!data->DownloadComplete() && !data->HasFailed()) {
    co_await NextFrame();
    furthest = std::max(furthest, data->GetDownloadProgress());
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
