// The server's side of A/B tests: which player gets which variant, and what a variant changes.
#pragma once
#include <map>

#include "model/cms.model.h"
#include "model/remoteconfig.h"
#include "model/sharedlang.h"

namespace lumaro::server {

struct Player;

// Assigns the player to a variant of each running test that accepts them, according to the variants' percentages. The
// player's id determines the variant, and an existing assignment is kept. If the percentages add up to less than 100,
// some players get none.
void PlaceInTests(const remoteconfig::RemoteConfig& tests, Player& player);

// The player's variants that change content. The key is "test=variant", which is also part of the content's version.
using ContentVariants = std::map<std::string, const cms::model::ABTestVariant*>;
ContentVariants ContentVariantsOf(const remoteconfig::RemoteConfig& tests, const Player& player);

// Applies the texts that a variant changes. Each diff has the scope "LangConfig" and the path
// "translations/ID/LANGUAGE". Any other diff throws an Error, because the rules use the same databases for all players.
void ApplyDiffs(const cms::model::ABTestVariant& variant, sharedlang::LangConfig& texts);

}  // namespace lumaro::server
