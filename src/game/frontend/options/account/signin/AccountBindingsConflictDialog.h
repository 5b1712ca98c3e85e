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
namespace payments {
class PaymentSystem;
}

// Shown when a sign-in belongs to another account than this device's, or when an older account was found. Shows both
// accounts and lets the player choose one. The buttons say what is lost. If an account is given up, a second question
// names it. The back key changes nothing.
class AccountBindingsConflictDialog final : public UIAnimationScreen {
 public:
  using Choice = Callback<std::optional<bool>>;  // true: use the other account; nullopt: cancel the sign-in
  void Populate(const std::string& otherClide, Choice onComplete);  // the dialog closes with the choice
  // For an account that stays reachable if the player does not switch to it. Call it after Populate.
  void TellThatOtherAccountIsOlder();
  BackKey OnBackKey() override;
  void OnInjected() override;

 private:
  void ShowNames(SocialPlayer* loaded = nullptr);
  void AskOnceMore(bool switches);
  void Choose(std::optional<bool> switches);

  Inject<payments::PaymentSystem> paymentSystem;
  Inject<SocialPlayers> socialPlayers;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadPlayer;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Ref<ProfileElement> currentAccountFieldProvider, foundAccountFieldProvider;
  // They show the account ids, because two new accounts can look the same.
  Ref<SwayText> currentAccountLabel, foundAccountLabel;
  Ref<SwayText> keepCosts;
  std::vector<Ref<UIButton>> closeButtons;  // these keep this device's account
  Ref<UIButton> switchAccountButton, laterButton;
  Ref<SocialPlayer> found;          // the other account
  bool keepingGivesUpOther = true;  // the other account is lost to the sign-in if the player does not switch to it
  Choice complete;

 public:
  using Self = AccountBindingsConflictDialog;
  using Authored =
      Fields<UIAnimationScreen, &Self::currentAccountFieldProvider, &Self::foundAccountFieldProvider,
             &Self::currentAccountLabel, &Self::foundAccountLabel, &Self::keepCosts, &Self::closeButtons,
             &Self::switchAccountButton, &Self::laterButton>;
};

}  // namespace lumaro
