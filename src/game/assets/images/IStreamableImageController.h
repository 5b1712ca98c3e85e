#pragma once
#include "data/Ptr.h"
#include "engine/Names.h"
#include "model/imagestreaming.fwd.h"

namespace lumaro {

// Pictures that are fetched when somebody wants to show them. Every load is matched by one RemoveInterestInImage.
class IStreamableImageController {
 public:
  using LoadedCallback = Callback<Ref<Texture2D>>;  // none: it could not be loaded
  virtual ~IStreamableImageController() = default;
  virtual void LoadImage(const Ptr<imagestreaming::StreamableImage>& streamableImage,
                         LoadedCallback onLoadComplete) = 0;
  virtual void RemoveInterestInImage(const Ptr<imagestreaming::StreamableImage>& streamableImage,
                                     LoadedCallback onLoadComplete = {}) = 0;
};

}  // namespace lumaro
