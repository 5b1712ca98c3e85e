#pragma once
#include "engine/scene/Component.h"

namespace lumaro::logic {
class FeatureFlags;
}  // namespace lumaro::logic

namespace lumaro {

class LiveopsNewsController;
class Rooster;
class UserSocialFeedData;

// A badge that counts new things on the social screen. The template chooses what is counted.
class SocialNewRequestsRooster final : public Component {
 public:
  int GetRoosterCount() const;
  void OnUpdate() override;

 private:
  Inject<LiveopsNewsController> newsController;
  Inject<UserSocialFeedData> socialFeed;
  Inject<logic::FeatureFlags> featureFlags;

  Ref<Rooster> rooster;  // null: only counts
  bool countsFriends = false, countsNews = false, countsActivity = false;

  int count = 0;

 public:
  using Self = SocialNewRequestsRooster;
  using Authored = Fields<Component, &Self::rooster, &Self::countsFriends, &Self::countsNews, &Self::countsActivity>;
};

}  // namespace lumaro
