/*
 * Keeps text files in one named folder under the app's persistent data, and lists, deletes or
 * shares them. Clear and Share both work on the list from Files.
 */
#include "game/devtools/musiclibrary/ExportFolder.h"

#include <filesystem>

#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/app/PlatformServices.h"
#include "engine/assets/BundleCache.h"

namespace lumaro {

std::string ExportFolder::Path() const { return Concat(Application::PersistentDataPath(), "/", name); }

void ExportFolder::Write(const std::string& fileName, const std::string& text) const {
  // The name is checked first because it becomes part of a path.
  if (text.empty() || !IsPlainFileName(fileName)) return;
  std::filesystem::create_directories(Path());
  WriteTextFile(PathOf(fileName), text);
}

std::vector<std::string> ExportFolder::Files() const {
  std::vector<std::string> files;
  // With an error code, a folder that does not exist yet gives an empty list instead of an
  // exception.
  std::error_code missing;
  for (const auto& each : std::filesystem::directory_iterator(Path(), missing))
    if (each.is_regular_file() && !each.is_symlink()) files.push_back(each.path());
  SortStable(files);
  return files;
}

void ExportFolder::Clear() const {
  std::error_code failed;  // files that are in use are not deleted
  // Files returns a finished list, so nothing is deleted during the directory walk.
  for (const std::string& file : Files()) std::filesystem::remove(file, failed);
}

void ExportFolder::Share() const { Share(Files()); }

void ExportFolder::Share(const std::vector<std::string>& files) {
  PlatformServices::Current().shareSheet->Share("Music library", "", files);
}

}  // namespace lumaro
