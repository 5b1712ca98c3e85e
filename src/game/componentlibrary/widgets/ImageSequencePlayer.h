#pragma once
#include "engine/EngineClasses.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Plays numbered picture files in a loop. It never skips a picture, so a slow file delays the next ones. If the first
// file is missing, it stops and shows `fallbackImage`.
class ImageSequencePlayer final : public Component {
 public:
  static constexpr int FirstFrameMissing = 1702;

  void Play();
  void Stop();  // a picture that is already loading is still shown

  void OnStarted() override;
  void OnUpdate() override;
  void OnDisabled() override { loadingFrame = false; }  // stops the task that loads a picture
  void OnDestroyed() override;

  int fps = 25;  // below 1: shows only the first picture
  // A file name consists of the prefix, the number and the suffix. The formats "000" and "D3" both give the number
  // three digits.
  std::string Path_Prefix;
  std::string Path_NumFormat;
  std::string Path_Suffix;
  bool autoPlay = false;
  Ref<RawImage> image;
  Ref<Texture> fallbackImage;  // can be null

 private:
  void StartLoading(int number);
  Task<> LoadFrame(std::string url);

  float timeSinceFrame = -1;  // seconds; negative: stopped
  int frame = -1;
  Ref<Texture2D> lastTexture;
  bool loadingFrame = false;

 public:
  using Self = ImageSequencePlayer;
  using Authored = Fields<Component, &Self::fps, &Self::Path_Prefix, &Self::Path_NumFormat, &Self::Path_Suffix,
                          &Self::autoPlay, &Self::image, &Self::fallbackImage>;
};

// Returns the address of a file in the streaming assets for a WebRequest.
std::string StreamingAssetUrl(std::string_view path);

}  // namespace lumaro
