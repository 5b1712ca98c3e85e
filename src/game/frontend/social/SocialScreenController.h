#pragma once
#include "game/frontend/navigation/MainMenuController.h"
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
  Task<> ShowCoroutine(MenuTabRequest request) override;
  Task<> ShowAgain(MenuTabRequest request) override;
  void ToGame(const Ptr<model::FriendBragTO>& brag);
  void HideBrag(const model::FriendBragTO& brag);
  void OnInjected() override { mainMenu->AddTab(MainMenuModel::Tab::Social, *this); }

 private:
  Inject<MainMenuController> mainMenu;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<UserSocialFeedData> userSocialFeedData;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
