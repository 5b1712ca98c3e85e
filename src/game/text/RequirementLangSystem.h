#pragma once
#include "game/text/SwayLang.h"
#include "model/config/game.fwd.h"
#include "model/config/requirements.h"

namespace lumaro {

namespace logic {
class Requirements;
}

// Describes in the player's language what the player still needs to meet a requirement. The description replaces the
// word [requirement] in a text.
//   "Not yet. [requirement]"   becomes   "Not yet. Earn at least 40 stars."
class RequirementLangSystem final : public Object {
 public:
  // Returns an empty text when the requirement is met, or when the content has no texts for requirements. When
  // `requirement` is null, returns the text unchanged.
  std::string GetString(const Translation* topLevelTranslation, config::RequirementTemplate* requirement) const;
  // Empty for a kind of requirement without a text.
  std::string GetTranslationFor(config::RequirementItem* failedItem) const;
  std::string GetComparerString(config::ComparisonOperator comparer, int number) const;

 private:
  const Translation* GetComparerTranslation(config::ComparisonOperator comparer) const;

  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
};

}  // namespace lumaro
