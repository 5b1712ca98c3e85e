#pragma once
#include "core/Files.h"
#include "engine/scene/EngineObject.h"

namespace engine {

// Creates an asset from a file's bytes. The bytes may come from the network, so invalid ones must throw an Error.
using AssetReader = Ref<EngineObject> (*)(const Bytes& bytes, const std::string& name);

// Registers the function for some file extensions:  RegisterAssetReader({".png", ".jpg"}, &ReadTexture);
void RegisterAssetReader(std::initializer_list<std::string_view> extensions, AssetReader read);

// A file with an unknown extension becomes a TextAsset with its bytes.
Ref<EngineObject> ReadAsset(const Bytes& bytes, const std::string& name, std::string_view extension);

}  // namespace engine
