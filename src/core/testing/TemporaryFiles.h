#pragma once
#include <filesystem>

#include "core/storage/AppFiles.h"
#include "core/storage/SafeFiles.h"

namespace core {

// For tests: gives the app an empty data folder, and `baked` as its shipped files. The destructor removes both.
class TemporaryFiles final : public AppFiles {
 public:
  TemporaryFiles() {
    if (!mkdtemp(folder.data())) throw Error("No temporary folder");
    Install(this);
  }
  ~TemporaryFiles() override {
    Install(nullptr);
    SafeFiles::Flush();
    std::filesystem::remove_all(folder);
  }
  std::string DataFolder() const override { return folder; }
  std::optional<std::string> BakedResource(const std::string& name) const override {
    const std::string* found = baked.Find(name);
    return found ? std::optional(*found) : std::nullopt;
  }
  OrderedMap<std::string, std::string> baked;

 private:
  std::string folder = std::filesystem::temp_directory_path() / "lumaro-XXXXXX";
};

}  // namespace core
