#pragma once
#include "engine/scene/SceneObject.h"
#include "game/services/login/userservice/LoginRecords.h"

namespace lumaro {

class EngineFactory;
class Face;
class UIButton;

// One of the accounts, with the login that leads to it.
class AccountConflictUI final : public Component {
 public:
  void Populate(const LoginConflict& conflict, Callback<LoginBy> whenPicked);
  void Picked();
  void OnCreated() override;
  static std::string LabelOf(LoginBy loginBy);

 private:
  Ref<Face> row;  // says the login, and the player's id below it
  Ref<UIButton> button;
  LoginBy type = LoginBy::UNKNOWN;
  Callback<LoginBy> onPicked;

 public:
  using Authored = Fields<Component, &AccountConflictUI::row, &AccountConflictUI::button>;
};

// Lets the player pick the account to keep when this device's logins belong to several. It comes during a login, and so
// without a session. A warning says what the player gives up before the choice counts.
class AccountConflictDialog final : public Component {
 public:
  // None when its template is missing; `onPickedAccount` is then never called.
  static AccountConflictDialog* Show(EngineFactory& factory, const List<LoginConflict>& loginConflicts,
                                     Callback<LoginBy> onPickedAccount);
  void Setup(const List<LoginConflict>& loginConflicts, Callback<LoginBy> onPickedAccount);
  void OnPicked(LoginBy picked);  // shows its warning
  void Cancel();                  // hides the warning
  void OnPicked();                // the player has confirmed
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
