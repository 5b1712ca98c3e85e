#pragma once
#include "data/ConfigHandle.h"
#include "game/services/remoteconfig/CMSDownload.h"
#include "game/services/remoteconfig/CmsRecords.h"

namespace lumaro {

struct CMSError {
  enum : int { DownloadFailed = 60100, CheckSumFailed = 60101, PatchFailed = 60103, UnhandledException = 60104 };
  int Code = 0;
  std::string Message;
};

// Updates one database to the version that the server has published. It uses a patch if there is a matching one, and
// otherwise downloads the whole file. Data with a wrong checksum is neither stored nor used.
class ConfigLoader final : public Object {
 public:
  // Without `onError`, errors are logged.
  ConfigLoader(Ref<ConfigHandleBase> configHandle, DownloadSettings settings, Callback<const CMSError&> onError);

  // New data is first saved for the next start. Then onReadyToApply is called, and with applyImmediate the data is
  // used.
  Task<> Refresh(List<CMSMetaInfo> serverInfos, bool applyImmediate, Callback<ConfigLoader*> onReadyToApply);
  void Apply();  // call this to use the data at a time of your choice

  const Ptr<CMSMetaInfo> ClientInfo = New<CMSMetaInfo>();  // the version in use
  Ptr<CMSMetaInfo> ServerInfo;

 private:
  Task<> DownloadPatch();
  Task<> DownloadWhole();
  void Accept(Bytes verified);
  void ReloadClientInfo();
  void HandleError(int code, const std::string& message);

  const Ref<ConfigHandleBase> configHandle;
  const DownloadSettings settings;
  const Callback<const CMSError&> onError;
  std::optional<Bytes> pendingCMS;
};

}  // namespace lumaro
