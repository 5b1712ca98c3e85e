#pragma once
#include "core/Files.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class VideoDecoder;
struct VideoFrame;

// A video file in memory.
class VideoClip final : public EngineObject {
 public:
  explicit VideoClip(Bytes bytes = {}) : file(std::make_shared<const Bytes>(std::move(bytes))) {}
  static void RegisterReader();  // videos among the assets

  const std::shared_ptr<const Bytes> file;
  // In pixels. Known for an asset; 0 for a clip made in code.
  int width = 0;
  int height = 0;
  double length = 0;  // seconds; known likewise
};

// Plays an MP4 or WebM video, without sound, into a render texture. A worker decodes and scales the frames; the main
// thread only copies the one that is due. Frames that come too late are left out.
// A Prepare ends with OnPrepareCompleted or OnError, in a later frame. Disabling the player stops it.
class VideoPlayer final : public Component {
 public:
  std::string url;      // fetched with a WebRequest
  Ref<VideoClip> clip;  // played when there is no url
  bool isLooping = false;

  void Prepare();
  void Play();  // prepares first, if that is needed
  void Stop();  // also ends a Prepare; the video is not prepared afterwards
  bool IsPrepared() const { return isPrepared; }
  bool IsPlaying() const { return isPrepared && wantsToPlay; }

  // Of the prepared video, in pixels.
  int Width() const { return width; }
  int Height() const { return height; }
  const Ref<Texture2D>& Picture() const { return picture; }  // the current frame
  void SetTargetTexture(const Ref<RenderTexture>& target);   // gets the current frame at once, and all later ones

  Signal<> OnPrepareCompleted;
  Signal<std::string> OnError;  // the player has stopped

  void OnUpdate() override;
  void OnDisabled() override { Stop(); }

 private:
  Task<> Run();
  Task<std::shared_ptr<const Bytes>> Load();
  Task<> ShowFrames(std::shared_ptr<VideoDecoder> decoder);
  void Show(const VideoFrame& frame);

  Ref<RenderTexture> targetTexture;
  Ref<Texture2D> picture;
  int width = 0;
  int height = 0;
  double time = 0;  // seconds into the video
  bool isRunning = false;
  bool isPrepared = false;
  bool wantsToPlay = false;

 public:
  using Authored = Fields<Component, &VideoPlayer::url, &VideoPlayer::clip, &VideoPlayer::isLooping>;
};

}  // namespace engine
