#pragma once
#include "engine/EngineClasses.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

class ImageSequencePlayer;

// Shows a shipped video on a raw image, from its start on. Where the video cannot play, and always on Android, it plays
// an image sequence instead, or shows a still picture.
class VideoPlayerRenderTextureLink final : public Component {
 public:
  void PlayVideo();         // whatever the platform; an error still leads to the fallback
  void PlayFromFallback();  // for good: the video player stays disabled
  void ReleaseTexture();

  void OnStarted() override { StartCoroutine(Start()); }
  void OnDestroyed() override { ReleaseTexture(); }

  Ref<VideoPlayer> player;
  Ref<RawImage> image;
  std::string StreamingAssetPath;  // empty: the player's own clip
  // Of the render texture, in pixels. With 0 it has the clip's size.
  int Width = 0;
  int Height = 0;
  // Both may be missing.
  Ref<ImageSequencePlayer> fallbackSequencePlayer;
  Ref<Texture> fallbackImage;

 private:
  Task<> Start();
  void CreateTexture();
  void OnVideoError(std::string message);

  Ref<RenderTexture> renderTexture;

 public:
  using Self = VideoPlayerRenderTextureLink;
  using Authored = Fields<Component, &Self::player, &Self::image, &Self::StreamingAssetPath, &Self::Width,
                          &Self::Height, &Self::fallbackSequencePlayer, &Self::fallbackImage>;
};

}  // namespace lumaro
