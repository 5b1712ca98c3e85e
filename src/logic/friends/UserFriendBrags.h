#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/profile/BaseSubProfile.h"
#include "model/vantor.model/social.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class FeatureFlags;
class IVexorTime;
class UserBeatmaps;
class VantorTime;

// Brags from friends, who challenge the player to beat their scores. The player's own brags are stored with the songs.
class UserFriendBrags final : public Object {
 public:
  using Brag = model::FriendBragTO;
  void OnInjected() override { data = EnsureRecord(profileTO->friendBrags, profileTO->Root()); }
  model::FriendBragsTO& Data() const { return *data; }
  Brag* Get(std::string_view id) const;
  std::vector<Brag*> GetForSong(const BeatmapTemplate* beatmap) const;  // the ones that the player has not beaten
  std::vector<BeatmapTemplate*> GetBeatmapsFromActiveChallenges() const;
  bool IsBragStillValid(const model::BeatmapTO& beatmap) const;  // for the player's own brag
  DateTime GenerateBragExpireTime() const;

  void AddBrag(Ptr<Brag> brag) {
    if (!Get(brag->id)) data->Brags.Add(std::move(brag));
  }
  void Cmd_EnsureAllBragsAreValid();  // removes brags for songs that the player cannot play
  void Cmd_OnSessionStarted();        // removes beaten brags, and the oldest ones if there are too many

 private:
  void RemoveWhere(auto isUnwanted);

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<IVexorTime> time;
  Inject<MyProfileTO> profileTO;
  Inject<UserBeatmaps> beatmaps;
  Inject<VantorTime> rulesTime;
  Ptr<model::FriendBragsTO> data;
};

}  // namespace lumaro::logic
