#pragma once
#include "core/math/Color.h"
#include "data/Ptr.h"
#include "model/config/cosmetics.fwd.h"
#include "model/config/game.fwd.h"

namespace lumaro {

// The colours of the badges for a song's grade.
class GradingClientSystem final : public Object {
 public:
  Color GetBadgeColorTint(const config::BadgeTemplate* badge) const;  // white for a badge that has no colour
  void OnInjected() override;

 private:
  Inject<config::GameConfig> gameConfig;
  std::unordered_map<std::uint32_t, Color> badgeTintColors;  // the key is the badge's id
};

}  // namespace lumaro
