#pragma once
#include "game/services/notifications/NotificationHandle.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "model/vantor.notifications.h"

namespace lumaro::logic {
class CampaignSongsSystem;
class FeatureFlags;
class UserBeatmaps;
class UserFriendBrags;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class DeveloperSettings;
class SocialPlayer;
class SocialPlayers;
class UserSocialFeedData;
struct LoadSocialFriendsDataEvent;
struct RequestSocialPlayerLoadEvent;
struct SocialConnectionListChanged;
struct SocialFeedDisplayListChanged;

// Base class for a notification about a friend, which the feed may show.
template <class TNotificationTO>
class FriendNotificationHandle : public BaseNotificationHandle<TNotificationTO> {
 public:
  int GetNumUnseenItems() const override { return feed->IsUnseen(this->TimeStamp()); }

 protected:
  Inject<UserSocialFeedData> feed;
  Inject<SocialPlayers> players;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadPlayerDispatcher;
  Inject<Signal<SocialFeedDisplayListChanged>> feedListChangedDispatcher;
};

// A friend request was sent, answered or withdrawn. The feed keeps only the latest notification about each player. Only
// live notifications change the list of friends, because the list is newer than the history.
class UpdateFriendState_NotificationHandle final
    : public FriendNotificationHandle<vantor::notifications::UpdateFriendState_Notification> {
 public:
  std::string Clide() const;
  SocialPlayer& Player() const;
  vantor::notifications::UpdateFriendStatusType StatusType() const { return NotificationTO().statusType; }
  int GetNumUnseenItems() const override;

 private:
  void OnAdded() override;
  void OnAddedLive() override;

  Inject<Signal<LoadSocialFriendsDataEvent>> loadDataDispatcher;
  Inject<Signal<SocialConnectionListChanged>> friendListChangedDispatcher;
};

// A brag from a friend. It is stored in the profile. If the player cannot play the song, it is ignored.
class Nudge_NotificationHandle final : public FriendNotificationHandle<vantor::notifications::Nudge_Notification> {
 public:
  std::string Clide() const;

 private:
  void OnAdded() override;
  Task<> StoreBrag();

  Inject<ICoroutineRunner> runner;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserFriendBrags> userBrags;
  Inject<logic::VexorLegacyClient> vexorClient;
};

// A score that a friend has shared. It is ignored unless a developer has switched this on.
class Share_NotificationHandle final : public FriendNotificationHandle<vantor::notifications::Share_Notification> {
 public:
  SocialPlayer& Player() const;

 private:
  void OnAdded() override;

  Inject<DeveloperSettings> developerSettings;
};

}  // namespace lumaro
