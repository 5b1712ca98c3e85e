#pragma once
#include "model/config.fwd.h"

namespace lumaro {

// How much the device can still take.
class StorageInfo final : public Object {
 public:
  // Where downloads are kept. None: the check is switched off, or the disk does not tell.
  std::optional<std::int64_t> GetAvailableDiskSpaceBytes() const;

 private:
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
