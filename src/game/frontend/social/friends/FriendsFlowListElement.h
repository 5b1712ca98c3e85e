#pragma once
#include "game/frontend/social/friends/SocialFriendElement.h"
#include "game/services/social/SocialEvents.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro::logic {
class FeatureFlags;
}  // namespace lumaro::logic

namespace lumaro {

class ConnectionNotice;
class SocialPlayers;
class ThirdPartyLoginRegistrar;
class UserSocialFeedData;

// The list of friends. It starts with requests from other players, then the user's own requests, and then the friends.
// If there are several requests, only the first is shown until the user opens the others. During a search it shows the
// search results.
class FriendsFlowListElement final : public SwayListFiller<BaseSocialFriendElement, PlayerElementConfig> {
 public:
  void SetupList();
  bool SupportsSocialFriends() const;  // whether the player can link an account to find friends

  void OnStarted() override;
  void OnLateUpdate() override;
  void OnDisabled() override { needRefreshing = true; }

 private:
  using Rows = std::vector<PlayerElementConfig>;

  Ref<BaseSocialFriendElement> GetItemPrefab(int index) override;
  Rows SearchRows() const;
  Rows FriendRows();
  Rows RowsOf(const std::vector<Ref<SocialPlayer>>& shown) const;

  Inject<ConnectionNotice> connection;
  Inject<SocialPlayers> players;
  Inject<ThirdPartyLoginRegistrar> signIns;
  Inject<UserSocialFeedData> socialFeed;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<InvalidProfileFoundEvent>> invalidProfileFoundListener;
  Inject<Signal<LoadAllSocialFriendsEvent>> loadAllFriends;
  Inject<Signal<SearchPlayersByNameResultsEvent>> searchResult;
  Inject<Signal<SocialConnectionListChanged>> socialConnectionsChanged;

  Ref<SocialFriendDividerElement> headerPrefab, expandPrefab;
  Ref<BaseSocialFriendElement> socialLoginButtons;
  std::vector<Ref<SceneObject>> loadingDisplay, unreachableDisplay, noFriendsDisplay, disabledDisplay,
      featureEnabledDisplay;

  SearchPlayersByNameResultsEvent search;  // its term is empty if there is no search
  bool needRefreshing = false, expandMultiRequests = false, isServerSilent = false;

 public:
  using Self = FriendsFlowListElement;
  using Authored =
      Fields<SwayListFiller<BaseSocialFriendElement, PlayerElementConfig>, &Self::headerPrefab, &Self::expandPrefab,
             &Self::socialLoginButtons, &Self::loadingDisplay, &Self::unreachableDisplay, &Self::noFriendsDisplay,
             &Self::disabledDisplay, &Self::featureEnabledDisplay>;
};

}  // namespace lumaro
