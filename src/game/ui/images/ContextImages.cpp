#include "game/ui/images/ContextImages.h"

#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/widgets/Cover.h"
#include "model/assets.h"

namespace lumaro {

// ---- ContextImage

void ContextImage::OnInjected() {
  if (contextEnabledListener) contextEnabledListener->Add(this, &ContextImage::OnContextEnabled);
  if (contextDisabledListener) contextDisabledListener->Add(this, &ContextImage::OnContextDisabled);
}

void ContextImage::LoadAsset(const Ptr<EngineAsset>& asset) {
  engineFactory->LoadAsync<EngineObject>(
      asset, {this, [this, asset, request = NewRequest()](EngineObject* picture) {
                if (!Counts(request)) return engineFactory->UnloadObject(asset);
                const Ptr<EngineAsset> previous = std::exchange(assetInMemory, asset);
                Show(picture);
                engineFactory->UnloadObject(previous);
              }});
}

void ContextImage::Release() {
  NewRequest();
  if (assetInMemory && engineFactory) engineFactory->UnloadObject(std::exchange(assetInMemory, nullptr));
}

void ContextImage::Place(Graphic* target, const Ref<EngineObject>& picture, bool lightsUp) {
  if (auto* image = As<Image>(target)) image->SetPicture(SpriteOf(picture));
  else if (auto* cover = As<Cover>(target)) cover->Show(TextureOf(picture), lightsUp);
  else if (auto* rawImage = As<RawImage>(target)) rawImage->SetPicture(TextureOf(picture));
}

// ---- DynamicContextImage

Graphic* DynamicContextImage::Target() const {
  if (swayFlowImage) return swayFlowImage.get();
  return image ? static_cast<Graphic*>(image.get()) : rawImage.get();
}

void DynamicContextImage::SetImage(Source newSource, Callback<> onImageSet, Callback<> onImageCleared, int priority) {
  if (newSource.streamingImage && newSource.streamingImage == source.streamingImage) return;
  WithdrawInterest();
  // An asset replaces the previous one when it is loaded. If both are the same, the picture is there at once.
  if (!newSource.imageAsset) Release();
  source = std::move(newSource);
  OnImageSet = std::move(onImageSet);
  OnImageCleared = std::move(onImageCleared);
  loadingPriority = priority;
  Load();
}

void DynamicContextImage::Load() {
  if (artworkImage && source.songTemplate) return artworkImage->Setup(source.songTemplate);
  if (swayFlowImage)
    return swayFlowImage->LoadImage(
        source.imageAsset,
        {this,
         [this] {
           if (OnImageSet) OnImageSet();
         }},
        loadingPriority);
  if (!Target()) return;
  Target()->Owner()->SetActive(false);  // hidden until it has a picture
  Place(Target(), nullptr);             // otherwise a cover would light up from the last one
  isRequesting = true;
  if (source.imageAsset) {
    LoadAsset(source.imageAsset);
  } else if (source.streamingImage) {
    streamedPicture = source.streamingImage;
    streamableImageController->LoadImage(streamedPicture, {this, &DynamicContextImage::OnStreamed});
  } else if (source.loadFunc) {
    source.loadFunc({this, [this, request = NewRequest()](const Ref<EngineObject>& picture) {
                       if (Counts(request)) Show(picture);
                     }});
  }
  isRequesting = false;
}

void DynamicContextImage::Show(const Ref<EngineObject>& picture) {
  Target()->Owner()->SetActive(bool(picture));  // without a picture, its place would be a white rectangle
  Place(Target(), picture, /*lightsUp=*/picture && !isRequesting);  // the player had to wait for it
  if (OnImageSet) OnImageSet();
}

void DynamicContextImage::OnStreamed(Ref<Texture2D> texture) {
  hasStreamed = true;
  Show(texture);
}

void DynamicContextImage::CancelLoad() {
  NewRequest();
  if (!hasStreamed) WithdrawInterest();  // a streamed picture that is shown still needs its texture
}

void DynamicContextImage::WithdrawInterest() {
  hasStreamed = false;
  if (streamedPicture)
    streamableImageController->RemoveInterestInImage(
        std::exchange(streamedPicture, nullptr), {this, &DynamicContextImage::OnStreamed});
}

void DynamicContextImage::Wipe() {
  WithdrawInterest();
  if (swayFlowImage) swayFlowImage->CleanupLoadedAsset();
  else if (Target()) Place(Target(), nullptr);
  else if (artworkImage) artworkImage->Setup(nullptr);
  Release();
  if (OnImageCleared) OnImageCleared();
}

void DynamicContextImage::Clear() {
  Wipe();
  source = {};
}

void DynamicContextImage::SetColour(Color colour) {
  if (Target()) Target()->SetTint(colour);
}

void DynamicContextImage::OnDestroyed() {
  WithdrawInterest();
  ContextImage::OnDestroyed();
}

}  // namespace lumaro
