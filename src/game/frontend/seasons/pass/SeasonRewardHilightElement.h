#pragma once
#include "logic/seasons/UserSeasons.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class SeasonPassContents;
}  // namespace lumaro::logic

namespace lumaro {

class EngineFactory;
class SwayText;

// One highlight of the season pass. The texts come from the season settings.
class SeasonRewardHilightElement final : public Component {
 public:
  // Call this on the hidden template: it creates one line for each highlight, and removes existing ones.
  void SpawnLines();

 private:
  void Setup(const sharedlang::Translation* translation);

  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<logic::SeasonPassContents> passContents;
  Inject<logic::UserSeasons> userSeasons;
  Ref<SwayText> hilightLabel;
  std::vector<Ref<SeasonRewardHilightElement>> lines;

 public:
  using Authored = Fields<Component, &SeasonRewardHilightElement::hilightLabel>;
};

}  // namespace lumaro
