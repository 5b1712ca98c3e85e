#pragma once
#include <filesystem>

#include "core/storage/Files.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "model/config/game.h"

namespace lumaro {

// Writes the game's content with some changes to a new folder, as its authors could publish it. Returns the value for a
// server's option --content.
inline std::string PublishNextContent(
    const std::filesystem::path& folder, const std::function<void(config::GameConfig&)>& change) {
  const std::filesystem::path built = std::filesystem::canonical("/proc/self/exe").parent_path();
  create_directories(folder / "content");
  create_directory_symlink(built / "content/resources", folder / "content/resources");
  copy(built / "served", folder / "served", std::filesystem::copy_options::recursive);
  const std::filesystem::path file = folder / "served/resources/GameConfig.bytes";
  DrovikRoot root;
  const auto gameConfig = FromBytes<config::GameConfig>(ReadFile(file).value(), root);
  change(*gameConfig);
  WriteFile(file, ToBytes(*gameConfig));
  return folder / "content";
}

}  // namespace lumaro
