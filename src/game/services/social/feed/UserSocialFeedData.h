#pragma once
#include "game/services/notifications/NotificationHandle.h"

namespace lumaro::logic {
class FeatureFlags;
class UserFriendBrags;
class UserRoosters;
}  // namespace lumaro::logic

namespace lumaro {

class UserRoostersClient;
struct SocialFeedDisplayListChanged;

// The latest notifications about friends, and how many of them the player has not seen. After changing the list,
// dispatch SocialFeedDisplayListChanged.
class UserSocialFeedData final : public Object {
 public:
  std::vector<Ref<INotificationHandle>> SocialFeedToDisplay;  // the oldest first

  bool IsUnseen(DateTime when) const;
  int GetNumUnseenItems() const;
  int NewFriendRequestsCount() const;
  void MarkSocialFeedAsSeen();
  void MarkSeenNewFriendRequestsIfRequired();
  void RemoveBrag(const std::string& bragId);

  void OnInjected() override;

 private:
  void RemoveBragsWhere(const std::function<bool(const std::string& bragId)>& isUnwanted);

  Inject<UserRoostersClient> roostersClient;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserFriendBrags> userFriendBrags;
  Inject<logic::UserRoosters> roosters;
  Inject<Signal<SocialFeedDisplayListChanged>> feedListChanged;
};

}  // namespace lumaro
