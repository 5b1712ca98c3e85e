#pragma once
#include "logic/cheats/SongCheats.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro::logic {

class AdTotaliserSystem;
class CampaignGachaBoxesSystem;
class IRewardSystem;
class ShopSystem;
class UserActiveRhythmGame;
class UserCampaignSongsProfile;
class UserCurrencies;
class UserEmojis;
class UserFtueCounters;
class UserFtueFlags;

// Changes a new player's profile into that of a player who has finished the tutorials.
class TutorialSkipper final : public Object {
 public:
  void Skip(const commands::Cheat_VexorAudit& audit, Transaction& transaction);

 private:
  void RemoveTutorialSongs();
  void UnlockSongs(int wanted, Transaction& transaction);
  void CountPlays();
  void FinishTutorial();
  void GiveEmojisOfPastSeasons(DateTime now, Transaction& transaction);

  Inject<AdTotaliserSystem> adTotaliser;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<FrontendStateData> frontend;
  Inject<GameConfig> gameConfig;
  Inject<MyProfileTO> profileTO;
  Inject<ShopSystem> shop;
  Inject<SongCheats> songs;
  Inject<UserActiveRhythmGame> activeGame;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCampaignSongsProfile> taste;
  Inject<UserCurrencies> currencies;
  Inject<UserEmojis> emojis;
  Inject<UserFtueCounters> counters;
  Inject<UserFtueFlags> flags;
  Inject<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig> seasons;
};

}  // namespace lumaro::logic
