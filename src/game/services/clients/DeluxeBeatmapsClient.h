#pragma once
#include "game/text/SwayLang.h"
#include "logic/Systems.h"

namespace lumaro {

// Tells the player in words how a deluxe chart is earned.
class DeluxeBeatmapsClient final : public Object {
 public:
  SwayLangTranslator& GetUnlockText() const;
  std::string GetFeatureUnlockText() const;  // while there are none for him yet

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
};

}  // namespace lumaro
