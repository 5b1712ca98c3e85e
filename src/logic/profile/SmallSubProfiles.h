#pragma once
// Small parts of the profile, which have few functions besides their record.
#include "logic/profile/BaseSubProfile.h"
#include "model/vantor.model/songs.h"

namespace lumaro::logic {

class UserBeatmaps;
class UserCurrencies;
class FrontendStateData;

// The whole profile, for classes that need several parts of it.
class Profile final : public Object {
 public:
  MyProfileTO& Data() const { return *data; }
  bool HasMadeAnyInAppPurchase() const { return !data->recentIAPs.empty(); }

  Inject<UserBeatmaps> Beatmaps;
  Inject<UserCurrencies> Currencies;
  Inject<logic::FrontendStateData> FrontendStateData;

 private:
  Inject<MyProfileTO> data;
};

// The advertisement that brought the player to the game.
class UserAttributionProfile final : public BaseSubProfile<model::AttributionProfileTO> {
 public:
  const std::string& Campaign() { return Data().campaign; }
  const std::string& Creative() { return Data().creative; }
  const std::string& AdSet() { return Data().adset; }
  void Cmd_UpdateCampaign(std::string campaign) { Data().campaign = std::move(campaign); }
  void Cmd_UpdateCreative(std::string creative) { Data().creative = std::move(creative); }
  void Cmd_UpdateAdSet(std::string adSet) { Data().adset = std::move(adSet); }
};

// The changes that developers have made to this profile. Empty for players.
class UserDebugData final : public Object {
 public:
  void OnInjected() override { data = EnsureRecord(profileTO->debugData, profileTO->Root()); }
  model::DebugDataTO& Data() const { return *data; }

  // The rules add this time to the current time.
  TimeSpan GetDebugCheatSkipTimespan() const { return data->debug_TimeSpanOffset(); }
  void Cmd_Cheat_AddSkipTime(TimeSpan span) { data->set_debug_TimeSpanOffset(data->debug_TimeSpanOffset() + span); }

  bool KeepSongsNotInCampaign() const { return data->debug_KeepSongsNotInCampaign; }
  void Cmd_Cheat_SetKeepSongsNotInCampaign(bool keep) { data->debug_KeepSongsNotInCampaign = keep; }
  int GetCardCaseForceAmount() const { return data->debug_cardCaseForceAmount; }
  void Cmd_Cheat_SetCardCaseForceAmount(int amount) { data->debug_cardCaseForceAmount = amount; }
  const std::string& AdProfileOverride() const { return data->debug_forceAdProfile; }
  void Cmd_Cheat_SetAdProfileOverride(std::string profile) { data->debug_forceAdProfile = std::move(profile); }

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::DebugDataTO> data;
};

// The connection to the player's music library.
class UserMusicKit final : public Object {
 public:
  void OnInjected() override { data = EnsureRecord(profileTO->musicKit, profileTO->Root()); }

  bool HasReceivedSyncReward() const { return data->syncRewardGiven; }
  void Cmd_SetSyncRewardGiven(bool received) { data->syncRewardGiven = received; }
  bool HasSetAppleMusicPlaylist() const { return !data->appleMusicPlaylistId.empty(); }
  const std::string& AppleMusicPlaylistId() const { return data->appleMusicPlaylistId; }
  void Cmd_SetAppleMusicPlaylistId(std::string playlistId) { data->appleMusicPlaylistId = std::move(playlistId); }

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::AppleMusicTO> data;
};

}  // namespace lumaro::logic
