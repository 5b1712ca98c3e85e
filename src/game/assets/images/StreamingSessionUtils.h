#pragma once
#include "game/assets/images/StreamableImageController.h"
#include "model/config.fwd.h"

namespace lumaro {

// Waits until pictures are on the device, so that a song does not begin with half of its look.
class StreamingSessionUtils final : public Object {
 public:
  using StreamableImage = imagestreaming::StreamableImage;
  // Missing ones are passed over, and one that cannot be had counts as done.
  Task<> EnsureImagesDownloaded(Ref<StreamableImageController> controller, std::vector<Ptr<StreamableImage>> images,
                                bool allowTimeout);
  Task<> EnsureImageDownloaded(Ref<StreamableImageController> controller, Ptr<StreamableImage> image,
                               bool allowTimeout);
  float GetDownloadTimeout() const;  // seconds

 private:
  // False: the time ran out.
  Task<bool> WaitForImages(Ref<StreamableImageController> controller, std::vector<Ptr<StreamableImage>> images,
                           bool allowTimeout);

  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
