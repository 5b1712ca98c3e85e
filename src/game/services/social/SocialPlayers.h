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

// All players that this session knows: the local player, friends, and players on leaderboards. Each has one object,
// which is kept until the session ends.
class SocialPlayers final : public Object {
 public:
  SocialPlayer& User() const { return *user; }  // follows changes of the profile
  bool IsUser(const SocialPlayer* player) const { return player == user.get(); }
  SocialPlayer* GetPlayer(const std::string& clide) const;
  SocialPlayer& GetOrCreatePlayer(const std::string& clide);
  SocialPlayer& UpdateOrCreatePlayer(const Ptr<model::PlayerTO>& record);

  // Friends, and players with a friend request in either direction.
  std::vector<Ref<SocialPlayer>> GetAllAnyConnectionPlayers() const;
  std::vector<std::string> GetAllSocialFriendClides() const;
  int GetNumOfFriends() const;

  // Creates an invented player, who is not added to the list. The same id always gives the same name and look, so
  // invented friends stay the same from start to start. The id of a player who was found by their name is kFoundByName,
  // that name and a digit.
  Ptr<model::PlayerTO> CreateMockPlayer(const std::string& clide) const;
  static constexpr std::string_view kFoundByName = "search";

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
