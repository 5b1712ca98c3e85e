#include "game/ui/loading/LoadingScreenLiveOpsController.h"

#include "core/random/QVRandom.h"
#include "engine/render/Texture2D.h"
#include "game/app/lifecycle/VantorAppTime.h"
#include "logic/utilities/VantorTime.h"
#include "model/imagestreaming.h"
#include "model/liveopsloadingscreenconfig.h"

namespace lumaro {

DateTime LoadingScreenLiveOpsController::TimeNow() const {
  return VantorTime ? VantorTime->Timestamp() : vantorAppTime->UTCNow();
}

// Also keeps the screens whose period has not started yet, so that their pictures can be downloaded in time.
void LoadingScreenLiveOpsController::RefreshScreens(
    const liveopsloadingscreenconfig::LiveOpsLoadingScreenConfig& config) {
  EndDownload(eState::Invalid);
  allScreenData.clear();
  for (Template& screen : config.loadingScreens) {
    if (screen.timeLimited && screen.endTime() < TimeNow()) continue;
    eState state = eState::Invalid;
    if (screen.mainImage) {
      const bool isHere = streamableImageController->TestImageDownloaded(*screen.mainImage);
      state = isHere ? eState::Available : eState::NotDownloaded;
    }
    allScreenData.push_back({&screen, state});
  }
  ActivateDownloadIfNecessary();
}

LoadingScreenLiveOpsController::LiveOpsLoadingScreenData* LoadingScreenLiveOpsController::FirstIn(eState state) {
  auto found = std::ranges::find(allScreenData, state, &LiveOpsLoadingScreenData::State);
  return found == allScreenData.end() ? nullptr : &*found;
}

void LoadingScreenLiveOpsController::ActivateDownloadIfNecessary() {
  LiveOpsLoadingScreenData* next = FirstIn(eState::NotDownloaded);
  if (!next) return;
  next->State = eState::Downloading;
  streamableImageController->LoadImage(
      next->LiveOpsLoadingScreen->mainImage, {this, &LoadingScreenLiveOpsController::OnLoadComplete});
}

void LoadingScreenLiveOpsController::OnLoadComplete(Ref<Texture2D> texture) {
  EndDownload(texture ? eState::Available : eState::Invalid);
  ActivateDownloadIfNecessary();
}

// Releases the picture from memory. Its file stays on the device.
void LoadingScreenLiveOpsController::EndDownload(eState outcome) {
  LiveOpsLoadingScreenData* data = FirstIn(eState::Downloading);
  if (!data) return;
  data->State = outcome;
  streamableImageController->RemoveInterestInImage(
      data->LiveOpsLoadingScreen->mainImage, {this, &LoadingScreenLiveOpsController::OnLoadComplete});
}

LoadingScreenLiveOpsController::Template* LoadingScreenLiveOpsController::GetAvailableLoadingScreen() const {
  const DateTime now = TimeNow();
  std::vector<Template*> due;
  for (const auto& [screen, state] : allScreenData)
    if (state == eState::Available &&
        (!screen->timeLimited || (screen->startTime() <= now && now <= screen->endTime())))
      due.push_back(screen.get());
  return QVRandom::Shared().PickOne(due);
}

std::string LoadingScreenLiveOpsController::DebugLoadingScreens() const {
  std::string lines = allScreenData.empty() ? "No LiveOpsLoadingScreens" : "LiveOpsLoadingScreens:";
  for (const auto& [screen, state] : allScreenData)
    lines += Concat("\nLiveOpsLoadingScreen ", screen->id, "(", screen->idLabel, ") State:", EnumName(state));
  return lines;
}

}  // namespace lumaro
