#include "game/devtools/performance/FrameRateEngineViewer.h"

#include <numeric>

#include "engine/app/Application.h"
#include "engine/render/QualitySettings.h"
#include "engine/ui/Gui.h"
#include "game/app/performance/recording/SamplingRecorders.h"

namespace lumaro {

namespace {

constexpr float kRowHeight = 20, kBarStart = 100, kBarLength = 150;  // pixels

float TargetFrameTime() {
  const int refreshes = QualitySettings::Current().vSyncCount, wanted = Application::TargetFrameRate();
  const int rate = refreshes == 1 ? 60 : refreshes == 2 || wanted <= 0 ? 30 : wanted;
  return 1 / static_cast<float>(rate);
}

void DrawText(float x, float y, float width, std::string_view text) {
  Gui::BeginArea({x, y, width, kRowHeight});
  Gui::Label(text);
  Gui::EndArea();
}

void DrawBar(Rect place, Color color) {
  GuiStyle bar;
  bar.background = color;
  Gui::BeginArea(place, bar);
  Gui::EndArea();
}

std::string Milliseconds(float seconds) { return Concat(std::nearbyint(seconds * 1000 * 100) / 100, "ms"); }

void DrawRow(float y, const FrameBucket& event) {
  const auto& frames = event.Frames;
  DrawText(0, y, 100, event.EventName);
  if (frames.empty()) return;
  DrawBar({kBarStart, y, kBarLength, kRowHeight}, {0, 0, 0, 1});
  DrawBar({kBarStart, y + 1, kBarLength * frames.back() / TargetFrameTime(), kRowHeight - 2}, {1, 0, 0, 1});
  const auto [shortest, longest] = std::minmax_element(frames.begin(), frames.end());
  const float sum = std::accumulate(frames.begin(), frames.end(), 0.0f);
  DrawText(250, y, 100, Milliseconds(sum / static_cast<float>(frames.size())));
  DrawText(350, y, 100, Milliseconds(*shortest));
  DrawText(450, y, 100, Milliseconds(*longest));
}

}  // namespace

void FrameRateEngineViewer::View(const IRecorder& recorder) {
  if (!dynamic_cast<const FrameRateRecorder*>(&recorder)) return;
  DrawText(0, 0, 100, "Event");
  DrawText(100, 0, 150, "Frame Time");
  DrawText(250, 0, 100, "Average");
  DrawText(350, 0, 100, "Min");
  DrawText(450, 0, 100, "Max");
  float y = kRowHeight;
  for (const auto& event : recorder.Events()) {
    const auto& frames = static_cast<const FrameBucket&>(*event);
    if (!frames.Active) continue;
    DrawRow(y, frames);
    y += kRowHeight;
  }
}

}  // namespace lumaro
