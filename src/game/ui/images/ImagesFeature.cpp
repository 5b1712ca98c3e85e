#include "game/ui/images/ImagesFeature.h"

#include "game/ui/images/ContextImages.h"
#include "game/ui/images/GradientExtension.h"
#include "game/ui/images/Image3DRender.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/images/SwayRawImage.h"
#include "game/ui/shapes/ShapesFeature.h"

namespace lumaro {

void ImagesFeature::RegisterTypes() {
  ShapesFeature::RegisterTypes();
  RegisterComponents<Image3DRender, GradientExtension, GradientAsset, SwayFlowImage, SkewRawImage, SwayRawImage,
                     SongArtworkElement, StreamableImageUI, DynamicContextImage>();
  RegisterComponents<SwayFlowImageState, EngineAssetDownloadProgressElementState,
                     VantorEngineAssetLoaderProgressElement>();
}

}  // namespace lumaro
