#pragma once
// The rules' systems by name, for headers that only refer to them.
#include "logic/Names.h"

namespace lumaro::logic {

class CampaignSongsSystem; class FeatureFlags; class FrontendStateData; class GameSetup; class GradingSystem; class Requirements;
class UserActiveRhythmGame; class UserBeatmaps; class UserCurrencies; class UserTransactions; class VexorLegacyClient;

}  // namespace lumaro::logic
