#include "game/othergames/ABTestsHandle.h"

#include "game/othergames/RemoteValues.h"
#include "game/services/remoteconfig/CMSABTesting.h"

namespace lumaro {

Task<Allocations> ABTestsHandle::GetAllocationsAsync(
    std::string clide, List<cms::model::ConfigVersion> configVersions) {
  std::vector<std::string> versions;
  for (const cms::model::ConfigVersion& config : configVersions) versions.push_back(config.version);
  co_return ABTestUserAllocationUtils::filterEffective(
      CMSABTestStorage::GetAllocations(clide), versions, remoteConfigHandle->Data());
}

}  // namespace lumaro
