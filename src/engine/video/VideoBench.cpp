#include <benchmark/benchmark.h>

#include "engine/render/Display.h"
#include "engine/render/RenderTexture.h"
#include "engine/video/VideoForTests.h"
#include "engine/video/VideoPlayer.h"

namespace engine {

// Measures the main thread's processor time for a frame while a full-HD video plays, as wide as a phone's screen. The
// video's time passes so fast that every frame has a new picture to copy.
static void AFrameWithAPlayingVideo(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", /*replace=*/0);
  const std::unique_ptr<Display> display = Display::Open("Video", 64, 64);
  auto* player = SceneObject::Create("video")->AddComponent<VideoPlayer>();
  player->clip = New<VideoClip>(CountingVideo(VideoFormat::Mp4, 1920, 1080, /*frames=*/60));
  player->isLooping = true;
  player->SetTargetTexture(RenderTexture::Create(916, 515));
  player->Play();
  TickUntil([&] { return player->IsPlaying(); });
  for (auto _ : state) {
    FrameLoop::Tick(0.1f);
    std::this_thread::sleep_for(std::chrono::milliseconds(30));  // gives the worker time to decode
  }
  state.SetLabel(display ? "with the upload" : "without a display");
  DestroyImmediate(player->Owner());
}
BENCHMARK(AFrameWithAPlayingVideo)->Iterations(120)->Unit(benchmark::kMillisecond);

}  // namespace engine
