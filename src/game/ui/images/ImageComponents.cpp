#include "game/ui/images/ImageComponents.h"

#include "game/ui/images/ContextImages.h"
#include "game/ui/images/GradientExtension.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/images/StreamedPicture.h"

namespace lumaro {

void RegisterImageComponents() {
  RegisterComponents<GradientExtension, SwayFlowImage, SwayRawImage, TextureRendererLoader, SongArtworkElement>();
  RegisterComponents<StreamableImageUI, StreamableImageRendererLoader, DynamicContextImage, StaticContextImage>();
  RegisterComponents<SwayFlowImageState, EngineAssetDownloadProgressElementState, VantorEngineAssetLoaderProgressElement>();
}

}  // namespace lumaro
