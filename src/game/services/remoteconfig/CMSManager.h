#pragma once
#include "game/services/remoteconfig/CMSABTesting.h"
#include "game/services/remoteconfig/ConfigLoader.h"

namespace lumaro {

// Brings the content databases up to what the server has published for this player.
class CMSManager final : public Object {
 public:
  struct FetchOptions {
    bool applyImmediate = true;
    Callback<ConfigLoader*> onReadyToApply{};
    Callback<const CMSError&> onError{};  // for each database that has failed; the others are still brought up
  };

  explicit CMSManager(Ref<CMSService> cmsService, DownloadSettings download = {})
      : ABTesting(New<CMSABTesting>(cmsService)), cmsService(std::move(cmsService)), download(download) {}

  // One question to the server, then all downloads side by side on the runner. Ends when all have.
  Task<> Fetch(Ref<ICoroutineRunner> runner, std::vector<Ref<ConfigHandleBase>> configHandles, FetchOptions options);

  const Ref<CMSABTesting> ABTesting;
  List<CMSMetaInfo> CMSMetaInfos;  // of what is in use, since the last fetch

 private:
  const Ref<CMSService> cmsService;
  const DownloadSettings download;
};

}  // namespace lumaro
