#pragma once

namespace lumaro {

// Short vibrations of the device in three strengths. It does nothing on devices that cannot vibrate.
class HapticFeedback final : public Object, public IDiDestroyedHandler {
 public:
  enum class SingleHapticType { LIGHT, MEDIUM, HEAVY };
  static constexpr std::int64_t hapticLength = 16;     // milliseconds, for LIGHT
  static constexpr std::int32_t hapticAmplitude = 80;  // the maximum is 255

  void DoSingleHaptic(SingleHapticType type);
  bool HasAmplitudeControl() const;  // true if the device can change the strength
  void OnInjected() override;
  void OnDiDestroyed() override;
};

}  // namespace lumaro
