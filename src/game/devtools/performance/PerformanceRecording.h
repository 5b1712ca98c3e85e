#pragma once
#include "game/app/performance/recording/Runner.h"

namespace lumaro {

class CameraRecorder;
class PerfGameData;

// Records everything that the recorders know into files, for developers: frames, memory, battery, camera and processor.
class PerformanceRecording final : public Object {
 public:
  std::string Folder() const;  // of the report files

  void Start(const std::string& eventName);
  void Stop(const std::string& eventName);  // writes its files

  // The frames since this was switched on, drawn over the game.
  bool ShowsFrameTimes() const { return bool(frameTimes); }
  void ShowFrameTimes(bool show);

 private:
  Runner& GetRunner();

  Inject<PerfGameData> perfGameData;
  Ref<Runner> runner;  // made when it is first needed
  std::shared_ptr<CameraRecorder> camera;
  Ref<Component> frameTimes;  // draws them
};

}  // namespace lumaro
