#include "game/startup/boot/CheckShippedContent.h"

#include <filesystem>
#include <sstream>

#include "core/storage/AppFiles.h"
#include "core/storage/Files.h"
#include "data/ChecksumCalculator.h"
#include "engine/app/Application.h"
#include "engine/assets/TemplateText.h"

namespace lumaro {

static std::string ResourceFolder() { return Application::DataPath() + "/resources/"; }

static Error Damaged(const std::string& path) {
  return Error(path + " is missing or damaged: please install the game again.");
}

static std::string ReadDatabase(const std::string& name) {
  std::optional<std::string> bytes = AppFiles::Current().BakedResource(name);
  if (!bytes) throw Damaged(Concat(ResourceFolder(), name, ".bytes"));
  return std::move(*bytes);
}

static void CheckDatabases() {
  const std::string checksums = ReadDatabase("Checksums");
  if (checksums.empty()) throw Damaged(ResourceFolder() + "Checksums.bytes");
  // One line for each database. A database without rows is an empty file.
  std::istringstream packed(checksums);
  for (std::string checksum, name; packed >> checksum >> name;) {
    const std::string bytes = ReadDatabase(name);
    if (ChecksumCalculator::Calc(Bytes(bytes.begin(), bytes.end())) != checksum)
      throw Damaged(Concat(ResourceFolder(), name, ".bytes"));
  }
}

// Screens would lack the parts that they take from a template that was cut off.
static void CheckTemplates() {
  for (const auto& each : std::filesystem::recursive_directory_iterator(ResourceFolder())) {
    if (each.path().extension() != ".json") continue;
    const std::optional<Bytes> text = ReadFile(each.path().string());
    if (!text) throw Damaged(each.path().string());
    try {
      ParseTemplateText({reinterpret_cast<const char*>(text->data()), text->size()});
    } catch (const TemplateTextError&) {
      throw Damaged(each.path().string());
    }
  }
}

void CheckShippedContent() {
  CheckDatabases();
  CheckTemplates();
}

}  // namespace lumaro
