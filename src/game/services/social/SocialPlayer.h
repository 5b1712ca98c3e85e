#pragma once
#include "game/services/social/SocialNames.h"
#include "model/vantor.model/social.fwd.h"

namespace lumaro {

// The player's relation to the local player.
enum class SocialPlayerConnection { NoConnection, Linked, UserRequested, TheyRequested };

// A player that the game knows about. All screens that show the player share this object, and listen to its changes. At
// first, only the id may be known. Name and look are loaded later.
class SocialPlayer final : public Object {
 public:
  explicit SocialPlayer(std::string clide) : Clide(std::move(clide)) {}

  const Ptr<model::PlayerTO>& Data() const { return data; }  // null until it is loaded
  bool HasLoaded() const { return bool(data); }
  bool IsInvalid() const;  // the server has no such profile, or the player has not chosen a name yet
  // Both names are safe in any text: they have a limited length and contain no tags.
  const std::string& Name() const { return name; }
  const std::string& UniqueName() const { return uniqueName; }  // "Mia#4071"
  int NameUid() const;
  int TotalStars() const;
  int GradeCount(const config::Grade* grade) const;  // counts the songs on which this is the player's best grade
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
  bool AreGameFriends = false;    // according to the server's list
  bool AreSocialFriends = false;  // through an account at an external service
  bool IsLoading = false;

 private:
  Ptr<model::PlayerTO> data;
  std::string name, uniqueName;
  bool isInvalid = false;
};

}  // namespace lumaro
