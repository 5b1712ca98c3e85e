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

// Holds the list of A/B tests, apart from the game's other databases. CMSManager::Fetch brings it up to date.
class RemoteConfigHandle final : private detail::OwnRoots, public ConfigHandle<remoteconfig::RemoteConfig> {
 public:
  RemoteConfigHandle() : ConfigHandle(root, bakedRoot) {}
};

// Tells which of a player's stored allocations are in effect on this device.
class ABTestsHandle final : public Object {
 public:
  explicit ABTestsHandle(Ref<ConfigHandle<remoteconfig::RemoteConfig>> remoteConfigHandle)
      : remoteConfigHandle(std::move(remoteConfigHandle)) {}

  // `configVersions` are those of the databases in use. Throws without a clide.
  Task<Allocations> GetAllocationsAsync(std::string clide, List<cms::model::ConfigVersion> configVersions);

 private:
  const Ref<ConfigHandle<remoteconfig::RemoteConfig>> remoteConfigHandle;
};

}  // namespace lumaro
