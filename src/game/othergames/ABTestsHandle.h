#pragma once
#include "data/ConfigHandle.h"
#include "game/services/remoteconfig/CmsRecords.h"
#include "model/remoteconfig.h"

namespace lumaro {

namespace detail {
struct OwnRoots {
  DrovikRoot root;
  DrovikRoot bakedRoot;
};
}  // namespace detail

// Holds the list of A/B tests, separately from the game's other databases. CMSManager::Fetch updates it.
class RemoteConfigHandle final : private detail::OwnRoots, public ConfigHandle<remoteconfig::RemoteConfig> {
 public:
  RemoteConfigHandle() : ConfigHandle(root, bakedRoot) {}
};

// Determines which of the player's stored test assignments are in effect on this device.
class ABTestsHandle final : public Object {
 public:
  explicit ABTestsHandle(Ref<ConfigHandle<remoteconfig::RemoteConfig>> remoteConfigHandle)
      : remoteConfigHandle(std::move(remoteConfigHandle)) {}

  // `configVersions` are the versions of the loaded databases. Throws if `clide` is empty.
  Task<Allocations> GetAllocationsAsync(std::string clide, List<cms::model::ConfigVersion> configVersions);

 private:
  const Ref<ConfigHandle<remoteconfig::RemoteConfig>> remoteConfigHandle;
};

}  // namespace lumaro
