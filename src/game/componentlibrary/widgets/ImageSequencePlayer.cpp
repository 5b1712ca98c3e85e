#include "game/componentlibrary/widgets/ImageSequencePlayer.h"

#include <charconv>

#include "engine/app/Application.h"
#include "engine/app/WebRequest.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/RawImage.h"

namespace lumaro {

std::string StreamingAssetUrl(std::string_view path) {
  return Concat("file://", Application::StreamingAssetsPath(), "/", path);
}

static std::string FormatFrameNumber(int number, std::string_view format) {
  std::size_t digits = std::ranges::count(format, '0');
  if (format.starts_with('D') || format.starts_with('d'))
    std::from_chars(format.data() + 1, format.data() + format.size(), digits);
  const std::string plain = Concat(number);
  return std::string(digits - std::min(digits, plain.size()), '0') + plain;
}

void ImageSequencePlayer::OnStarted() {
  if (autoPlay) Play();
}

void ImageSequencePlayer::Play() {
  if (!image || Path_Prefix.empty()) return;
  timeSinceFrame = 0;
  StartLoading(0);
}

void ImageSequencePlayer::Stop() {
  loadingFrame = false;
  timeSinceFrame = -1;
}

void ImageSequencePlayer::OnUpdate() {
  if (timeSinceFrame < 0 || !image || fps < 1) return;
  timeSinceFrame += FrameClock::Current().DeltaTime();
  const float frameSeconds = 1.0f / static_cast<float>(fps);
  if (timeSinceFrame < frameSeconds || loadingFrame) return;
  timeSinceFrame = std::min(timeSinceFrame - frameSeconds, frameSeconds);
  StartLoading(frame + 1);
}

void ImageSequencePlayer::StartLoading(int number) {
  frame = number;
  loadingFrame = true;
  StartCoroutine(LoadFrame(StreamingAssetUrl(Path_Prefix + FormatFrameNumber(number, Path_NumFormat) + Path_Suffix)));
}

Task<> ImageSequencePlayer::LoadFrame(std::string url) {
  const Ref<WebRequest> request = co_await WebRequest::Send(url);
  loadingFrame = false;
  if (!image) co_return;
  const Ref<Texture2D> texture = request->result == RequestResult::Success ? Texture2D::Read(request->body) : nullptr;
  if (texture) {
    image->SetPicture(texture);
    if (lastTexture) Destroy(lastTexture);
    lastTexture = texture;
  } else if (frame < 1) {
    Logger::Error(FirstFrameMissing, Concat("Failed to playback image sequence at ", url));
    Stop();
    if (fallbackImage) image->SetPicture(fallbackImage);
  } else {
    StartLoading(0);  // the last frame was shown, so start again
  }
}

void ImageSequencePlayer::OnDestroyed() {
  if (lastTexture) Destroy(lastTexture);
}

}  // namespace lumaro
