/*
 * Finishes the pack once and takes the hash, CRC, size and file content from those same bytes, so
 * the returned values match the file that was written.
 */
#include "BundleFile.h"

#include <zlib.h>

#include "core/storage/Files.h"
#include "data/ChecksumCalculator.h"

BundleFile BundleFile::Write(const std::string& id, const engine::PackWriter& assets,
                             const std::filesystem::path& folder) {
  const core::Bytes bytes = assets.Finish();
  const auto crc = static_cast<std::uint32_t>(crc32_z(0, bytes.data(), bytes.size()));
  const BundleFile bundle{id, kestrun::ChecksumCalculator::Calc(bytes), crc, bytes.size()};
  std::filesystem::create_directories(folder);
  core::WriteFile(folder / core::Concat(id, "_", bundle.hash, crc, ".bundle"), bytes);
  return bundle;
}
