#include "game/assets/emoji/StreamableSkeleton.h"

#include "engine/assets/SkeletonGraphic.h"
#include "engine/render/Material.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/CanvasGroup.h"
#include "model/config/common.h"
#include "model/liveopsemojiconfig.h"

namespace lumaro {

std::optional<StreamableSkeletonData> LiveOpsEmojiTemplateExtensions::CreateStreamableSkeletonData(
    const liveopsemojiconfig::LiveOpsEmojiTemplate* emoji) {
  const auto* skeleton = emoji ? emoji->emojiSkeletonTemplate() : nullptr;
  if (!skeleton || skeleton->Skins.empty()) return {};
  const bool hasOwnSkin = std::ranges::find(skeleton->Skins, emoji->animation) != skeleton->Skins.end();
  return StreamableSkeletonData{
      skeleton->SpriteAtlas, skeleton->SpriteAtlasTxt,
      skeleton->Json,        hasOwnSkin ? emoji->animation : skeleton->Skins.front(),
      emoji->animation,      skeleton->idLabel};
}

void StreamableSkeleton::LoadStreamableSkeleton(StreamableSkeletonData data, Callback<StreamableSkeleton*> onComplete) {
  runner->StartCoroutine(Load(std::move(data), std::move(onComplete)));
}

Task<> StreamableSkeleton::Load(StreamableSkeletonData data, Callback<StreamableSkeleton*> onComplete) {
  Cleanup();
  const int mine = ++loads;
  state = State::Loading;
  streamableSkeletonData = std::move(data);
  fileDetailsLoadingManager->LoadFileDetails<Texture2D>(
      streamableSkeletonData.SpriteAtlasFileDetails, {this, &StreamableSkeleton::OnSpriteAtlas},
      {.CompressTexture = true});
  fileDetailsLoadingManager->LoadFileDetails<TextAsset>(
      streamableSkeletonData.SpriteAtlasDataFileDetails, {this, &StreamableSkeleton::OnSpriteAtlasData});
  fileDetailsLoadingManager->LoadFileDetails<TextAsset>(
      streamableSkeletonData.SkeletonJsonFileDetails, {this, &StreamableSkeleton::OnSkeletonJson});
  while (mine == loads && !(spriteAtlas.HasEnded && spriteAtlasData.HasEnded && skeletonJson.HasEnded))
    co_await NextFrame();
  if (mine != loads) co_return;

  if (spriteAtlas.Object && spriteAtlasData.Object && skeletonJson.Object) Build();
  else state = State::ErrorLoadingFiles;
  // Waits until the layout has set the size.
  for (int frame = 0; frame < 3 && state == State::Loading; ++frame) co_await EndOfFrame();
  if (mine != loads) co_return;
  if (state == State::Loading) state = State::Loaded;
  SetVisible(IsLoaded());
  if (onComplete) onComplete(this);
}

void StreamableSkeleton::Build() {
  const auto text = [](const File& file) { return As<TextAsset>(file.Object)->Text(); };
  spriteAtlas.Object->SetName(streamableSkeletonData.AtlasName);
  Ref<SkeletonData> data = SkeletonData::Create(
      text(skeletonJson), text(spriteAtlasData), As<Texture2D>(spriteAtlas.Object), skeletonMaterial);
  if (!data) {
    state = State::ErrorLoadingFiles;
  } else if (skeletonGraphic) {
    skeletonGraphic->data = data;
    skeletonGraphic->Initialize(/*overwrite=*/true);
    skeletonGraphic->SetSkin(streamableSkeletonData.SkinName);
    skeletonGraphic->PlayAnimation(streamableSkeletonData.AnimationName, /*loop=*/true);
    skeletonGraphic->MatchRectToBounds();
    skeletonGraphic->FitInParent();
  }
}

void StreamableSkeleton::SetVisible(bool visible) {
  if (canvasGroup) canvasGroup->SetAlpha(visible ? 1.f : 0.f);
}

void StreamableSkeleton::Cleanup() {
  ++loads;
  if (fileDetailsLoadingManager) {
    fileDetailsLoadingManager->RemoveInterestInFileDetails(
        streamableSkeletonData.SpriteAtlasFileDetails, {this, &StreamableSkeleton::OnSpriteAtlas});
    fileDetailsLoadingManager->RemoveInterestInFileDetails(
        streamableSkeletonData.SpriteAtlasDataFileDetails, {this, &StreamableSkeleton::OnSpriteAtlasData});
    fileDetailsLoadingManager->RemoveInterestInFileDetails(
        streamableSkeletonData.SkeletonJsonFileDetails, {this, &StreamableSkeleton::OnSkeletonJson});
  }
  streamableSkeletonData = {};
  spriteAtlas = spriteAtlasData = skeletonJson = {};
  state = State::Unknown;
  SetVisible(false);
}

void StreamableSkeleton::OnDestroyed() {
  if (skeletonGraphic) skeletonGraphic->Clear();
  Cleanup();
}

}  // namespace lumaro
