#include "engine/assets/EngineFiles.h"

#include "engine/app/Application.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"

namespace engine {

std::string EngineFiles::DataFolder() const { return Application::PersistentDataPath(); }

std::optional<std::string> EngineFiles::BakedResource(const std::string& name) const {
  Ref<TextAsset> asset = Resources::Load<TextAsset>(name);
  return asset ? std::optional<std::string>(asset->Text()) : std::nullopt;
}

}  // namespace engine
