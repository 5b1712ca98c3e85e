#include "game/frontend/options/account/login/AccountConflictDialog.h"

#include "engine/assets/Resources.h"
#include "game/text/Lang.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

// ---- One account

std::string AccountConflictUI::LabelOf(LoginBy loginBy) {
  switch (loginBy) {
    case LoginBy::VORLA: return Lang::Tran("login-by-device", "Local Device");
    case LoginBy::USERNAME: return Lang::Tran("login-by-username", "Username");
    case LoginBy::GKID: return Lang::Tran("login-by-gkid", "Grellwick ID");
    case LoginBy::SIGN_IN_WITH_APPLE: return Lang::Tran("apple-name", "Apple");
    case LoginBy::SIGN_IN_WITH_GOOGLE: return Lang::Tran("google-name", "Google");
    default: return net::NameOf(loginBy);
  }
}

void AccountConflictUI::OnCreated() {
  if (button) button->AddListener({this, &AccountConflictUI::Picked});
}

void AccountConflictUI::Populate(const LoginConflict& conflict, Callback<LoginBy> whenPicked) {
  type = conflict.type;
  onPicked = std::move(whenPicked);
  row->SetText(LabelOf(type));
  row->SetDetail(conflict.clide);
}

void AccountConflictUI::Picked() { onPicked(type); }

// ---- All accounts

AccountConflictDialog* AccountConflictDialog::Show(
    EngineFactory& factory, const List<LoginConflict>& loginConflicts, Callback<LoginBy> onPickedAccount) {
  const Ref<SceneObject> prefab = Resources::Load<SceneObject>("AccountConflictsDialog");
  if (!prefab) return nullptr;
  SceneObject* made = factory.InstantiateFromPrefab(prefab, factory.GetLayer(ScreenLayer::Dialog));
  auto* dialog = made->GetComponent<AccountConflictDialog>();
  dialog->Setup(loginConflicts, std::move(onPickedAccount));
  return dialog;
}

void AccountConflictDialog::OnCreated() {
  for (const Ref<UIButton>& button : confirmButtons) button->AddListener({this, [this] { OnPicked(); }});
  for (const Ref<UIButton>& button : cancelButtons) button->AddListener({this, &Self::Cancel});
  conflictUiPrefab->Owner()->SetActive(false);
  Cancel();
}

void AccountConflictDialog::Setup(const List<LoginConflict>& loginConflicts, Callback<LoginBy> onPickedAccount) {
  for (auto* earlier : conflicts->Owner()->GetComponentsInChildren<AccountConflictUI>(/*includeInactive=*/true))
    if (earlier != conflictUiPrefab.get()) Destroy(earlier->Owner());
  callback = std::move(onPickedAccount);
  Owner()->SetActive(true);
  for (const LoginConflict& conflict : loginConflicts) {
    AccountConflictUI* account = Instantiate(*conflictUiPrefab, conflicts);
    account->Owner()->SetActive(true);
    account->Populate(conflict, {this, [this](LoginBy picked) { OnPicked(picked); }});
  }
}

void AccountConflictDialog::OnPicked(LoginBy picked) {
  PickedLogin = picked;
  const bool isDevices = picked == LoginBy::VORLA;
  noCloudSaveWarning->SetActive(isDevices);
  looseProgressWarning->SetActive(!isDevices);
}

void AccountConflictDialog::Cancel() {
  noCloudSaveWarning->SetActive(false);
  looseProgressWarning->SetActive(false);
}

void AccountConflictDialog::OnPicked() {
  if (const Callback<LoginBy> answer = std::exchange(callback, {})) answer(PickedLogin);
  Close();
}

void AccountConflictDialog::Close() { Destroy(Owner()); }

}  // namespace lumaro
