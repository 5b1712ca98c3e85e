#pragma once
#include <filesystem>

#include "engine/assets/PackWriter.h"

// An asset bundle on disk, and what the asset catalogue has to say of it.
struct BundleFile {
  // Writes it under the name that the game asks for, which holds its hash and its CRC.
  static BundleFile Write(const std::string& id, const engine::PackWriter& assets, const std::filesystem::path& folder);

  std::string id, hash;
  std::uint32_t crc = 0;
  std::size_t size = 0;  // bytes
};
