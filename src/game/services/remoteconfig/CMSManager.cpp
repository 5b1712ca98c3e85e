#include "game/services/remoteconfig/CMSManager.h"

#include "game/services/remoteconfig/CMSService.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

Task<> CMSManager::Fetch(Ref<ICoroutineRunner> runner, std::vector<Ref<ConfigHandleBase>> configHandles,
                         FetchOptions options) {
  std::vector<Ref<ConfigLoader>> loaders;
  CMSMetaInfos.Clear();
  for (const Ref<ConfigHandleBase>& handle : configHandles) {
    loaders.push_back(New<ConfigLoader>(handle, download, options.onError));
    CMSMetaInfos.Add(loaders.back()->ClientInfo);
  }
  const auto command = New<GetCMSMetaInfoCommand>(CMSMetaInfos);
  if (ABTesting->GetPlayerRegistrationDate) command->PlayerRegistrationDate = ABTesting->GetPlayerRegistrationDate();
  if (ABTesting->IsNewPlayer) command->IsNewUser = ABTesting->IsNewPlayer();
  const std::string clide = cmsService->Parent().Authentication()->Clide();
  co_await cmsService->ExecuteTask(command);
  if (!command->response) co_return;

  std::vector<TaskHandle> refreshes;
  for (const Ref<ConfigLoader>& loader : loaders)
    refreshes.push_back(runner->StartCoroutine(
        loader->Refresh(command->response->serverCmsMetaInfos, options.applyImmediate, options.onReadyToApply)));
  for (const TaskHandle& refresh : refreshes) co_await refresh;
  CMSABTestStorage::SaveAllocations(clide, command->response->abTestUserAllocation);
}

}  // namespace lumaro
