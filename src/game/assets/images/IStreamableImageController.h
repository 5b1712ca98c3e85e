#pragma once
#include "data/Ptr.h"
#include "engine/EngineClasses.h"
#include "engine/render/Texture.h"
#include "model/imagestreaming.fwd.h"

namespace lumaro {

enum class LoadedCallbackBehaviourType {
  CallbackAlways,
  CallbackOnlyWhenLoading
};  // when the shown picture is asked for again

// As it is by default, it stands for a controller without settings.
class StreamableImageControllerSettings {
 public:
  virtual ~StreamableImageControllerSettings() = default;
  float DownloadDelay = 0, FileLoadDelay = 0;         // seconds before a load begins
  std::optional<TextureWrap> DefaultTextureWrapMode;  // none: repeat
  LoadedCallbackBehaviourType LoadedCallbackBehaviour = LoadedCallbackBehaviourType::CallbackAlways;
};

// Pictures that are fetched when somebody wants to show them. Every load is matched by one RemoveInterestInImage.
class IStreamableImageController {
 public:
  using LoadedCallback = Callback<Ref<Texture2D>>;  // none: it could not be loaded
  virtual ~IStreamableImageController() = default;
  virtual void LoadImage(const Ptr<imagestreaming::StreamableImage>& streamableImage,
                         LoadedCallback onLoadComplete) = 0;
  virtual void RemoveInterestInImage(const Ptr<imagestreaming::StreamableImage>& streamableImage,
                                     LoadedCallback onLoadComplete = {}) = 0;
  virtual StreamableImageControllerSettings GetSettings() const { return {}; }
};

}  // namespace lumaro
