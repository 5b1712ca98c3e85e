#pragma once
#include "game/text/SwayLang.h"
#include "model/config.fwd.h"
#include "model/config/requirements.h"

namespace lumaro {

namespace logic {
class Requirements;
}

// Says in the player's language what they still lack, inside any text that has a [requirement].
//   "Not yet. [requirement]"   becomes   "Not yet. Earn at least 40 stars."
class RequirementLangSystem final : public Object {
 public:
  // Empty when the requirement is met, or the content has no words for requirements. Without one: the text as it is.
  std::string GetString(const Translation* topLevelTranslation, config::RequirementTemplate* requirement) const;
  std::string GetTranslationFor(config::RequirementItem* failedItem) const;  // empty for a kind that has no words
  std::string GetComparerString(config::ComparisonOperator comparer, int number) const;

 private:
  const Translation* GetComparerTranslation(config::ComparisonOperator comparer) const;

  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
};

}  // namespace lumaro
