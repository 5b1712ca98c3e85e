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
  if (!bytes || bytes->empty()) throw Damaged(name);
  return std::move(*bytes);
}

void CheckShippedContent() {
  std::istringstream packed(Read("Checksums"));  // one line for each database
  for (std::string checksum, name; packed >> checksum >> name;) {
    const std::string bytes = Read(name);
    if (ChecksumCalculator::Calc(Bytes(bytes.begin(), bytes.end())) != checksum) throw Damaged(name);
  }
}

}  // namespace lumaro
