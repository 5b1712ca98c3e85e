#pragma once

namespace lumaro {

enum class ATTTrackingType { NOT_DETERMINED, RESTRICTED, DENIED, AUTHORIZED, NOT_SUPPORTED };

// Whether the player allows apps to track them. Only iOS asks this question, so on Android the status is NOT_SUPPORTED.
class ATTStatus final : public Object {
 public:
  lumaro::ATTTrackingType ATTTrackingType() const { return lumaro::ATTTrackingType::NOT_SUPPORTED; }
};

}  // namespace lumaro
