#include "game/frontend/social/SocialNewRequestsRooster.h"

#include "game/services/news/LiveopsNewsController.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "game/ui/widgets/Rooster.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

int SocialNewRequestsRooster::GetRoosterCount() const {
  const int requests = countsFriends && featureFlags->FriendListEnabled() ? socialFeed->NewFriendRequestsCount() : 0;
  const int stories = countsNews ? newsController->NewStoryCount() : 0;
  return requests + stories + (countsActivity ? socialFeed->GetNumUnseenItems() : 0);
}

void SocialNewRequestsRooster::OnUpdate() {
  if (!rooster) return;
  const int now = GetRoosterCount();
  if (std::exchange(count, now) != now) rooster->SetNewRooster(count > 0, count);
}

}  // namespace lumaro
