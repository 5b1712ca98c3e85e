#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class ProfileElement;
class SocialPlayers;
class SwayText;
class UIButton;
struct RequestSocialPlayerLoadEvent;

// Shown when a sign-in belongs to another account than this device's. Shows both accounts and lets the player choose
// one. The other account is lost to this device, and the buttons say so. The back key cancels the sign-in and changes
// nothing.
class AccountBindingsConflictDialog final : public UIAnimationScreen {
 public:
  using Choice = Callback<std::optional<bool>>;  // true: use the other account; nullopt: cancel the sign-in
  void Populate(const std::string& otherClide, Choice onComplete);  // the dialog closes with the choice
  BackKey OnBackKey() override;
  void OnInjected() override;

 private:
  void Choose(std::optional<bool> switches);

  Inject<SocialPlayers> socialPlayers;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadPlayer;
  Ref<ProfileElement> currentAccountFieldProvider, foundAccountFieldProvider;
  // They show the account ids, because two new accounts can look the same.
  Ref<SwayText> currentAccountLabel, foundAccountLabel;
  std::vector<Ref<UIButton>> closeButtons;  // these keep this device's account
  Ref<UIButton> switchAccountButton;
  Choice complete;

 public:
  using Self = AccountBindingsConflictDialog;
  using Authored =
      Fields<UIAnimationScreen, &Self::currentAccountFieldProvider, &Self::foundAccountFieldProvider,
             &Self::currentAccountLabel, &Self::foundAccountLabel, &Self::closeButtons, &Self::switchAccountButton>;
};

}  // namespace lumaro
