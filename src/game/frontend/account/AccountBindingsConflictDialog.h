#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class ProfileElement;
class SocialPlayers;
class SwayText;
class UIButton;
struct RequestSocialPlayerLoadEvent;

// Shows this device's account and the one that the sign-in belongs to, and lets the player choose. Either choice gives
// something up for good, and the buttons say what. The back key gives up nothing: it takes the sign-in back.
class AccountBindingsConflictDialog final : public UIAnimationScreen {
 public:
  using Choice = Callback<std::optional<bool>>;  // true: the other account; none: the sign-in is taken back
  void Populate(const std::string& otherClide, Choice onComplete);  // closes with the answer
  BackKey OnBackKey() override;
  void OnInjected() override;

 private:
  void Choose(std::optional<bool> switches);

  Inject<SocialPlayers> socialPlayers;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadPlayer;
  Ref<ProfileElement> currentAccountFieldProvider, foundAccountFieldProvider;
  Ref<SwayText> currentAccountLabel, foundAccountLabel;  // with the ids: two new accounts may look the same
  std::vector<Ref<UIButton>> closeButtons;               // keep this device's account
  Ref<UIButton> switchAccountButton;
  Choice complete;

 public:
  using Self = AccountBindingsConflictDialog;
  using Authored =
      Fields<UIAnimationScreen, &Self::currentAccountFieldProvider, &Self::foundAccountFieldProvider,
             &Self::currentAccountLabel, &Self::foundAccountLabel, &Self::closeButtons, &Self::switchAccountButton>;
};

}  // namespace lumaro
