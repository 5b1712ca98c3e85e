#pragma once
#include "game/app/performance/recording/Runner.h"

namespace lumaro {

class CameraRecorder;
class PerfGameData;

// Records frames, memory, battery, camera and processor into files.
class PerformanceRecording final : public Object {
 public:
  std::string Folder() const;  // the folder of the report files

  void Start(const std::string& eventName);
  void Stop(const std::string& eventName);  // also writes the files

  // Draws the frame times over the game, counted from the moment when this was switched on.
  bool ShowsFrameTimes() const { return bool(frameTimes); }
  void ShowFrameTimes(bool show);

 private:
  Runner& GetRunner();

  Inject<PerfGameData> perfGameData;
  Ref<Runner> runner;  // created when it is first used
  std::shared_ptr<CameraRecorder> camera;
  Ref<Component> frameTimes;  // draws the frame times; null while they are hidden
};

}  // namespace lumaro
