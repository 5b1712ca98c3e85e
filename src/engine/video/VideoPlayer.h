#pragma once
#include "core/storage/Files.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class VideoDecoder;
struct VideoFrame;

// A video file in memory.
class VideoClip final : public EngineObject {
 public:
  explicit VideoClip(Bytes bytes = {}) : file(std::make_shared<const Bytes>(std::move(bytes))) {}
  static void RegisterReader();  // for videos among the assets

  const std::shared_ptr<const Bytes> file;
  // In pixels. 0 for a clip that was created by code.
  int width = 0;
  int height = 0;
  double length = 0;  // in seconds; 0 for a clip that was created by code
};

// Plays an MP4 or WebM video into a render texture, without sound. A worker thread decodes and scales the frames, and
// the main thread copies the current one. Frames that are decoded too late are skipped.
// Each Prepare ends with OnPrepareCompleted or OnError, in a later frame. Disabling the player stops it.
class VideoPlayer final : public Component {
 public:
  std::string url;      // loaded with a WebRequest
  Ref<VideoClip> clip;  // used if there is no url
  bool isLooping = false;

  void Prepare();
  void Play();  // calls Prepare first if needed
  void Stop();  // also ends a Prepare; afterwards the video is not prepared
  bool IsPrepared() const { return isPrepared; }
  bool IsPlaying() const { return isPrepared && wantsToPlay; }

  // The size of the prepared video, in pixels.
  int Width() const { return width; }
  int Height() const { return height; }
  const Ref<Texture2D>& Picture() const { return picture; }  // the current frame
  // Copies the current frame into it at once, and then each new one.
  void SetTargetTexture(const Ref<RenderTexture>& target);

  Signal<> OnPrepareCompleted;
  Signal<std::string> OnError;  // dispatched after the player has stopped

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
