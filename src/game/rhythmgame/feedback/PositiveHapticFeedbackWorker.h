#pragma once
#include "game/rhythmgame/feedback/HapticFeedback.h"
#include "game/rhythmgame/feedback/iHapticFeedbackWorker.h"

namespace lumaro {

// Vibrates for well-timed notes. It does not vibrate for misses.
class PositiveHapticFeedbackWorker final : public Object, public iHapticFeedbackWorker {
 public:
  void Setup(bool enabled) override { hapticsEnabled = enabled; }
  void SetHapticsEnabled(bool enabled) override { hapticsEnabled = enabled; }
  void Feel(const NoteEvent& event) override;

 private:
  void GatedLight();  // skips vibrations that follow each other too closely; they would feel like a single long one
  void ByProximity(ScoreType score);
  void Direct(HapticFeedback::SingleHapticType type);

  Inject<HapticFeedback> hapticFeedback;
  bool hapticsEnabled = false;
  float lastHapticTime = 0;  // seconds
};

}  // namespace lumaro
