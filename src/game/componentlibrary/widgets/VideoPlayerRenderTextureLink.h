#pragma once
#include "engine/EngineClasses.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

class ImageSequencePlayer;

// Plays a video that is part of the app. If the video cannot be played, and always on Android, it plays a picture
// sequence or shows a single picture instead.
class VideoPlayerRenderTextureLink final : public Component {
 public:
  void PlayVideo();         // on any platform; an error still starts the fallback
  void PlayFromFallback();  // also disables the video player
  void ReleaseTexture();

  void OnStarted() override { StartCoroutine(Start()); }
  void OnDestroyed() override { ReleaseTexture(); }

  Ref<VideoPlayer> player;
  Ref<RawImage> image;
  std::string StreamingAssetPath;  // empty: uses the clip of the player
  // The size of the texture in pixels. 0: the size of the clip.
  int Width = 0;
  int Height = 0;
  // Both can be null.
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
