#pragma once
#include "game/assets/images/StreamableImageController.h"
#include "model/config/game.fwd.h"

namespace lumaro {

// Waits until pictures are on the device, so that a song does not start without them.
class StreamingSessionUtils final : public Object {
 public:
  using StreamableImage = imagestreaming::StreamableImage;
  // Skips null pictures. A picture that cannot be loaded counts as finished.
  Task<> EnsureImagesDownloaded(Ref<StreamableImageController> controller, std::vector<Ptr<StreamableImage>> images,
                                bool allowTimeout);
  Task<> EnsureImageDownloaded(Ref<StreamableImageController> controller, Ptr<StreamableImage> image,
                               bool allowTimeout);
  float GetDownloadTimeout() const;  // seconds

 private:
  // Returns false when the time limit is over.
  Task<bool> WaitForImages(Ref<StreamableImageController> controller, std::vector<Ptr<StreamableImage>> images,
                           bool allowTimeout);

  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
