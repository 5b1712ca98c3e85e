#include "game/startup/session/SessionContent.h"

#include "game/assets/GameDrovikAssetLoader.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/services/remoteconfig/CMSManager.h"
#include "game/startup/session/SessionStartupCoroutineRunner.h"
#include "model/assetspatch.h"

namespace lumaro {

static constexpr int kRefreshFailed = 121;

// Reads the databases again. Returns false when one of them has another version now.
static bool ClearCMSCaches(const std::vector<Ref<ConfigHandleBase>>& handles) {
  bool allSame = true;
  for (const Ref<ConfigHandleBase>& handle : handles)
    if (auto* refreshing = As<IVantorConfigShouldRefresh>(handle);
        refreshing && refreshing->ShouldRefreshOnSessionStart())
      allSame &= refreshing->RefreshNow();
  return allSame;
}

Task<bool> SessionContent::DownloadCMS(Ref<CMSManager> cmsManager) {
  Config& configs = Config::Handles();
  if (!AppProfile::StartupTypeDownloadsCMS()) {
    if (AppConfig::AppConnectivity() != AppConfig::AppConnectivityType::OfflineWithRemoteBundles) co_return true;
    Logger::LogCh(kCmsChannel, "About to apply AssetsPatch, URL:", configs.AssetPatchConfigHandle->Data().downloadUrl);
    ApplyAssetsPatch();
    co_return true;
  }
  const auto fetch = [&](void (SessionContent::*onError)(const CMSError&)) {
    return cmsManager->Fetch(
        sessionStartupCoroutineRunner.get(), configs.AllCmsServiceSyncedConfigHandles, {.onError = {this, onError}});
  };
  co_await fetch(&SessionContent::OnFirstError);
  if (isListOld) co_await fetch(&SessionContent::OnError);
  if (!errors->HasQueuedIncident() && !ClearCMSCaches(configs.AllCmsServiceSyncedConfigHandles))
    errors->Throw(New<LumaroErrorIncident>(kRefreshFailed, "", "Failed to refresh cms on session start"));
  if (errors->HasQueuedIncident()) co_return false;
  configs.LangConfigHandle->ApplyConfigToLang();
  ApplyAssetsPatch();
  co_return true;
}

// If new content is published after the server has sent the list of files, their checksums differ from those in the
// list. The next list has the new ones.
void SessionContent::OnFirstError(const CMSError& error) {
  if (error.Code == CMSError::CheckSumFailed) isListOld = true;
  else OnError(error);
}

void SessionContent::OnError(const CMSError& error) {
  if (error.Code == CMSError::DownloadFailed)
    errors->ThrowNonCritical(CommsBootstrap::GetGenericDisconnectedMessage(), error.Code);
  else
    errors->Throw(
        New<LumaroErrorIncident>(error.Code, "", Concat("Cms download error ", error.Code, ": ", error.Message)));
}

void SessionContent::ApplyAssetsPatch() {
  assetLoader->ApplyAssetsPatch(Config::Handles().AssetPatchConfigHandle->Data());
}

}  // namespace lumaro
