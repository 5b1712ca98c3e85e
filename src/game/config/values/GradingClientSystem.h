#pragma once
#include "core/geometry/Color.h"
#include "data/Ptr.h"
#include "model/config.fwd.h"

namespace lumaro {

// The colours of the badges that stand for grades.
class GradingClientSystem final : public Object {
 public:
  Color GetBadgeColorTint(const config::BadgeTemplate* badge) const;  // white for a badge without a colour
  void OnInjected() override;

 private:
  Inject<config::GameConfig> gameConfig;
  std::unordered_map<std::uint32_t, Color> badgeTintColors;  // by the badge's id
};

}  // namespace lumaro
