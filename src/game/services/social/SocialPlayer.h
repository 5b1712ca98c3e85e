#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro {

// As the local player sees it.
enum class SocialPlayerConnection { NoConnection, Linked, UserRequested, TheyRequested };

// One player whom the game has heard of. Everybody who shows the player holds this very object and listens to it: at
// first perhaps only the id is known, and name and looks come later.
class SocialPlayer final : public Object {
 public:
  explicit SocialPlayer(std::string clide) : Clide(std::move(clide)) {}

  const Ptr<model::PlayerTO>& Data() const { return data; }  // none until it is loaded
  bool HasLoaded() const { return bool(data); }
  bool IsInvalid() const;  // the server has no profile of this id, or one without a name
  // Both can stand in any text: they are cut where they are too long, and hold no tags.
  const std::string& Name() const { return name; }
  const std::string& UniqueName() const { return uniqueName; }  // "Mia#4071"
  int NameUid() const;
  int TotalStars() const;
  int GradeCount(const config::Grade* grade) const;  // of the songs on which it is the player's best
  std::string QvCustomImageKey() const;
  model::PlayerVisualsTO* Visuals() const;
  bool AreInAnyWayConnected() const { return AreGameFriends || AreSocialFriends; }
  bool ArePurelyGameFriends() const { return AreGameFriends && !AreSocialFriends; }

  void PopulateFromTO(Ptr<model::PlayerTO> record);
  void MarkInvalid();
  void DispatchChanged() { Changed.Dispatch(this); }

  const std::string Clide;
  Signal<SocialPlayer*> Changed;
  SocialPlayerConnection ConnectionType = SocialPlayerConnection::NoConnection;
  bool AreGameFriends = false;    // by the server's list
  bool AreSocialFriends = false;  // by an account that both have elsewhere
  bool IsLoading = false;

 private:
  Ptr<model::PlayerTO> data;
  std::string name, uniqueName;
  bool isInvalid = false;
};

}  // namespace lumaro
