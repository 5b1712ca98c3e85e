#pragma once
#include "model/config/game.fwd.h"

namespace lumaro {

// Returns the free space on the device.
class StorageInfo final : public Object {
 public:
  // The free space of the disk for downloads. Nullopt when the check is switched off or the system does not report it.
  std::optional<std::int64_t> GetAvailableDiskSpaceBytes() const;

 private:
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
