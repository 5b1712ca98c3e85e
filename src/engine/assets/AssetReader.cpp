#include "engine/assets/AssetReader.h"

#include "engine/assets/TextAsset.h"

namespace engine {

static Static<std::unordered_map<std::string, AssetDecoder>> decoders;

void RegisterAssetDecoder(std::initializer_list<std::string_view> extensions, AssetDecoder decode) {
  for (std::string_view extension : extensions) (*decoders)[std::string(extension)] = decode;
}

void RegisterAssetReader(std::initializer_list<std::string_view> extensions, AssetReader read) {
  RegisterAssetDecoder(extensions, [read](Bytes bytes) -> AssetMaker {
    return [read, bytes = std::move(bytes)](const std::string& name) { return read(bytes, name); };
  });
}

static AssetMaker DecodeText(Bytes bytes) {
  return [bytes = std::make_shared<const Bytes>(std::move(bytes))](const std::string&) {
    auto asset = New<TextAsset>();
    asset->bytes = bytes;
    return asset;
  };
}

AssetDecoder AssetDecoderOf(std::string_view extension) {
  const auto found = decoders->find(std::string(extension));
  return found == decoders->end() ? &DecodeText : found->second;
}

Ref<EngineObject> MakeAsset(const AssetMaker& make, const std::string& name) {
  Ref<EngineObject> asset = make(name);
  if (asset) asset->SetName(name.substr(name.rfind('/') + 1));
  return asset;
}

Ref<EngineObject> ReadAsset(Bytes bytes, const std::string& name, std::string_view extension) {
  return MakeAsset(AssetDecoderOf(extension)(std::move(bytes)), name);
}

}  // namespace engine
