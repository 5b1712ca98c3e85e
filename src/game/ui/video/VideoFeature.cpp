#include "game/ui/video/VideoFeature.h"

#include "engine/video/VideoPlayer.h"
#include "game/ui/video/VideoPlayerElement.h"

namespace lumaro {

void VideoFeature::RegisterTypes() { RegisterComponents<VideoPlayerElement, VideoPlayerElementUIState>(); }

}  // namespace lumaro
