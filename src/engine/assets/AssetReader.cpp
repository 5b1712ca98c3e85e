#include "engine/assets/AssetReader.h"

#include "engine/assets/TextAsset.h"

namespace engine {

static Static<std::unordered_map<std::string, AssetReader>> readers;

void RegisterAssetReader(std::initializer_list<std::string_view> extensions, AssetReader read) {
  for (std::string_view extension : extensions) (*readers)[std::string(extension)] = read;
}

static Ref<EngineObject> ReadText(const Bytes& bytes, const std::string&) {
  auto asset = New<TextAsset>();
  asset->bytes = bytes;
  return asset;
}

Ref<EngineObject> ReadAsset(const Bytes& bytes, const std::string& name, std::string_view extension) {
  auto found = readers->find(std::string(extension));
  Ref<EngineObject> asset = (found == readers->end() ? &ReadText : found->second)(bytes, name);
  if (asset) asset->SetName(name.substr(name.rfind('/') + 1));
  return asset;
}

}  // namespace engine
