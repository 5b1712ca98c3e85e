#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class ProfileElement;
class SocialPlayer;
class SocialPlayers;
class SwayText;
class UIButton;
struct RequestSocialPlayerLoadEvent;
struct ShowPopupWithButtonsEvent;

// Shown when a sign-in belongs to another account than this device's. Shows both accounts and lets the player choose
// one. The other account is lost to this device, and the buttons say so. A second question names the account that is
// given up. The back key cancels the sign-in and changes nothing.
class AccountBindingsConflictDialog final : public UIAnimationScreen {
 public:
  using Choice = Callback<std::optional<bool>>;  // true: use the other account; nullopt: cancel the sign-in
  void Populate(const std::string& otherClide, Choice onComplete);  // the dialog closes with the choice
  BackKey OnBackKey() override;
  void OnInjected() override;

 private:
  void ShowNames(SocialPlayer* loaded = nullptr);
  void AskOnceMore(bool switches);
  void Choose(std::optional<bool> switches);

  Inject<SocialPlayers> socialPlayers;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadPlayer;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Ref<ProfileElement> currentAccountFieldProvider, foundAccountFieldProvider;
  // They show the account ids, because two new accounts can look the same.
  Ref<SwayText> currentAccountLabel, foundAccountLabel;
  std::vector<Ref<UIButton>> closeButtons;  // these keep this device's account
  Ref<UIButton> switchAccountButton, laterButton;
  Ref<SocialPlayer> found;  // the other account
  Choice complete;

 public:
  using Self = AccountBindingsConflictDialog;
  using Authored =
      Fields<UIAnimationScreen, &Self::currentAccountFieldProvider, &Self::foundAccountFieldProvider,
             &Self::currentAccountLabel, &Self::foundAccountLabel, &Self::closeButtons, &Self::switchAccountButton,
             &Self::laterButton>;
};

}  // namespace lumaro
