#include "game/ui/images/ImagesFeature.h"

#include "game/ui/images/ContextImages.h"
#include "game/ui/images/GradientExtension.h"
#include "game/ui/images/Image3DRender.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/shapes/ShapesFeature.h"

namespace lumaro {

void ImagesFeature::RegisterTypes() {
  ShapesFeature::RegisterTypes();
  RegisterComponents<SkewRawImage, Image3DRender>();
  RegisterComponents<GradientExtension, GradientAsset, SwayFlowImage, SwayRawImage, TextureRendererLoader,
                     SongArtworkElement>();
  RegisterComponents<StreamableImageUI, StreamableImageRendererLoader, DynamicContextImage, StaticContextImage>();
  RegisterComponents<SwayFlowImageState, EngineAssetDownloadProgressElementState,
                     VantorEngineAssetLoaderProgressElement>();
}

}  // namespace lumaro
