#pragma once
#include "core/text/CharArray.h"
#include "game/services/DeviceSettings.h"

namespace lumaro {

// A developers' log of touches, kept in memory. It writes only while one of its switches is on.
class GameInputLogger final : public Object, public iPlayerPrefChangedListener<bool> {
 public:
  // Follows the device's three settings for it.
  void SetupListeners();
  void CleanupListeners();
  void PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) override;
  bool AnyLoggingEnabled() const { return inputGameLogging || inputMoveLogging || inputLogging; }

  void SetupIfNecessary();
  void Cleanup() { log.clear(); }
  void InputControllerBegan();

  // Each line is composed in one scratch buffer, gets its lane at the end, and goes into the log.
  void AddLine(const CharArray& line);
  static void AppendLane(CharArray& line, int lane);
  static int GetLaneForTouchX(float x);  // pixels

  std::string CreateLogCSV() const;  // a column for each lane

 private:
  static constexpr std::size_t kLogCapacity = 1'000'000;
  Inject<DeviceSettings> deviceSettings;
  bool inputGameLogging = false, inputMoveLogging = false, inputLogging = false;
  std::string log;
  bool hasLog = false;
  CharArray charArray{256};
};

}  // namespace lumaro
