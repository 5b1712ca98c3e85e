#pragma once
#include "engine/EngineClasses.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Plays numbered picture files of the streaming assets on a raw image, in a loop. It never skips a frame: one that
// loads late delays the others. When the first file is missing it stops and shows `fallbackImage`.
class ImageSequencePlayer final : public Component {
 public:
  static constexpr int FirstFrameMissing = 1702;

  void Play();
  void Stop();  // a frame that is being loaded is still shown

  void OnStarted() override;
  void OnUpdate() override;
  void OnDisabled() override { loadingFrame = false; }  // the load's task ends with it
  void OnDestroyed() override;

  int fps = 25;  // below 1 the first frame stays
  // A file's name is the prefix, the frame's number and the suffix. The format "000" or "D3" pads to three digits.
  std::string Path_Prefix;
  std::string Path_NumFormat;
  std::string Path_Suffix;
  bool autoPlay = false;
  Ref<RawImage> image;
  Ref<Texture> fallbackImage;  // may be missing

 private:
  void StartLoading(int number);
  Task<> LoadFrame(std::string url);

  float timeSinceFrame = -1;  // seconds; negative while it is stopped
  int frame = -1;
  Ref<Texture2D> lastTexture;
  bool loadingFrame = false;

 public:
  using Self = ImageSequencePlayer;
  using Authored = Fields<Component, &Self::fps, &Self::Path_Prefix, &Self::Path_NumFormat, &Self::Path_Suffix,
                          &Self::autoPlay, &Self::image, &Self::fallbackImage>;
};

// The address under which a WebRequest gives a file of the streaming assets.
std::string StreamingAssetUrl(std::string_view path);

}  // namespace lumaro
