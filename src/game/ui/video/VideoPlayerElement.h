#pragma once
#include "engine/EngineClasses.h"
#include "game/ui/UIElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

enum class VideoPlayerLook { Idle, Preparing, ReadyToPlay, Broken, Playing };
class VideoPlayerElementUIState final : public TypedFlowMultiToggle<VideoPlayerLook> {
 public:
  using State = VideoPlayerLook;
  using Authored = Fields<TypedFlowMultiToggle<VideoPlayerLook>>;
};

// A widget that plays a video from an address. It takes the video's aspect ratio. If the video cannot be loaded or
// decoded, the state becomes BrokenVideo. Template: Managed/StreamedVideo.
class VideoPlayerElement final : public UIElement {
 public:
  enum class VideoPlayerElementState { Idle, Preparing, BrokenVideo, ReadyToPlay, Playing };

  // `url` is a web address or "shipped://NAME". `width` and `height` define the aspect ratio until the video is loaded.
  // They can be 0. The texture's width is `textureScale` times the width of the widget or of the video, whichever is
  // smaller.
  void SetVideo(const std::string& url, bool playOncePrepared, int width, int height, float textureScale);
  void SetupForAspectRatio(float aspectRatio);
  VideoPlayerElementState State() const { return state; }
  const Ref<engine::VideoPlayer>& VideoPlayer() const { return videoPlayer; }

  Signal<VideoPlayerElement*> OnVideoReadyToPlay;  // fired before the state changes

  void OnDestroyed() override;

 private:
  void SetState(VideoPlayerElementState value);
  void OnPrepareCompleted();
  void OnVideoError(std::string message);
  void ReleaseTexture();

  Ref<engine::VideoPlayer> videoPlayer;
  Ref<RawImage> rawImage;
  Ref<AspectRatioFitter> aspectRatioFitter;  // can be null
  Ref<VideoPlayerElementUIState> uiState;    // can be null

  VideoPlayerElementState state = VideoPlayerElementState::Idle;
  Ref<RenderTexture> videoRenderTexture;
  float scale = 1;
  bool playWhenPrepared = false;
  bool initialised = false;

 public:
  using Self = VideoPlayerElement;
  using Authored = Fields<UIElement, &Self::videoPlayer, &Self::rawImage, &Self::aspectRatioFitter, &Self::uiState>;
};

}  // namespace lumaro
