#include "game/services/social/feed/UserSocialFeedData.h"

#include "core/collections/ListQueries.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/feed/FriendNotificationHandles.h"
#include "logic/features/FeatureFlags.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/profile/UserRoosters.h"
#include "model/vantor.notifications.h"

namespace lumaro {

using logic::DatedRoosterType;

void UserSocialFeedData::OnInjected() {
  feedListChanged->Add({this, [this](SocialFeedDisplayListChanged) {
                          if (featureFlags->SanitiseBrags())
                            RemoveBragsWhere([this](const std::string& id) { return !userFriendBrags->Get(id); });
                        }});
}

bool UserSocialFeedData::IsUnseen(DateTime when) const {
  return when > roosters->GetSeenDate(DatedRoosterType::SocialFeed);
}

int UserSocialFeedData::GetNumUnseenItems() const {
  int unseen = 0;
  for (const Ref<INotificationHandle>& entry : SocialFeedToDisplay) unseen += entry->GetNumUnseenItems();
  return unseen;
}

int UserSocialFeedData::NewFriendRequestsCount() const {
  return NumberOf(SocialFeedToDisplay, [this](const Ref<INotificationHandle>& entry) {
    auto* update = As<UpdateFriendState_NotificationHandle>(entry);
    return update && !update->Player().IsInvalid() &&
           update->StatusType() == vantor::notifications::UpdateFriendStatusType::RequestReceived &&
           update->TimeStamp() > roosters->GetSeenDate(DatedRoosterType::FriendRequests);
  });
}

void UserSocialFeedData::MarkSocialFeedAsSeen() {
  if (GetNumUnseenItems() > 0) roostersClient->SetSeenDated(DatedRoosterType::SocialFeed);
}

void UserSocialFeedData::MarkSeenNewFriendRequestsIfRequired() {
  if (NewFriendRequestsCount() > 0) roostersClient->SetSeenDated(DatedRoosterType::FriendRequests);
}

void UserSocialFeedData::RemoveBrag(const std::string& bragId) {
  RemoveBragsWhere([&](const std::string& id) { return id == bragId; });
  feedListChanged->Dispatch({});
}

void UserSocialFeedData::RemoveBragsWhere(const std::function<bool(const std::string&)>& isUnwanted) {
  std::erase_if(SocialFeedToDisplay, [&](const Ref<INotificationHandle>& entry) {
    auto* brag = As<Nudge_NotificationHandle>(entry);
    return brag && isUnwanted(brag->NotificationTO().id);
  });
}

}  // namespace lumaro
