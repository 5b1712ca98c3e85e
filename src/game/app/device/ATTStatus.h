#pragma once

namespace lumaro {

enum class ATTTrackingType { NOT_DETERMINED, RESTRICTED, DENIED, AUTHORIZED, NOT_SUPPORTED };

// Whether the player lets apps follow them. Only the iPhone's system asks, so on Android there is no answer.
class ATTStatus final : public Object {
 public:
  lumaro::ATTTrackingType ATTTrackingType() const { return lumaro::ATTTrackingType::NOT_SUPPORTED; }
};

}  // namespace lumaro
