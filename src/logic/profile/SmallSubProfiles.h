#pragma once
// Small parts of the profile, which have few functions besides their record.
#include "logic/profile/BaseSubProfile.h"
#include "model/vantor.model/purchases.h"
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

// Stores when the player last paid. Requirements can depend on it.
class UserIAPs final : public BaseSubProfile<model::IapTO> {
 public:
  DateTime LastPurchaseTime() { return Data().LastPurchaseTime(); }
  void Cmd_SetLastPurchaseTime(DateTime time) { Data().set_LastPurchaseTime(time); }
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
