#include "LooseFiles.h"

#include <future>

#include "core/storage/Files.h"

namespace fs = std::filesystem;

bool IsUpToDate(const fs::path& made) {
  return exists(made) && last_write_time(made) > fs::last_write_time("/proc/self/exe");
}

void WriteLooseFiles(const fs::path& folder, const char* extension,
                     std::initializer_list<std::vector<lumaro::ShippedFile> (*)()> makers) {
  if (IsUpToDate(folder)) return;
  const fs::path beside = folder.string() + ".new";
  remove_all(beside);
  create_directories(beside);
  std::vector<std::future<std::vector<lumaro::ShippedFile>>> groups;
  for (auto make : makers) groups.push_back(std::async(std::launch::async, make));
  for (auto& files : groups)
    for (const lumaro::ShippedFile& file : files.get()) core::WriteFile(beside / (file.name + extension), file.bytes);
  remove_all(folder);
  rename(beside, folder);
}
