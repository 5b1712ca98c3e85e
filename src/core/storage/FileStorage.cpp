#include "core/storage/FileStorage.h"

#include <sys/stat.h>

#include <cerrno>
#include <filesystem>
#include <system_error>

#include "core/logging/Logger.h"
#include "core/objects/Error.h"
#include "core/text/Concat.h"

namespace core {

FileStorage::FileStorage(std::string folder) : dir(std::move(folder)) { std::filesystem::create_directories(dir); }

std::string FileStorage::GetFilepath(const std::string& id) const {
  bool outside = id.empty() || id == "." || id == ".." || id.find_first_of(std::string_view("/\\\0", 3)) != id.npos;
  if (outside) throw Error(Concat("No name for a stored file: '", id, "'"));
  return dir + "/" + id;
}

bool FileStorage::GetExists(const std::string& id) const { return std::filesystem::is_regular_file(GetFilepath(id)); }
void FileStorage::Remove(const std::string& id) { std::filesystem::remove(GetFilepath(id)); }

static DateTime LastAccess(const std::string& file) {
  struct stat status;
  if (stat(file.c_str(), &status) != 0)
    throw Error(Concat("Cannot read ", file, ": ", std::generic_category().message(errno)));
  return DateTime::FromUnixMilliseconds(0) +
         TimeSpan::FromTicks(status.st_atim.tv_sec * TimeSpan::kTicksPerSecond + status.st_atim.tv_nsec / 100);
}

void FileStorage::Purge(DateTime notAccessedSinceUtc) {
  if (!std::filesystem::is_directory(dir)) return;
  std::vector<std::string> files;  // listed before the first one is deleted
  for (auto& each : std::filesystem::directory_iterator(dir))
    if (each.is_regular_file()) files.push_back(each.path());
  for (const std::string& file : files) {
    if (LastAccess(file) >= notAccessedSinceUtc) continue;
    Logger::Log("File", Concat("Deleting image as it hasn't been accessed in a while: ", file));
    std::filesystem::remove(file);
  }
}

}  // namespace core
