#include "game/ui/video/VideoPlayerElement.h"

#include "engine/render/RenderTexture.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/RawImage.h"
#include "engine/video/VideoPlayer.h"
#include "game/assets/KeptFile.h"

namespace lumaro {

static VideoPlayerLook LookOf(VideoPlayerElement::VideoPlayerElementState state) {
  using enum VideoPlayerElement::VideoPlayerElementState;
  switch (state) {
    case Preparing: return VideoPlayerLook::Preparing;
    case BrokenVideo: return VideoPlayerLook::Broken;
    case ReadyToPlay: return VideoPlayerLook::ReadyToPlay;
    case Playing: return VideoPlayerLook::Playing;
    case Idle: break;
  }
  return VideoPlayerLook::Idle;
}

void VideoPlayerElement::SetVideo(const std::string& url, bool playOncePrepared, int width, int height,
                                  float textureScale) {
  if (!std::exchange(initialised, true)) {
    videoPlayer->OnPrepareCompleted.Add(this, &Self::OnPrepareCompleted);
    videoPlayer->OnError.Add(this, &Self::OnVideoError);
  }
  scale = textureScale;
  if (uiState) uiState->Setup();
  playWhenPrepared = playOncePrepared;
  videoPlayer->Stop();
  // The address comes from a server. It must not give access to files on the device.
  const bool isFetched = !IsShipped(url) && !url.starts_with("file:");
  videoPlayer->url = isFetched ? url : "";
  videoPlayer->clip = IsShipped(url) ? New<VideoClip>(ReadShippedFile(url)) : nullptr;
  if (width > 0 && height > 0) SetupForAspectRatio(static_cast<float>(width) / static_cast<float>(height));
  SetState(VideoPlayerElementState::Preparing);
  videoPlayer->Prepare();
}

void VideoPlayerElement::SetupForAspectRatio(float aspectRatio) {
  constexpr float kNarrowest = 0.25f;  // prevents an extreme height if the size from the server is wrong
  if (aspectRatioFitter) aspectRatioFitter->aspectRatio = std::max(aspectRatio, kNarrowest);
}

void VideoPlayerElement::SetState(VideoPlayerElementState value) {
  state = value;
  if (uiState) uiState->ShowOnly(EnumName(LookOf(state)));
}

void VideoPlayerElement::OnPrepareCompleted() {
  if (!rawImage) {
    SetState(VideoPlayerElementState::BrokenVideo);
    return;
  }
  ReleaseTexture();
  const auto videoWidth = static_cast<float>(videoPlayer->Width());
  const float aspectRatio = videoWidth / static_cast<float>(videoPlayer->Height());
  const float widgetWidth = As<RectTransform>(rawImage->Placement())->Rect().width;
  const int width = std::max(1, static_cast<int>(scale * std::min(widgetWidth, videoWidth)));
  const int height = std::max(1, static_cast<int>(static_cast<float>(width) / aspectRatio));
  videoRenderTexture = RenderTexture::Temporary(width, height);
  videoPlayer->SetTargetTexture(videoRenderTexture);
  rawImage->SetPicture(videoRenderTexture);
  SetupForAspectRatio(aspectRatio);
  OnVideoReadyToPlay.Dispatch(this);
  SetState(playWhenPrepared ? VideoPlayerElementState::Playing : VideoPlayerElementState::ReadyToPlay);
  if (playWhenPrepared) videoPlayer->Play();
}

void VideoPlayerElement::OnVideoError(std::string message) {
  Logger::WarnCh("UI", Concat("VideoPlayer error: ", message));
  ReleaseTexture();
  SetState(VideoPlayerElementState::BrokenVideo);
}

void VideoPlayerElement::ReleaseTexture() {
  if (!videoRenderTexture) return;
  if (rawImage) rawImage->SetPicture(nullptr);
  if (videoPlayer) videoPlayer->SetTargetTexture(nullptr);
  RenderTexture::ReleaseTemporary(std::exchange(videoRenderTexture, nullptr));
}

void VideoPlayerElement::OnDestroyed() {
  if (std::exchange(initialised, false) && videoPlayer) videoPlayer->Stop();
  ReleaseTexture();
}

}  // namespace lumaro
