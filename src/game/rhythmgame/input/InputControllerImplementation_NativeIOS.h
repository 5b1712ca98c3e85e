#pragma once
#include <deque>

#include "game/rhythmgame/input/iInputControllerImplementation.h"

namespace lumaro {

class AppContextFeatureFlags;

// Uses the touches of an iPhone. iOS identifies them by its own touch objects.
class InputControllerImplementation_NativeIOS final : public InputControllerImplementation {
 public:
  InputControllerImplementation_NativeIOS();
  void Dispose() override;
  void Tick() override;
  void StartImplementation() override;
  void StopImplementation() override;
  double GetSystemTime() override;
  void NativeTouchCallback(std::int64_t touchId, int phase, float x, float y, double timestamp);

 private:
  int FingerFor(std::int64_t touchId);  // returns the lowest unused number

  Inject<AppContextFeatureFlags> featureFlags;
  OrderedMap<std::int64_t, int> fingersByTouch;
  std::deque<RawTouch> touches;
};

}  // namespace lumaro
