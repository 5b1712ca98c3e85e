#pragma once
#include "data/Ptr.h"
#include "engine/EngineClasses.h"
#include "engine/render/Texture.h"
#include "model/imagestreaming.fwd.h"

namespace lumaro {

enum class LoadedCallbackBehaviourType {
  CallbackAlways,
  CallbackOnlyWhenLoading
};  // whether a callback is also called when the same picture is requested again

// The default values apply to a controller without settings.
class StreamableImageControllerSettings {
 public:
  virtual ~StreamableImageControllerSettings() = default;
  float DownloadDelay = 0, FileLoadDelay = 0;         // seconds before a load begins
  std::optional<TextureWrap> DefaultTextureWrapMode;  // nullopt: repeat
  LoadedCallbackBehaviourType LoadedCallbackBehaviour = LoadedCallbackBehaviourType::CallbackAlways;
};

// Downloads pictures when a screen needs them. Each LoadImage needs one RemoveInterestInImage.
class IStreamableImageController {
 public:
  using LoadedCallback = Callback<Ref<Texture2D>>;  // the texture is null when loading failed
  virtual ~IStreamableImageController() = default;
  virtual void LoadImage(const Ptr<imagestreaming::StreamableImage>& streamableImage,
                         LoadedCallback onLoadComplete) = 0;
  virtual void RemoveInterestInImage(const Ptr<imagestreaming::StreamableImage>& streamableImage,
                                     LoadedCallback onLoadComplete = {}) = 0;
  virtual StreamableImageControllerSettings GetSettings() const { return {}; }
};

}  // namespace lumaro
