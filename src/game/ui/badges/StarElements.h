#pragma once
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "model/config/game.fwd.h"
#include "model/config/scoring.fwd.h"

namespace lumaro {

class EngineFactory;

class StarElement final : public Component {  // one star, on or off
 public:
  void Setup(bool active);

 private:
  Ref<FlowMultiToggle> States;
  std::string ActiveState = "Active";

 public:
  using Authored = Fields<Component, &StarElement::States, &StarElement::ActiveState>;
};

// A row of stars, of which the first ones are on. The best grade decides their number.
class StarElements final : public Component {
 public:
  void Setup(int numberStarsToShow);
  void Setup(const config::Grade* grade);
  StarElement* GetStar(int starIndex) const;  // an index outside the row gives the nearest star
  void OnInjected() override;

 private:
  Inject<EngineFactory> engineFactory;
  Inject<config::GameConfig> gameConfig;
  Ref<StarElement> starElementPrefab;
  std::vector<Ref<SceneObject>> hideIfNoStars;
  std::vector<Ref<StarElement>> starElements;

 public:
  using Authored = Fields<Component, &StarElements::starElementPrefab, &StarElements::hideIfNoStars>;
};

}  // namespace lumaro
