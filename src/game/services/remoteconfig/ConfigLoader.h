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

// Brings one database up to what the server has published: by a patch where one is offered and fits, else whole.
// Nothing is kept or used that does not have the server's checksum.
class ConfigLoader final : public Object {
 public:
  ConfigLoader(Ref<ConfigHandleBase> configHandle, DownloadSettings settings,
               Callback<const CMSError&> onError);  // without one: logged

  // New bytes are saved for the next start, then announced, then taken into use if that is wanted.
  Task<> Refresh(List<CMSMetaInfo> serverInfos, bool applyImmediate, Callback<ConfigLoader*> onReadyToApply);
  void Apply();  // for whoever wanted to choose the moment

  const Ptr<CMSMetaInfo> ClientInfo = New<CMSMetaInfo>();  // of what is in use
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
