#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/toolkit/IUIFactory.h"
#include "game/ui/toolkit/QVBaseDialog.h"

namespace lumaro {

class QVRootUI;

// Beside a QVRootUI: its dialogs. One is current; those that it came over wait in a queue and return, the latest first.
class QVUIDialogs : public Component {
 public:
  Signal<> FirstDialogOpened, DialogClosed, LastDialogClosed;
  Signal<QVBaseDialog*> DialogOpened;

  // Each gives the dialog's object, or none for none. An object without a QVBaseDialog gets a plain one.
  SceneObject* AddDialog(const Ref<SceneObject>& object);
  SceneObject* AddDialogPrefab(const Ref<SceneObject>& prefab);
  SceneObject* AddDialogPrefab(const Ref<SceneObject>& prefab, IUIFactory& factory);
  void CloseAllDialogs();

  bool HasDialog() const { return hasDialog; }
  const Ref<QVBaseDialog>& CurrentDialog() const { return currentDialog; }
  bool ContainsDialog(const std::function<bool(QVBaseDialog&)>& predicate) const;

  virtual void ShowBackground();
  virtual void UpdateBackground() {}  // another dialog has become current
  virtual void HideBackground();
  void BackgroundClicked();

  void OnStarted() override;
  void OnLateUpdate() override;

 private:
  QVRootUI& Root() const;
  void QueueCurrentDialog(QVBaseDialog::QueueBehaviours behaviour);
  bool PromoteQueuedDialog();

  Ref<CanvasGroup> background;  // behind the dialogs; may be missing, like its button
  Ref<Button> backgroundBtn;
  Ref<QVBaseDialog> currentDialog;
  std::vector<Ref<QVBaseDialog>> queuedDialogs;  // the latest last
  bool hasDialog = false;

 public:
  using Authored = Fields<Component, &QVUIDialogs::background, &QVUIDialogs::backgroundBtn>;
};

}  // namespace lumaro
