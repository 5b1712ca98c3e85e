#pragma once
#include "engine/scene/SceneObject.h"
#include "game/services/login/userservice/LoginRecords.h"

namespace lumaro {

class EngineFactory;
class Face;
class UIButton;

// One account in the AccountConflictDialog, and the login that leads to it.
class AccountConflictUI final : public Component {
 public:
  void Populate(const LoginConflict& conflict, Callback<LoginBy> whenPicked);
  void Picked();
  void OnCreated() override;
  static std::string LabelOf(LoginBy loginBy);

 private:
  Ref<Face> row;  // shows the login, and below it the player's id
  Ref<UIButton> button;
  LoginBy type = LoginBy::UNKNOWN;
  Callback<LoginBy> onPicked;

 public:
  using Authored = Fields<Component, &AccountConflictUI::row, &AccountConflictUI::button>;
};

// Shown during a login when this device's logins belong to different accounts: the player picks the account to keep. No
// session exists yet. Before the choice counts, a warning says what the player will lose.
class AccountConflictDialog final : public Component {
 public:
  // Returns null when the dialog's template is missing. `onPickedAccount` is then never called.
  static AccountConflictDialog* Show(EngineFactory& factory, const List<LoginConflict>& loginConflicts,
                                     Callback<LoginBy> onPickedAccount);
  void Setup(const List<LoginConflict>& loginConflicts, Callback<LoginBy> onPickedAccount);
  void OnPicked(LoginBy picked);  // shows the warning for this choice
  void Cancel();                  // hides the warning
  void OnPicked();                // called when the player has confirmed the warning
  void Close();
  void OnCreated() override;

 private:
  Callback<LoginBy> callback;
  Ref<AccountConflictUI> conflictUiPrefab;
  Ref<Transform> conflicts;
  Ref<SceneObject> looseProgressWarning, noCloudSaveWarning;
  std::vector<Ref<UIButton>> confirmButtons, cancelButtons;
  LoginBy PickedLogin = LoginBy::UNKNOWN;

 public:
  using Self = AccountConflictDialog;
  using Authored = Fields<Component, &Self::conflictUiPrefab, &Self::conflicts, &Self::looseProgressWarning,
                          &Self::noCloudSaveWarning, &Self::confirmButtons, &Self::cancelButtons>;
};

}  // namespace lumaro
