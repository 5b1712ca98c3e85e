#pragma once
#include "game/ui/EdgeScreen.h"
#include "logic/Systems.h"

namespace lumaro {

class Cover;

struct SetProfileElementVisibility { bool Visible, SkipAnimation = false; };  // on the event bus

// Who plays, and where: at the top of the menus.
class CurrencyHUDProfileElement final : public EdgeScreen {
 public:
  void Setup();
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  Inject<logic::MyProfileTO> profile;
  Inject<logic::UserStarMilestones> milestones;
  Ref<Cover> avatar;
  Ref<Label> name;

 public:
  using Authored = Fields<EdgeScreen, &CurrencyHUDProfileElement::avatar, &CurrencyHUDProfileElement::name>;
};

}  // namespace lumaro
