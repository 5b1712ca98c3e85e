#pragma once
#include "game/frontend/profile/naming/NameEntryDialog.h"
#include "logic/RuleRecords.h"

namespace lumaro::logic {
class PlayerNameChangeSystem;
class UserCurrencies;
}  // namespace lumaro::logic

namespace lumaro {

class PlayerNameChangeScreenController;

// Changes the player's name after a confirmation. The first name is free. Each later change costs one unit of the
// name-change currency.
class PlayerNameChangeScreen final : public NameEntryDialog {
 public:
  void Enter(Callback<> onTransitionComplete = {}) override;
  bool HasChangedName() const { return hasChangedName; }  // since the screen was opened
  void OnInjected() override;

 private:
  bool CanContinue() const override;
  void ShowWhatIsMissing() override;
  void ContinueButtonClicked() override;
  void ProfileSetupComplete(const std::string& username, Callback<bool> successCallback) override;
  void OnContinueResponse(bool success) override;
  void ShowSameNamePopup();
  void ShowConfirmationPopup();

  Inject<PlayerNameChangeScreenController> playerNameChangeController;
  Inject<logic::MyProfileTO> profileTO;
  Inject<logic::PlayerNameChangeSystem> playerNameChangeSystem;
  Inject<logic::UserCurrencies> userCurrencies;

  Ref<UIButton> backButton;
  Ref<SwayText> nameChangesOwnedDescription;
  std::string confirmationTitleTranslation = "are-you-sure",
              confirmationDescriptionTranslation = "player-name-change-confirmation-description",
              confirmationConfirmButtonTranslation = "player-name-change-confirmation-confirm",
              confirmationBackButtonTranslation = "player-name-change-confirmation-back",
              sameNameTitleTranslation = "player-name-change-same-name-title",
              sameNameDescriptionTranslation = "player-name-change-same-name-description",
              sameNameButtonTranslation = "got-it";
  bool hasChangedName = false;

 public:
  using Self = PlayerNameChangeScreen;
  using Authored =
      Fields<NameEntryDialog, &Self::backButton, &Self::nameChangesOwnedDescription,
             &Self::confirmationTitleTranslation, &Self::confirmationDescriptionTranslation,
             &Self::confirmationConfirmButtonTranslation, &Self::confirmationBackButtonTranslation,
             &Self::sameNameTitleTranslation, &Self::sameNameDescriptionTranslation, &Self::sameNameButtonTranslation>;
};

}  // namespace lumaro
