#pragma once
#include "game/frontend/navigation/SocialTab.h"
#include "game/frontend/navigation/TabFlow.h"
#include "game/services/social/SocialNames.h"
#include "model/vantor.model/social.fwd.h"

namespace lumaro::logic {
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class PlaySongScreenController;
class UserSocialFeedData;

// Opens and closes the social tab, and starts songs for brags from its feed.
class SocialScreenController final : public TabFlow {
 public:
  Task<> ShowCoroutine(SocialTab switchToTab);  // None: the tab that was used last
  Task<> SwitchToTab(SocialTab tab);
  void ToGame(const Ptr<model::FriendBragTO>& brag);
  void HideBrag(const model::FriendBragTO& brag);

 private:
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<UserSocialFeedData> userSocialFeedData;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
