#pragma once
#include "game/ui/UIElement.h"

namespace lumaro::logic {
class UserSeasons;
class VantorTime;
}  // namespace lumaro::logic

namespace lumaro {

class SocialPlayer;
class SocialPlayers;
class SwayText;

// Shows a player's name, with a mark if the player has the current season's pass.
class UsernameElement final : public UIElement {
 public:
  void Setup(const SocialPlayer& profile);

 private:
  Inject<logic::UserSeasons> seasons;
  Inject<logic::VantorTime> time;
  Inject<SocialPlayers> players;

  std::vector<Ref<SwayText>> usernameLabels;
  Ref<SceneObject> premiumMark;

 public:
  using Authored = Fields<UIElement, &UsernameElement::usernameLabels, &UsernameElement::premiumMark>;
};

}  // namespace lumaro
