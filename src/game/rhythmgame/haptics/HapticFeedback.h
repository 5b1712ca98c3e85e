#pragma once

namespace lumaro {

// Short vibrations of the device, in three strengths. A device that cannot vibrate plays on without them.
class HapticFeedback final : public Object, public IDiDestroyedHandler {
 public:
  enum class SingleHapticType { LIGHT, MEDIUM, HEAVY };
  static constexpr std::int64_t hapticLength = 16;     // ms, of a light one
  static constexpr std::int32_t hapticAmplitude = 80;  // of 255

  void DoSingleHaptic(SingleHapticType type);
  bool HasAmplitudeControl() const;  // the device can vary the strength
  void OnDiDestroyed() override;
};

}  // namespace lumaro
