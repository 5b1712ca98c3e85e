#pragma once
#include "game/text/SwayLang.h"
#include "model/config/boxes.fwd.h"
#include "model/config/game.fwd.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

namespace logic {
class CosmeticRewardsSystem;
}

// The name of a reward for lists, and a sentence that explains it. Empty if there is no text for the reward.
class RewardElementTexts final : public Object {
 public:
  std::string GetShortText(const config::BaseRewardTemplate* reward) const;
  std::string GetLongText(const config::BaseRewardTemplate* reward) const;
  std::string GetCardRewardLongString(const config::CardTemplate* card) const;
  std::string GetCardDisplayLang(const config::CardTemplate* card) const;  // the card's genre, difficulty or case
  std::string TextOfBox(const Translation* text, const config::GachaBoxTemplate& box) const;
  std::string IdOfCosmeticBox(const config::CosmeticGachaBoxRewardTemplate& box) const;  // the id of its name

 private:
  Inject<logic::CosmeticRewardsSystem> cosmeticRewards;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
