#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro::logic {
class UserSeasons;
class VantorTime;
}  // namespace lumaro::logic

namespace lumaro {

class SocialPlayer;
class SocialPlayers;
class SwayText;

enum class UsernameElementLook { HasPremium };
class UsernameElementState final : public TypedFlowMultiToggle<UsernameElementLook> {
 public:
  using State = UsernameElementLook;
};

// Shows a player's name, and whether the player has the current season's pass.
class UsernameElement final : public UIElement {
 public:
  void Setup(const SocialPlayer& profile);

 private:
  Inject<logic::UserSeasons> seasons;
  Inject<logic::VantorTime> time;
  Inject<SocialPlayers> players;

  std::vector<Ref<SwayText>> usernameLabels;
  Ref<UsernameElementState> states;  // can be null

 public:
  using Authored = Fields<UIElement, &UsernameElement::usernameLabels, &UsernameElement::states>;
};

}  // namespace lumaro
