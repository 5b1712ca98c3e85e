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
struct InvalidProfileFoundEvent;
struct LoadAllSocialFriendsEvent;
struct SocialConnectionListChanged;
struct SocialFeedDisplayListChanged;

// The feed with the friends' activities, newest first. Brags for beatmaps that have changed or been removed are left
// out. Entries are marked as seen when they have been shown.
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
  Inject<Signal<InvalidProfileFoundEvent>> invalidProfileFoundListener;
  Inject<Signal<LoadAllSocialFriendsEvent>> loadAllFriends;
  Inject<Signal<SocialConnectionListChanged>> socialConnectionsChanged;
  Inject<Signal<SocialFeedDisplayListChanged>> feedListChangedListener;

  // All other kinds of entries use the list's own row template.
  Ref<SocialFeedElement> friendRequestPrefab, friendBrag, friendShare;
  Ref<SceneObject> emptyFeed;

  bool needRefreshing = true, hasUnseenRows = false;

 public:
  using Self = SocialFeedFlowListElement;
  using Authored = Fields<SwayListFiller<SocialFeedElement, Ref<INotificationHandle>>, &Self::friendRequestPrefab,
                          &Self::friendBrag, &Self::friendShare, &Self::emptyFeed>;
};

// Shown in place of an empty feed: mentions one of the player's songs, if possible a liked one, and opens the list of
// friends.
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
