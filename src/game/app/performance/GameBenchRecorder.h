#pragma once

namespace lumaro {

// Marks the end of the launch and the stages of the game for an outside benchmarking tool. No such tool is linked, so
// the marks have no effect; a build that brings one puts its calls here.
class GameBenchRecorder final : public Object {
 public:
  void OnInjected() override { LogSessionId(); }
  void LogSessionId() {}
  void MarkLaunchComplete() {}
  void Start(const std::string& eventName) {}
  void Stop(const std::string& eventName) {}
  void DoLog(std::string_view logString) { Logger::Log(logString); }
};

}  // namespace lumaro
