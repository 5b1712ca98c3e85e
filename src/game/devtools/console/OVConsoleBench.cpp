#include <benchmark/benchmark.h>

#include "core/testing/CountAllocations.h"
#include "engine/EngineComponents.h"
#include "engine/assets/Resources.h"
#include "engine/input/Fingers.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/DrawList.h"
#include "engine/render/Screen.h"
#include "game/devtools/console/ConsoleFeature.h"
#include "game/devtools/console/OVConsole.h"
#include "game/devtools/console/OVConsoleConfig.h"
#include "game/devtools/console/canvas/OVConsoleUI.h"
#include "game/devtools/console/plugins/OVCKeyBinding.h"
#include "game/devtools/console/plugins/OVCToggleOnKey.h"
#include "game/devtools/console/plugins/OVCVisibleOnPress.h"

namespace lumaro {

enum class ConsoleUse { Closed, Open, OpenWithANewLineInEachFrame, ScrolledBack };
enum class ConsoleView { ImmediateMode, Canvas };

static void AddCanvasView(OVConsole& console) {
  RegisterEngineComponents();
  ConsoleFeature::RegisterTypes();
  Resources::AddFolder("content/resources");
  console.AddExternalUI(*Instantiate(*OVConsoleConfig::GetExternalUIPrefab())->GetComponent<OVConsoleUI>());
}

// Measures one frame with a full log in a window of 540 by 960 pixels, including the meshes.
// The limit for an open console is 0.5 ms. A closed console must not allocate memory.
static void ConsoleFrame(benchmark::State& state, ConsoleUse use, ConsoleView view = ConsoleView::ImmediateMode) {
  Screen::Tell({540, 960});
  Logger::Init({std::make_shared<OVConsoleLogger>()});
  int lines = 0;
  auto logALine = [&] { Logger::InfoCh("UI", "Beginning interaction lock - GoToRhythmGame [Counter:", ++lines, "]"); };
  while (lines < 1024) logALine();
  OVConsole& console = OVConsole::Start(/*visible=*/use != ConsoleUse::Closed);
  if (view == ConsoleView::Canvas) AddCanvasView(console);
  *OVConsole::isEditor = true;
  OVCToggleOnKey::RegisterToConsole();
  OVCVisibleOnPress::RegisterToConsole();
  OVCKeyBinding::BindDown({Key::F1}, [] {}, "");

  DrawList list;
  auto frame = [&] {
    if (use == ConsoleUse::OpenWithANewLineInEachFrame) logALine();
    FrameLoop::Tick(1 / 60.0f);
    list.Begin(nullptr);
    DrawList::Collecting().Dispatch(list);
  };
  for (int i = 0; i < 10; ++i) {
    if (use == ConsoleUse::ScrolledBack) Fingers::TellWheel({{100, 100}, {0, 500}});
    frame();
  }
  const std::int64_t before = allocations;
  for (auto _ : state) frame();
  state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
  FrameLoop::Quit();
  ResetStatics();
}
BENCHMARK_CAPTURE(ConsoleFrame, Closed, ConsoleUse::Closed)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ConsoleFrame, Open, ConsoleUse::Open)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ConsoleFrame, NewLineInEachFrame, ConsoleUse::OpenWithANewLineInEachFrame)
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ConsoleFrame, ScrolledBack, ConsoleUse::ScrolledBack)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ConsoleFrame, CanvasClosed, ConsoleUse::Closed, ConsoleView::Canvas)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ConsoleFrame, CanvasOpen, ConsoleUse::Open, ConsoleView::Canvas)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(ConsoleFrame, CanvasNewLineInEachFrame, ConsoleUse::OpenWithANewLineInEachFrame, ConsoleView::Canvas)
    ->Unit(benchmark::kMicrosecond);

}  // namespace lumaro
