#pragma once
#include "game/rhythmgame/ChangeNotifier.h"

namespace lumaro {

struct VisualIntensityChange_Event {
  int IntensityLevel = 0;
  bool Instant = false;
};

class IVisualIntensityChangeListener {
 public:
  virtual void VisualIntensityChanged(int intensityLevel, bool instant) = 0;

 protected:
  ~IVisualIntensityChangeListener() = default;
};

// Informs its listeners how strong the visual effects should be. This depends on the player's streak.
class VisualIntensityChangeNotifier final
    : public ChangeNotifier<IVisualIntensityChangeListener, VisualIntensityChange_Event> {
 protected:
  void OnChangedEvent(const VisualIntensityChange_Event& event) override {
    intensityLevel = event.IntensityLevel;
    instantChange = event.Instant;
    NotifyAllListeners();
  }
  void NotifyListener(IVisualIntensityChangeListener& listener, bool immediateNotification) override {
    listener.VisualIntensityChanged(intensityLevel, immediateNotification || instantChange);
  }

 private:
  int intensityLevel = 0;
  bool instantChange = true;
};

}  // namespace lumaro
