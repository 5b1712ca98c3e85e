#pragma once
#include <string>

namespace lumaro {

// Records the screen as a video. This platform cannot, so nothing is recorded, and each question is answered with no.
struct ScreenRecording {
  static bool CanRecordScreen() { return false; }
  static bool PlatformSupportsScreenRecording() { return false; }
  // Returns whether the recording has started.
  static bool StartScreenRecording(bool enableMicrophone) { return false; }
  static void StopScreenRecording() {}
  static void StopScreenRecordingAndPreview() {}
  static bool IsRecording() { return false; }
  static bool HasScreenRecordingToShow() { return false; }
  static void ShowScreenRecordingPreview() {}
  static void DiscardScreenRecording() {}
  static std::string GetLastError() { return {}; }
};

}  // namespace lumaro
