#pragma once
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "core/storage/AppFiles.h"

namespace lumaro {

// The content that ships with the game, for tests that do not start the game.
//   static BuiltContent files;
//   AppFiles::Install(&files);
//   Config::GameConfig()...
class BuiltContent final : public AppFiles {
 public:
  explicit BuiltContent(std::string contentFolder = "content") : folder(std::move(contentFolder)) {}
  std::string DataFolder() const override { return testing::TempDir(); }
  std::optional<std::string> BakedResource(const std::string& name) const override {
    std::ifstream file(
        std::filesystem::canonical("/proc/self/exe").parent_path() / folder / "resources" / (name + ".bytes"),
        std::ios::binary);
    if (!file) return {};
    return std::string(std::istreambuf_iterator<char>(file), {});
  }

 private:
  const std::string folder;  // "served": the content of the local server
};

}  // namespace lumaro
