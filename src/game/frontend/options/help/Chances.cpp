/*
 * Turns the weights in the game's content into the percentages and counts that the help text
 * shows. BindChances() fills in the values for the card boxes if there are case settings, then
 * those for the wheel from the first leaderboard event that has a main prize.
 */
#include "game/frontend/options/help/Chances.h"

#include <limits>

#include "game/config/Config.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

// A weight of 1 out of 4 gives 25 percent. A total of 0 is raised to 1 to avoid dividing by zero.
static std::string Share(int weight, int allWeights) {
  return Lang::Percent(static_cast<float>(weight) / static_cast<float>(std::max(allWeights, 1)), 0).ToString();
}

static void BindCards(SwayLangTranslator& text, const config::CaseSettings& settings) {
  // The total must be known before the first share can be written, hence two passes.
  int weights = 0;
  for (const config::CaseTemplate* kind : settings.allCardBoxes()) weights += kind->pickWeight;
  std::string kinds;
  for (const config::CaseTemplate* kind : settings.allCardBoxes())
    kinds +=
        Concat(kinds.empty() ? "" : ", ", Lang::Tran(kind->displayNameLoc()), " ", Share(kind->pickWeight, weights));
  // The range spans all pickers: 2 to 4 cards and 3 to 6 cards give 2 and 6.
  int fewest = std::numeric_limits<int>::max(), most = 0;
  for (const config::CardPickerTemplate* picker : settings.cardPickers()) {
    fewest = std::min(fewest, picker->cardsMin);
    most = std::max(most, picker->cardsMax);
  }
  text.Bind("kinds", kinds).Bind("fewest", fewest).Bind("most", most);
}

// Needs a uniqueTier, which BindChances() checks before the call.
static void BindWheel(SwayLangTranslator& text, const config::TieredGachaRewardsSet& prizes) {
  int weights = prizes.uniqueTier->weight;
  for (const config::TieredGachaRewardTier& tier : prizes.repeatableTiers) weights += tier.weight;
  text.Bind("main", Share(prizes.uniqueTier->weight, weights)).Bind("spins", prizes.uniqueRewardEveryN);
}

void BindChances(SwayLangTranslator& text) {
  if (const auto& cases = Config::GameConfig().CaseSettings) BindCards(text, *cases);
  for (const auto& event : Config::Handles().LiveOpsEventConfigHandle->Data().LiveOpsEvents)
    if (const auto* contest = As<const liveopseventconfig::LiveOpsLeaderboardEventTemplate>(&event))
      if (contest->gachaRewards && contest->gachaRewards->uniqueTier) return BindWheel(text, *contest->gachaRewards);
}

}  // namespace lumaro
