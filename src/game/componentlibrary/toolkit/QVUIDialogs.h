#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "game/componentlibrary/toolkit/IUIFactory.h"
#include "game/componentlibrary/toolkit/QVBaseDialog.h"

namespace lumaro {

class QVRootUI;

// Manages the dialogs of the QVRootUI on the same object. One dialog is the current one. The dialogs behind it wait in
// a queue. When the current one closes, the latest of them becomes current again.
class QVUIDialogs : public Component {
 public:
  Signal<> FirstDialogOpened, DialogClosed, LastDialogClosed;
  Signal<QVBaseDialog*> DialogOpened;

  // These functions return the dialog's object, or null if they get null. An object without a QVBaseDialog component
  // gets one.
  SceneObject* AddDialog(const Ref<SceneObject>& object);
  SceneObject* AddDialogPrefab(const Ref<SceneObject>& prefab);
  SceneObject* AddDialogPrefab(const Ref<SceneObject>& prefab, IUIFactory& factory);
  void CloseAllDialogs();

  bool HasDialog() const { return hasDialog; }
  const Ref<QVBaseDialog>& CurrentDialog() const { return currentDialog; }
  bool ContainsDialog(const std::function<bool(QVBaseDialog&)>& predicate) const;

  virtual void ShowBackground();
  virtual void UpdateBackground() {}  // called when another dialog becomes the current one
  virtual void HideBackground();
  void BackgroundClicked();

  void OnStarted() override;
  void OnLateUpdate() override;

 private:
  QVRootUI& Root() const;
  void QueueCurrentDialog(QVBaseDialog::QueueBehaviours behaviour);
  bool PromoteQueuedDialog();

  Ref<CanvasGroup> background;  // behind the dialogs; it and its button can be null
  Ref<Button> backgroundBtn;
  Ref<QVBaseDialog> currentDialog;
  std::vector<Ref<QVBaseDialog>> queuedDialogs;  // in the order in which they were opened
  bool hasDialog = false;

 public:
  using Authored = Fields<Component, &QVUIDialogs::background, &QVUIDialogs::backgroundBtn>;
};

}  // namespace lumaro
