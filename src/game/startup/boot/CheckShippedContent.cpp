#include "game/startup/boot/CheckShippedContent.h"

#include <sstream>

#include "core/storage/AppFiles.h"
#include "core/storage/Files.h"
#include "data/ChecksumCalculator.h"
#include "engine/app/Application.h"

namespace lumaro {

static Error Damaged(const std::string& name) {
  return Error(Concat(
      Application::DataPath(), "/resources/", name, ".bytes is missing or damaged: please install the game again."));
}

static std::string Read(const std::string& name) {
  std::optional<std::string> bytes = AppFiles::Current().BakedResource(name);
  if (!bytes) throw Damaged(name);
  return std::move(*bytes);
}

void CheckShippedContent() {
  const std::string checksums = Read("Checksums");
  if (checksums.empty()) throw Damaged("Checksums");
  // One line for each database. A database without rows is an empty file.
  std::istringstream packed(checksums);
  for (std::string checksum, name; packed >> checksum >> name;) {
    const std::string bytes = Read(name);
    if (ChecksumCalculator::Calc(Bytes(bytes.begin(), bytes.end())) != checksum) throw Damaged(name);
  }
}

}  // namespace lumaro
