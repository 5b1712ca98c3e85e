#include "game/ui/video/VideoFeature.h"

#include "engine/video/VideoPlayer.h"
#include "game/ui/video/ImageSequencePlayer.h"
#include "game/ui/video/VideoPlayerElement.h"
#include "game/ui/video/VideoPlayerRenderTextureLink.h"

namespace lumaro {

void VideoFeature::RegisterTypes() {
  RegisterComponents<VideoPlayerElement, VideoPlayerElementUIState, VideoPlayerRenderTextureLink,
                     ImageSequencePlayer>();
}

}  // namespace lumaro
