#pragma once
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "game/ui/currency/CurrencyElement.h"
#include "game/ui/lists/LocalPrefabPool.h"

namespace lumaro {

class EngineFactory;
class FlowMultiToggle;
class SwayText;

// Shows the factor by which a song's season points are multiplied in an event: a text, and one icon for each whole
// multiple. Template: Managed/song/XpBonus.
class PaintedSongXpBonusElement final : public UIElement {
 public:
  void Setup(float multiplier, const config::SongDifficulty* songDifficulty,
             bool multiplierDifferentToNormalDifficulty);
  void OnInjected() override { bonusXpIconElements = {engineFactory.get(), bonusXpIconPrefab}; }

 private:
  Inject<EngineFactory> engineFactory;
  Inject<config::GameConfig> gameConfig;

  Ref<SwayText> xpLabel;
  std::string xpLoc;
  Ref<FlowMultiToggle> difficultyStates;  // "Normal", "Hard", "Extreme"
  Ref<CurrencyElement> bonusXpIconPrefab;
  std::vector<Ref<Graphic>> difficultyBonusTintables;

  LocalPrefabPool<CurrencyElement> bonusXpIconElements;

 public:
  using Self = PaintedSongXpBonusElement;
  using Authored = Fields<UIElement, &Self::xpLabel, &Self::xpLoc, &Self::difficultyStates, &Self::bonusXpIconPrefab,
                          &Self::difficultyBonusTintables>;
};

}  // namespace lumaro
