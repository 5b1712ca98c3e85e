#pragma once
#include "core/Files.h"
#include "engine/scene/EngineObject.h"

namespace engine {

// Makes an asset from the bytes of one kind of file. The bytes may come from the network: what cannot be read is an
// Error.
using AssetReader = Ref<EngineObject> (*)(const Bytes& bytes, const std::string& name);

// Whoever has a class of assets says how its files are read:  RegisterAssetReader({".png", ".jpg"}, &ReadTexture);
void RegisterAssetReader(std::initializer_list<std::string_view> extensions, AssetReader read);

// A file of no registered kind becomes a TextAsset: its bytes as they are.
Ref<EngineObject> ReadAsset(const Bytes& bytes, const std::string& name, std::string_view extension);

}  // namespace engine
