#pragma once
#include "game/services/notifications/NotificationHandle.h"
#include "game/services/social/SocialNames.h"
#include "game/ui/lists/BaseListItem.h"
#include "model/vantor.model/social.fwd.h"

namespace lumaro::logic {
class UserBeatmaps;
class UserFriendBrags;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMultiToggle;
class FriendBragElement_Slimline;
class ProfileElement;
class SocialFriendElement;
class SocialPlayer;
class SocialPlayers;
class SocialScreenController;
class SongInfoElement;
class SwayText;
class TimeSinceElement;
class UIButton;
class UserSocialFeedData;

// The rows of the feed. There is one class for each kind of entry.
class SocialFeedElement : public BaseListItem<Ref<INotificationHandle>> {};

// A friend request was sent, or was accepted.
class SocialFeedElement_GenericFriendUpdate final : public SocialFeedElement {
 public:
  void Refresh() override;

 private:
  void AddListeners() override;
  void RemoveListeners() override;
  void OnPlayerChanged(SocialPlayer*) { Refresh(); }

  Ref<ProfileElement> profileElement;
  Ref<SwayText> statusText;
  Ref<TimeSinceElement> timeSince;

 public:
  using Self = SocialFeedElement_GenericFriendUpdate;
  using Authored = Fields<SocialFeedElement, &Self::profileElement, &Self::statusText, &Self::timeSince>;
};

// A friend request that the user has not answered.
class SocialFeedElement_FriendRequest final : public SocialFeedElement {
 public:
  void Refresh() override;

 private:
  Ref<SocialFriendElement> friendElement;

 public:
  using Authored = Fields<SocialFeedElement, &SocialFeedElement_FriendRequest::friendElement>;
};

// A friend's brag. The user can play the song, unless the brag has the song's highest possible score, or hide the brag.
class SocialFeedElement_FriendBrag final : public SocialFeedElement {
 public:
  void Refresh() override;
  void OnInjected() override;

 private:
  Inject<SocialScreenController> socialScreenController;
  Inject<UserSocialFeedData> feed;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserFriendBrags> userFriendBrags;

  Ref<FlowMultiToggle> state;
  Ref<FriendBragElement_Slimline> bragElement;
  Ref<SongInfoElement> songInfoElement;
  Ref<SwayText> yourScoreLabel;
  Ref<TimeSinceElement> timeSince;
  Ref<UIButton> playButton, closeButton;

  Ptr<model::FriendBragTO> friendBrag;

 public:
  using Self = SocialFeedElement_FriendBrag;
  using Authored = Fields<SocialFeedElement, &Self::state, &Self::bragElement, &Self::songInfoElement,
                          &Self::yourScoreLabel, &Self::timeSince, &Self::playButton, &Self::closeButton>;
};

// A score that a friend has shared. A like is stored only on this device.
class SocialFeedElement_FriendShare final : public SocialFeedElement {
 public:
  void Refresh() override;
  void OnInjected() override;

 private:
  Inject<SocialPlayers> socialPlayers;

  Ref<FlowMultiToggle> state;
  Ref<FriendBragElement_Slimline> scoreElement;
  Ref<SongInfoElement> songInfoElement;
  Ref<TimeSinceElement> timeSince;
  Ref<UIButton> likeButton;

 public:
  using Self = SocialFeedElement_FriendShare;
  using Authored = Fields<SocialFeedElement, &Self::state, &Self::scoreElement, &Self::songInfoElement,
                          &Self::timeSince, &Self::likeButton>;
};

}  // namespace lumaro
