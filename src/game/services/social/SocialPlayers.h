#pragma once
#include "game/services/social/SocialPlayer.h"
#include "model/liveopsprofileiconconfig.fwd.h"
#include "model/vantor.liveopscallingcardsconfig.fwd.h"

namespace lumaro::logic {
class UserBasicInfo;
class UserGrades;
class UserPlayerVisuals;
struct BasicProfileInfoChangedEvent;
}  // namespace lumaro::logic

namespace lumaro {

// Every player whom this session has heard of, once each: the local one, friends, and whoever stood on a board.
// Nobody ever leaves it.
class SocialPlayers final : public Object {
 public:
  SocialPlayer& User() const { return *user; }  // follows the player's own profile
  bool IsUser(const SocialPlayer* player) const { return player == user.get(); }
  SocialPlayer* GetPlayer(const std::string& clide) const;
  SocialPlayer& GetOrCreatePlayer(const std::string& clide);
  SocialPlayer& UpdateOrCreatePlayer(const Ptr<model::PlayerTO>& record);

  std::vector<Ref<SocialPlayer>> GetAllAnyConnectionPlayers() const;  // friends, and requests either way
  std::vector<std::string> GetAllSocialFriendClides() const;
  int GetNumOfFriends() const;

  Ptr<model::PlayerTO> CreateMockPlayer(const std::string& clide) const;  // made up, and not registered

  bool HasLoadedFriendsOnce = false;

  void OnInjected() override;

 private:
  void OnUserInfoChanged();

  Inject<logic::UserBasicInfo> basicProfile;
  Inject<logic::UserPlayerVisuals> playerVisuals;
  Inject<logic::UserGrades> userGrades;
  Inject<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig> callingCardsConfig;
  Inject<liveopsprofileiconconfig::LiveOpsProfileIconConfig> liveOpsProfileIconConfig;
  Inject<Signal<logic::BasicProfileInfoChangedEvent>> userProfileInfoChanged;

  Ref<SocialPlayer> user;
  OrderedMap<std::string, Ref<SocialPlayer>> playersByClide;
};

}  // namespace lumaro
