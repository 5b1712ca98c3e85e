#include "game/assets/streaming/StorageInfo.h"

#include "engine/assets/BundleCache.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

static constexpr int kFreeSpaceUnknown = 20;

std::optional<std::int64_t> StorageInfo::GetAvailableDiskSpaceBytes() const {
  if (!gameConfig->AssetStreaming || !gameConfig->AssetStreaming->StorageCheckEnabledAndroid) return {};
  try {
    return static_cast<std::int64_t>(BundleCache::FreeBytes());
  } catch (const std::exception& error) {
    Logger::WarnCh("Loading", kFreeSpaceUnknown,
                   Concat("Can't get access to the amount of free disk space remaining ", error.what()));
    return {};
  }
}

}  // namespace lumaro
