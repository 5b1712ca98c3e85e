#include "game/startup/boot/CheckShippedContent.h"

#include <filesystem>
#include <sstream>

#include "core/storage/AppFiles.h"
#include "core/storage/Files.h"
#include "data/ChecksumCalculator.h"
#include "engine/app/Application.h"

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

static std::string ReadList(const std::string& name) {
  std::string list = Read(name);
  if (list.empty()) throw Damaged(Concat(ResourceFolder(), name, ".bytes"));
  return list;
}

static void CheckDatabases() {
  // One line for each database. A database without rows is an empty file.
  std::istringstream packed(ReadList("Checksums"));
  for (std::string checksum, name; packed >> checksum >> name;) {
    const std::string bytes = Read(name);
    if (ChecksumCalculator::Calc(Bytes(bytes.begin(), bytes.end())) != checksum)
      throw Damaged(Concat(ResourceFolder(), name, ".bytes"));
  }
}

// Screens would lack the parts that they take from a template that was cut off.
static void CheckTemplates() {
  std::istringstream packed(ReadList("Templates"));
  std::uintmax_t size = 0;
  for (std::string file; packed >> file >> size;) {
    std::error_code failed;
    if (std::filesystem::file_size(ResourceFolder() + file, failed) != size) throw Damaged(ResourceFolder() + file);
  }
}

void CheckShippedContent() {
  CheckDatabases();
  CheckTemplates();
}

}  // namespace lumaro
