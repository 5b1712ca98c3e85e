#pragma once

namespace lumaro {

// Marks the end of the start and the parts of the game for an external benchmark tool. This build contains no such
// tool, so the functions do nothing.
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
