#include "engine/video/VideoPlayer.h"

#include "core/tasks/OnWorker.h"
#include "engine/app/WebRequest.h"
#include "engine/assets/AssetReader.h"
#include "engine/render/Graphics.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Texture2D.h"
#include "engine/video/VideoFile.h"

namespace engine {

static constexpr double kLastFrameSeconds = 0.04;  // how long the last frame stays before a video loops or ends

static VideoFrame FirstFrame(VideoDecoder& decoder) {
  std::optional<VideoFrame> frame = decoder.Read();
  if (!frame) throw Error("The video has no picture");
  return std::move(*frame);
}

void VideoClip::RegisterReader() {
  RegisterAssetReader({".mp4", ".webm"}, [](const Bytes& bytes, const std::string&) -> Ref<EngineObject> {
    auto clip = New<VideoClip>(bytes);
    VideoDecoder decoder(clip->file);
    const VideoFrame first = FirstFrame(decoder);
    clip->width = first.width;
    clip->height = first.height;
    clip->length = decoder.Length();
    return clip;
  });
}

void VideoPlayer::Prepare() {
  Stop();
  isRunning = true;
  StartCoroutine(Run());
}

void VideoPlayer::Play() {
  if (!isRunning) Prepare();
  wantsToPlay = true;
}

void VideoPlayer::Stop() {
  isRunning = false;
  isPrepared = false;
  wantsToPlay = false;
  time = 0;
  StopAllCoroutines();
}

void VideoPlayer::OnUpdate() {
  if (IsPlaying()) time += FrameClock::Current().DeltaTime();
}

// Only this task and its workers use the decoder, so a run that was stopped cannot disturb the next one.
Task<> VideoPlayer::Run() {
  co_await NextFrame();
  std::optional<std::string> failure;
  try {
    const std::shared_ptr<const Bytes> file = co_await Load();
    const auto decoder = co_await OnWorker([file] { return std::make_shared<VideoDecoder>(file); });
    const VideoFrame first = co_await OnWorker([decoder] { return FirstFrame(*decoder); });
    width = first.width;
    height = first.height;
    Show(first);
    isPrepared = true;
    OnPrepareCompleted.Dispatch();
    co_await ShowFrames(decoder);
  } catch (const Error& error) {
    failure = error.what();
  }
  Stop();
  if (failure) OnError.Dispatch(*failure);
}

Task<std::shared_ptr<const Bytes>> VideoPlayer::Load() {
  if (url.empty() && !clip) throw Error("There is neither an address nor a clip");
  if (url.empty()) co_return clip->file;
  const Ref<WebRequest> request = WebRequest::Send(url, {.timeoutSeconds = 0});
  const WebRequest::AbortWhenLeft abort(request);
  co_await request;
  if (request->result != RequestResult::Success) throw Error(Concat("Cannot fetch the video: ", request->error));
  co_return std::make_shared<const Bytes>(std::move(request->body));
}

Task<> VideoPlayer::ShowFrames(std::shared_ptr<VideoDecoder> decoder) {
  for (double shownTime = 0;;) {
    const int frameWidth = targetTexture ? targetTexture->Width() : 0;
    const int frameHeight = targetTexture ? targetTexture->Height() : 0;
    const std::optional<VideoFrame> frame = co_await OnWorker([decoder, now = time, frameWidth, frameHeight] {
      return decoder->Read(now, frameWidth, frameHeight);
    });
    const double dueTime = frame ? frame->time : shownTime + kLastFrameSeconds;
    while (!wantsToPlay || time < dueTime) co_await NextFrame();
    if (frame) {
      Show(*frame);
      shownTime = frame->time;
      continue;
    }
    if (!isLooping) co_return;
    co_await OnWorker([decoder] { decoder->Rewind(); });
    time = 0;
    shownTime = 0;
  }
}

void VideoPlayer::Show(const VideoFrame& frame) {
  if (!picture || picture->Width() != frame.width || picture->Height() != frame.height)
    picture = Texture2D::Create(frame.width, frame.height);
  std::ranges::copy(frame.pixels, picture->Pixels().begin());
  picture->Apply();
  if (targetTexture) Graphics::Copy(picture, targetTexture);
}

void VideoPlayer::SetTargetTexture(const Ref<RenderTexture>& target) {
  targetTexture = target;
  if (targetTexture && isPrepared) Graphics::Copy(picture, targetTexture);
}

}  // namespace engine
