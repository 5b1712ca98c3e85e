#pragma once
#include <functional>

#include "core/storage/Files.h"
#include "engine/scene/EngineObject.h"

namespace engine {

// Creates an asset from a file's bytes. The bytes may come from the network, so invalid ones must throw an Error.
using AssetReader = Ref<EngineObject> (*)(const Bytes& bytes, const std::string& name);

// Registers the function for some file extensions:  RegisterAssetReader({".png", ".jpg"}, &ReadTexture);
void RegisterAssetReader(std::initializer_list<std::string_view> extensions, AssetReader read);

// For files that take long to decode. The decoder can run on any thread, so it must not use objects. It returns a
// function that creates the asset on the main thread.
using AssetMaker = std::function<Ref<EngineObject>(const std::string& name)>;
using AssetDecoder = std::function<AssetMaker(Bytes bytes)>;
void RegisterAssetDecoder(std::initializer_list<std::string_view> extensions, AssetDecoder decode);

// A file with an unknown extension becomes a TextAsset with its bytes.
AssetDecoder AssetDecoderOf(std::string_view extension);
Ref<EngineObject> MakeAsset(const AssetMaker& make, const std::string& name);
Ref<EngineObject> ReadAsset(Bytes bytes, const std::string& name, std::string_view extension);

}  // namespace engine
