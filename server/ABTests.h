// The server's side of A/B tests: who gets which variant, and what a variant changes.
#pragma once
#include <map>

#include "model/cms.model.h"
#include "model/remoteconfig.h"
#include "model/sharedlang.h"

namespace lumaro::server {

struct Player;

// Gives the player a variant of each running test that takes them, by the variants' percentages. The choice follows
// from the player's id, and an allocation that exists is kept. Percentages below 100 leave some players out.
void PlaceInTests(const remoteconfig::RemoteConfig& tests, Player& player);

// The player's variants that change content, each under its name for a version: "test=variant".
using ContentVariants = std::map<std::string, const cms::model::ABTestVariant*>;
ContentVariants ContentVariantsOf(const remoteconfig::RemoteConfig& tests, const Player& player);

// A diff changes one text: its scope is "LangConfig", and its path "translations/ID/LANGUAGE". Any other diff is an
// Error, because the rules run on the same databases for all players.
void ApplyDiffs(const cms::model::ABTestVariant& variant, sharedlang::LangConfig& texts);

}  // namespace lumaro::server
