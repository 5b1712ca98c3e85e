#pragma once
#include "logic/seasons/UserSeasons.h"
#include "model/config.fwd.h"

namespace lumaro {

class EngineFactory;
class SwayText;

// One line of what the season's pass gives, from the season settings.
class SeasonRewardHilightElement final : public Component {
 public:
  // Called on the hidden template: replaces the lines beside it with one for each highlight.
  void SpawnLines();

 private:
  void Setup(const sharedlang::Translation* translation);

  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<logic::UserSeasons> userSeasons;
  Ref<SwayText> hilightLabel;
  std::vector<Ref<SeasonRewardHilightElement>> lines;

 public:
  using Authored = Fields<Component, &SeasonRewardHilightElement::hilightLabel>;
};

}  // namespace lumaro
