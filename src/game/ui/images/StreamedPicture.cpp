#include "game/ui/images/StreamedPicture.h"

#include "core/text/StringExtensions.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/RawImage.h"
#include "game/ui/widgets/Cover.h"
#include "model/imagestreaming.h"

namespace lumaro {

using imagestreaming::StreamableImage;

// ---- The part of the texture. The content counts from the top, textures from the bottom.

Rect UVRect(const StreamableImage& image) {
  const auto* part = image.rect.get();
  if (!part || part->width <= 0 || part->height <= 0 || image.width <= 0 || image.height <= 0) return {0, 0, 1, 1};
  const auto width = static_cast<float>(image.width), height = static_cast<float>(image.height);
  const std::int64_t fromBottom = std::int64_t(image.height) - part->height - part->y;
  return {static_cast<float>(part->x % image.width) / width, static_cast<float>(fromBottom % image.height) / height,
          static_cast<float>(part->width) / width, static_cast<float>(part->height) / height};
}

bool HasAspectRatioDefined(const StreamableImage& image) {
  return (image.rect && image.rect->width > 0 && image.rect->height > 0) || (image.width > 0 && image.height > 0);
}

float AspectRatio(const StreamableImage& image) {
  if (!HasAspectRatioDefined(image)) return 2;
  const bool isPart = image.rect && image.rect->width > 0 && image.rect->height > 0;
  return isPart ? static_cast<float>(image.rect->width) / static_cast<float>(image.rect->height)
                : static_cast<float>(image.width) / static_cast<float>(image.height);
}

// ---- StreamedPicture

void StreamedPicture::Load(const Ptr<StreamableImage>& image) {
  if (image && image == streamableImage && !hasFailed) {
    if (Settings().LoadedCallbackBehaviour == LoadedCallbackBehaviourType::CallbackAlways) Complete();
    return;
  }
  Cleanup();
  hasStartedLoading = true;
  hasFailed = false;
  streamableImage = image;
  const bool hasAddress = image && IsValidURL(image->url);
  SetState(/*isLoading=*/hasAddress, /*isBroken=*/false, /*isLoaded=*/false);
  if (!hasAddress) return;
  Prepare();
  isRequesting = true;
  streamableImageController->LoadImage(image, {this, &StreamedPicture::OnImageLoad});
  isRequesting = false;
}

void StreamedPicture::OnImageLoad(Ref<Texture2D> texture) {
  const bool isShown = Show(texture) && texture;
  hasFailed = !texture;
  SetState(/*isLoading=*/false, !isShown, isShown);
  Complete();
}

void StreamedPicture::Cleanup() {
  if (streamableImage) {
    Show(nullptr);
    streamableImageController->RemoveInterestInImage(
        std::exchange(streamableImage, nullptr), {this, &StreamedPicture::OnImageLoad});
  }
  hasStartedLoading = false;
}

void StreamedPicture::SetState(bool isLoading, bool isBroken, bool isLoaded) {
  if (!state) return;
  state->Setup();
  state->SetStateActive("IsLoading", isLoading);
  state->SetStateActive("IsBroken", isBroken);
  state->SetStateActive("IsLoaded", isLoaded);
}

// ---- StreamableImageUI

void StreamableImageUI::OnCreated() {
  if (!HasStartedLoading() && rawImage) rawImage->SetEnabled(false);
}

void StreamableImageUI::Prepare() {
  if (aspectRatioFitter) aspectRatioFitter->aspectRatio = AspectRatio(*Picture());
}

bool StreamableImageUI::Show(const Ref<Texture2D>& texture) {
  if (!rawImage) return false;
  rawImage->SetEnabled(bool(texture));
  if (auto* cover = As<Cover>(rawImage.get())) cover->Show(texture, /*lightsUp=*/texture && HadToWait());
  else rawImage->SetPicture(texture);
  if (!texture) return true;
  if (clampOverride == ClampOverride::None)
    texture->wrap = Settings().DefaultTextureWrapMode.value_or(TextureWrap::Repeat);
  else texture->wrap = static_cast<TextureWrap>(static_cast<int>(clampOverride) - 1);
  rawImage->SetUvRect(UVRect(*Picture()));
  if (aspectRatioFitter && !HasAspectRatioDefined(*Picture()))
    aspectRatioFitter->aspectRatio = static_cast<float>(texture->Width()) / static_cast<float>(texture->Height());
  return true;
}

}  // namespace lumaro
