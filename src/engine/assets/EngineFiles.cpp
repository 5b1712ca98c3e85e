#include "engine/assets/EngineFiles.h"

#include <filesystem>

#include "engine/Single.h"
#include "engine/app/Application.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"

namespace engine {

void EngineFiles::Install() {
  AppFiles::Install(&Single<EngineFiles>());
  const std::string resources = Application::DataPath() + "/resources";
  if (std::filesystem::exists(resources)) Resources::AddFolder(resources);
}

std::string EngineFiles::DataFolder() const { return Application::PersistentDataPath(); }

std::optional<std::string> EngineFiles::BakedResource(const std::string& name) const {
  Ref<TextAsset> asset = Resources::Load<TextAsset>(name);
  return asset ? std::optional<std::string>(asset->Text()) : std::nullopt;
}

}  // namespace engine
