#pragma once
#include "game/frontend/social/feed/SocialFeedElements.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro::logic {
class CampaignSongsSystem;
class UserBeatmaps;
class UserFriendBrags;
class UserLikedBeatmaps;
}  // namespace lumaro::logic

namespace lumaro {

class SocialScreen;
class SwayText;
class UIButton;
class UserSocialFeedData;
struct LoadAllSocialFriendsEvent;
struct SocialConnectionListChanged;
struct SocialFeedDisplayListChanged;

// The feed, the latest first. Brags on a chart that has changed or gone since are left out. What it has shown counts as
// seen.
class SocialFeedFlowListElement final : public SwayListFiller<SocialFeedElement, Ref<INotificationHandle>> {
 public:
  void Refresh();

  void OnStarted() override;
  void OnUpdate() override;
  void OnDisabled() override { needRefreshing = true; }

 private:
  Ref<SocialFeedElement> GetItemPrefab(int index) override;
  bool IsValid(const Ref<INotificationHandle>& entry) const;

  Inject<UserSocialFeedData> feedData;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::UserFriendBrags> userFriendBrags;
  Inject<Signal<LoadAllSocialFriendsEvent>> loadAllFriends;
  Inject<Signal<SocialConnectionListChanged>> socialConnectionsChanged;
  Inject<Signal<SocialFeedDisplayListChanged>> feedListChangedListener;

  // the usual one tells of any other news of a friend
  Ref<SocialFeedElement> friendRequestPrefab, friendBrag, friendShare;
  Ref<SceneObject> emptyFeed;

  bool needRefreshing = true, hasUnseenRows = false;

 public:
  using Self = SocialFeedFlowListElement;
  using Authored = Fields<SwayListFiller<SocialFeedElement, Ref<INotificationHandle>>, &Self::friendRequestPrefab,
                          &Self::friendBrag, &Self::friendShare, &Self::emptyFeed>;
};

// Stands for an empty feed: names one of the player's songs, a liked one if there is any, and leads to the friends.
class SocialNoFeed final : public Component {
 public:
  void OnStarted() override;

 private:
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserLikedBeatmaps> userLikedBeatmaps;

  Ref<UIButton> Friends;
  Ref<SocialScreen> socialScreen;
  Ref<SwayText> songTitle;

 public:
  using Authored = Fields<Component, &SocialNoFeed::Friends, &SocialNoFeed::socialScreen, &SocialNoFeed::songTitle>;
};

}  // namespace lumaro
