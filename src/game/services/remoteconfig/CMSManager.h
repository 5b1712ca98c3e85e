#pragma once
#include "game/services/remoteconfig/CMSABTesting.h"
#include "game/services/remoteconfig/ConfigLoader.h"

namespace lumaro {

// Updates the content databases to the versions that the server has published for this player.
class CMSManager final : public Object {
 public:
  struct FetchOptions {
    bool applyImmediate = true;
    Callback<ConfigLoader*> onReadyToApply{};
    Callback<const CMSError&> onError{};  // called for each database that has failed; the others are still updated
  };

  explicit CMSManager(Ref<CMSService> cmsService, DownloadSettings download = {})
      : ABTesting(New<CMSABTesting>(cmsService)), cmsService(std::move(cmsService)), download(download) {}

  // Sends one request to the server, and then runs all downloads at the same time. Ends when all are complete.
  Task<> Fetch(Ref<ICoroutineRunner> runner, std::vector<Ref<ConfigHandleBase>> configHandles, FetchOptions options);

  const Ref<CMSABTesting> ABTesting;
  List<CMSMetaInfo> CMSMetaInfos;  // for the databases in use, since the last Fetch

 private:
  const Ref<CMSService> cmsService;
  const DownloadSettings download;
};

}  // namespace lumaro
