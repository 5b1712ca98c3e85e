#include "game/componentlibrary/widgets/VideoPlayerRenderTextureLink.h"

#include "engine/app/Application.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/RawImage.h"
#include "engine/video/VideoPlayer.h"
#include "game/componentlibrary/widgets/ImageSequencePlayer.h"

namespace lumaro {

Task<> VideoPlayerRenderTextureLink::Start() {
  co_await NextFrame();
  co_await NextFrame();
  if (Application::Platform() == kAndroid) PlayFromFallback();
  else PlayVideo();
}

void VideoPlayerRenderTextureLink::PlayVideo() {
  if (!player || !image || (StreamingAssetPath.empty() && !player->clip)) {
    PlayFromFallback();
    return;
  }
  if (fallbackSequencePlayer) fallbackSequencePlayer->Stop();
  player->SetEnabled(true);  // the fallback disables it
  CreateTexture();
  player->OnError.AddUnique(this, &Self::OnVideoError);
  if (!StreamingAssetPath.empty()) player->url = StreamingAssetUrl(StreamingAssetPath);
  player->Play();
}

void VideoPlayerRenderTextureLink::CreateTexture() {
  constexpr int kDefaultWidth = 240;
  constexpr int kDefaultHeight = 320;
  const bool takesClipSize = player->clip && (Width == 0 || Height == 0);
  const int width = takesClipSize ? player->clip->width : Width;
  const int height = takesClipSize ? player->clip->height : Height;
  ReleaseTexture();
  const bool hasSize = width >= 1 && height >= 1;
  renderTexture = RenderTexture::Temporary(hasSize ? width : kDefaultWidth, hasSize ? height : kDefaultHeight);
  player->SetTargetTexture(renderTexture);
  image->SetPicture(renderTexture);
}

void VideoPlayerRenderTextureLink::OnVideoError(std::string message) {
  Logger::WarnCh("UI", Concat("VideoPlayer error: ", message));
  PlayFromFallback();
}

void VideoPlayerRenderTextureLink::PlayFromFallback() {
  if (player) player->SetEnabled(false);
  ReleaseTexture();
  if (fallbackSequencePlayer) fallbackSequencePlayer->Play();
  else if (fallbackImage && image) image->SetPicture(fallbackImage);
}

void VideoPlayerRenderTextureLink::ReleaseTexture() {
  if (!renderTexture) return;
  if (player) player->SetTargetTexture(nullptr);
  if (image) image->SetPicture(nullptr);
  RenderTexture::ReleaseTemporary(std::exchange(renderTexture, nullptr));
}

}  // namespace lumaro
