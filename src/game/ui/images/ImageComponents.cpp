#include "game/ui/images/ImageComponents.h"

#include "game/ui/images/ContextImages.h"
#include "game/ui/images/GradientExtension.h"
#include "game/ui/images/RendererSetters.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/images/TextureInParent.h"
#include "game/ui/shapes/ShapeComponents.h"

namespace lumaro {

void RegisterImageComponents() {
  RegisterShapeComponents();
  RegisterComponents<SkewRawImage, EnvelopeTextureInParentElement, FitTextureInParentElement, TextureRenderers,
                     TintableRenderers>();
  RegisterComponents<GradientExtension, SwayFlowImage, SwayRawImage, TextureRendererLoader, SongArtworkElement>();
  RegisterComponents<StreamableImageUI, StreamableImageRendererLoader, DynamicContextImage, StaticContextImage>();
  RegisterComponents<SwayFlowImageState, EngineAssetDownloadProgressElementState,
                     VantorEngineAssetLoaderProgressElement>();
}

}  // namespace lumaro
