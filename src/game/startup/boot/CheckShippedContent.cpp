#include "game/startup/boot/CheckShippedContent.h"

#include <sstream>

#include "core/storage/AppFiles.h"
#include "data/ChecksumCalculator.h"
#include "engine/app/Application.h"
#include "engine/assets/Pack.h"

namespace lumaro {

static std::string ResourceFolder() { return Application::DataPath() + "/resources/"; }

static Error Damaged(const std::string& path) {
  return Error(path + " is missing or damaged: please install the game again.");
}

static std::string Read(const std::string& name) {
  std::optional<std::string> bytes = AppFiles::Current().BakedResource(name);
  if (!bytes) throw Damaged(Concat(ResourceFolder(), name, ".bytes"));
  return std::move(*bytes);
}

static void CheckDatabases() {
  // One line for each database. A database without rows is an empty file.
  const std::string checksums = Read("Checksums");
  if (checksums.empty()) throw Damaged(ResourceFolder() + "Checksums.bytes");
  std::istringstream packed(checksums);
  for (std::string checksum, name; packed >> checksum >> name;) {
    const std::string bytes = Read(name);
    if (ChecksumCalculator::Calc(Bytes(bytes.begin(), bytes.end())) != checksum)
      throw Damaged(Concat(ResourceFolder(), name, ".bytes"));
  }
}

static void CheckTemplates() {
  const std::string templates = ResourceFolder() + "Templates.pack";
  std::string reason;
  if (!engine::Pack::Open(templates, reason)) throw Damaged(templates);
}

void CheckShippedContent() {
  CheckDatabases();
  CheckTemplates();
}

}  // namespace lumaro
