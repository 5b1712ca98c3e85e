#pragma once
// Declares the systems of the rules, for headers that only refer to them.
#include "logic/RuleRecords.h"

namespace lumaro::logic {

class CampaignGachaBoxesSystem;
class CampaignSongsSystem;
class DeluxeBeatmaps;
class FeatureFlags;
class FrontendStateData;
class GameSetup;
class GradingSystem;
class HardGates;
class LikedBeatmapsSystem;
class Requirements;
class UserActiveRhythmGame;
class UserBeatmaps;
class UserCurrencies;
class UserLiveOpsEvents;
class UserPlayerCustomisations;
class UserRoosters;
class UserStarMilestones;
class UserTransactions;
class VexorLegacyClient;
class VexorPlayerData;

}  // namespace lumaro::logic
