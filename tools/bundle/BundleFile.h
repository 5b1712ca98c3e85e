#pragma once
#include <filesystem>

#include "engine/assets/PackWriter.h"

// An asset bundle on disk, and its values for the asset catalogue.
struct BundleFile {
  // Writes the bundle. Its file name contains its hash and CRC, as the game expects.
  static BundleFile Write(const std::string& id, const engine::PackWriter& assets, const std::filesystem::path& folder);

  std::string id, hash;
  std::uint32_t crc = 0;
  std::size_t size = 0;  // bytes
};
