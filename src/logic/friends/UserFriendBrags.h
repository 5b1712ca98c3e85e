#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/profile/BaseSubProfile.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class FeatureFlags;
class IVexorTime;
class UserBeatmaps;
class VantorTime;

// Friends dare the player to beat their scores. The player's own dares lie with the songs.
class UserFriendBrags final : public Object {
 public:
  using Brag = model::FriendBragTO;
  void OnInjected() override { data = EnsureRecord(profileTO->friendBrags, profileTO->Root()); }
  model::FriendBragsTO& Data() const { return *data; }
  Brag* Get(std::string_view id) const;
  std::vector<Brag*> GetForSong(const BeatmapTemplate* beatmap) const;  // not beaten yet
  std::vector<BeatmapTemplate*> GetBeatmapsFromActiveChallenges() const;
  bool IsBragStillValid(const model::BeatmapTO& beatmap) const;  // the player's own
  DateTime GenerateBragExpireTime() const;

  void AddBrag(Ptr<Brag> brag) {
    if (!Get(brag->id)) data->Brags.Add(std::move(brag));
  }
  void Cmd_EnsureAllBragsAreValid();  // the player has the song, and can play it
  void Cmd_OnSessionStarted();        // beaten ones go, and old ones when there are too many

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
