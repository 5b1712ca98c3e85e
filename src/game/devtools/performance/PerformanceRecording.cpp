#include "game/devtools/performance/PerformanceRecording.h"

#include <filesystem>

#include "engine/app/Application.h"
#include "engine/ui/Gui.h"
#include "game/app/performance/PerfGameData.h"
#include "game/app/performance/recording/SamplingRecorders.h"
#include "game/app/performance/reports/FileWriter.h"
#include "game/devtools/performance/FrameRateEngineViewer.h"

namespace lumaro {

static constexpr float kBatteryInterval = 5;  // seconds
static constexpr const char* kFrameTimesEvent = "Now";

namespace {

// Draws the frame times. It has its own Runner, which writes no files.
class FrameTimesView final : public Component {
 public:
  void OnCreated() override {
    frames->Add(std::make_shared<FrameRateRecorder>(), {}, {std::make_shared<FrameRateEngineViewer>()});
    frames->StartEvent(kFrameTimesEvent);
  }
  void OnUpdate() override { frames->Update(); }
  void OnGui() override {
    Gui::SetDepth(std::numeric_limits<int>::max());  // behind the console, whose buttons it would otherwise cover
    frames->View();
  }

 private:
  const Ref<Runner> frames = New<Runner>();
};

}  // namespace

// Returns the camera that shows the scene, or null when there is none, as in the menus.
static Camera* SceneCamera() {
  if (Camera* main = Camera::Main()) return main;
  const std::vector<Camera*> all = Camera::All();
  const auto found = std::ranges::find(all, false, &Camera::orthographic);
  return found == all.end() ? nullptr : *found;
}

std::string PerformanceRecording::Folder() const { return Concat(Application::PersistentDataPath(), "/reports/"); }

Runner& PerformanceRecording::GetRunner() {
  if (runner) return *runner;
  const std::string folder = Folder();
  std::filesystem::create_directories(folder);
  runner = RunnerComponent::Create(perfGameData->Data(), /*dontDestroyOnLoad=*/true);
  runner->Add(std::make_shared<FrameRateRecorder>(),
              {std::make_shared<FrameRateFileWriter>(folder + "fps-", /*outputsAllFrames=*/true)});
  runner->Add(std::make_shared<MemoryRecorder>(), {std::make_shared<MemoryFileWriter>(folder + "memory-")});
  runner->Add(std::make_shared<BatteryLevelRecorder>(kBatteryInterval),
              {std::make_shared<BatteryLevelFileWriter>(folder + "battery-")});
  camera = std::make_shared<CameraRecorder>();
  runner->Add(camera, {std::make_shared<CameraFileWriter>(folder + "camera-")});
  runner->Add(std::make_shared<CpuRecorder>(), {std::make_shared<CpuFileWriter>(folder + "cpu-")});
  return *runner;
}

void PerformanceRecording::Start(const std::string& eventName) {
  GetRunner();
  camera->SetCamera(SceneCamera());  // each song has its own camera
  runner->StartEvent(eventName);
}

void PerformanceRecording::Stop(const std::string& eventName) {
  GetRunner().GameData = perfGameData->Data();
  runner->StopEvent(eventName);
  runner->WriteAsync();
  Logger::InfoCh("Performance", "Reports of", eventName, "are in", Folder());
}

void PerformanceRecording::ShowFrameTimes(bool show) {
  if (show == ShowsFrameTimes()) return;
  if (!show) return Destroy(frameTimes->Owner());
  SceneObject* object = SceneObject::Create("FrameTimes");
  KeepAcrossSceneLoads(*object);
  frameTimes = object->AddComponent<FrameTimesView>();
}

}  // namespace lumaro
