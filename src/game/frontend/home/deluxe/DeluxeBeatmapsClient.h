#pragma once
#include "game/text/SwayLang.h"
#include "logic/Systems.h"

namespace lumaro {

// Provides texts that explain how to earn a deluxe chart.
class DeluxeBeatmapsClient final : public Object {
 public:
  SwayLangTranslator& GetUnlockText() const;
  std::string GetFeatureUnlockText() const;  // for a player who has not unlocked deluxe charts

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
};

}  // namespace lumaro
