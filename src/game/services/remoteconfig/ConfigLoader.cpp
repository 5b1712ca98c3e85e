#include "game/services/remoteconfig/ConfigLoader.h"

#include "core/logging/Log.h"
#include "data/ChecksumCalculator.h"
#include "net/patches/BinaryPatchUtil.h"

namespace lumaro {

static constexpr const char* CH = kCmsChannel;

ConfigLoader::ConfigLoader(Ref<ConfigHandleBase> configHandle, DownloadSettings settings,
                           Callback<const CMSError&> onError)
    : configHandle(std::move(configHandle)), settings(settings), onError(std::move(onError)) {
  ReloadClientInfo();
}

void ConfigLoader::ReloadClientInfo() {
  ClientInfo->type = configHandle->Name();
  ClientInfo->version = configHandle->Version();  // this loads the database, which sets the checksum
  ClientInfo->variant = configHandle->PreferredVariant();
  ClientInfo->checksum = configHandle->Checksum();
}

Task<> ConfigLoader::Refresh(List<CMSMetaInfo> serverInfos, bool applyImmediate,
                             Callback<ConfigLoader*> onReadyToApply) {
  const std::string name = configHandle->Name();
  for (CMSMetaInfo& info : serverInfos)
    if (info.type == name && !ServerInfo) ServerInfo = &info;
  if (!ServerInfo || (ServerInfo->version == ClientInfo->version && ServerInfo->checksum == ClientInfo->checksum))
    co_return;
  Logger::DebugCh(
      CH,
      Concat("Fetching CMS Version ", name, " localVersion=", ClientInfo->version, " serverVersion=",
             ServerInfo->version, " localCheckSum=", ClientInfo->checksum, " serverCheckSum=", ServerInfo->checksum));
  if (!ServerInfo->patchUrl.empty()) co_await DownloadPatch();
  if (!pendingCMS) co_await DownloadWhole();
  if (!pendingCMS) co_return;
  try {
    co_await configHandle->Save(*pendingCMS);
    Logger::InfoCh(CH, "checksum", configHandle->Checksum());
    if (onReadyToApply) onReadyToApply(this);
    if (applyImmediate) Apply();
  } catch (const std::exception& error) {
    HandleError(CMSError::UnhandledException, Concat(name, " ", error.what()));
  }
}

// Any error here is only a warning, because the whole file can still be downloaded.
Task<> ConfigLoader::DownloadPatch() {
  try {
    Bytes old = configHandle->DataBytes().value_or(Bytes());
    if (old.empty()) co_return Logger::WarnCh(CH, int(CMSError::PatchFailed), "No existing config bytes cannot patch");
    // The last session may have saved this version and ended before it used it.
    if (ChecksumCalculator::Calc(old) == ServerInfo->checksum) co_return Accept(std::move(old));
    const std::optional<Bytes> patch = co_await CMSDownload::Fetch(ServerInfo->patchUrl, settings);
    if (!patch) co_return Logger::WarnCh(CH, int(CMSError::PatchFailed), "Download failed. Can't patch");
    Bytes patched = net::BinaryPatchUtil::Apply(old, *patch);
    const std::string checksum = ChecksumCalculator::Calc(patched);
    if (checksum == ServerInfo->checksum) co_return Accept(std::move(patched));
    Log::From(CH).Warn(
        ErrorCode{CMSError::CheckSumFailed},
        Concat("Checksum invalid ", ClientInfo->type, " Hash ", checksum, " Expecting ", ServerInfo->checksum,
               " Patch Size ", patch->size(), " Config Hash ", ChecksumCalculator::Calc(old), " Patch Hash ",
               ChecksumCalculator::Calc(*patch)));
  } catch (const Error& error) {
    Logger::WarnCh(CH, Concat("Patch failed ", ClientInfo->type, " ", error.what()));
  }
}

Task<> ConfigLoader::DownloadWhole() {
  std::optional<Bytes> bytes = co_await CMSDownload::Fetch(ServerInfo->contentUrl, settings);
  if (!bytes)
    co_return HandleError(
        CMSError::DownloadFailed, Concat("No bytes downloaded ", ClientInfo->type, " ", ServerInfo->contentUrl));
  const std::string checksum = ChecksumCalculator::Calc(*bytes);
  if (checksum == ServerInfo->checksum) co_return Accept(std::move(*bytes));
  HandleError(CMSError::CheckSumFailed, Concat("Checksum invalid ", ClientInfo->type, " ", checksum, " Expecting ",
                                               ServerInfo->checksum, " patching False"));
}

void ConfigLoader::Accept(Bytes verified) {
  Logger::DebugCh(CH, "Patch ok " + ClientInfo->type);
  pendingCMS = std::move(verified);
}

void ConfigLoader::Apply() {
  if (!pendingCMS) return;
  configHandle->Set(*std::exchange(pendingCMS, {}));
  ReloadClientInfo();
  if (ClientInfo->checksum != ServerInfo->checksum)
    HandleError(CMSError::CheckSumFailed, "Checksum post apply not correct " + ClientInfo->type);
  else Logger::InfoCh(CH, "New CMS Applied", ClientInfo->type, ClientInfo->version, ClientInfo->checksum);
}

void ConfigLoader::HandleError(int code, const std::string& message) {
  if (onError) onError({code, message});
  else Logger::ErrorCh(CH, code, message);
}

}  // namespace lumaro
