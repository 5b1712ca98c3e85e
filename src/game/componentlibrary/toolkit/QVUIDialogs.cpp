/*
 * Keeps one current dialog, a queue of waiting ones and a shared background in step. AddDialog
 * queues the current dialog and shows the new one. Dialogs close by themselves; OnLateUpdate
 * notices it, then promotes the latest open dialog from the queue or, if there is none, hides the
 * background. hasDialog spans the whole series, so the signals for the first and last dialog
 * enclose it.
 */
#include "game/componentlibrary/toolkit/QVUIDialogs.h"

#include "game/componentlibrary/toolkit/QVRootUI.h"

namespace lumaro {

static bool IsOpen(const Ref<QVBaseDialog>& dialog) { return dialog && !dialog->IsClosed(); }

QVRootUI& QVUIDialogs::Root() const { return *GetComponent<QVRootUI>(); }

void QVUIDialogs::OnStarted() {
  if (backgroundBtn) backgroundBtn->OnClick.Add(this, &QVUIDialogs::BackgroundClicked);
  if (!background) return;
  // A dialog may have been added before this call, and its background must then stay visible.
  if (!hasDialog) HideBackground();
  const Ref<RectTransform>& layer = Root().DialogLayer();
  if (background->Placement()->Parent() == layer->Parent())
    return QVUIExtensions::PlaceBehind(*background->Placement(), *layer);
  // As the first child of the layer, the background lies behind the dialogs. It needs the
  // persisted mark there, or the next scene unload would destroy it with them.
  background->Placement()->SetParent(layer, /*keepWorldPlacement=*/false);
  background->Placement()->SetSiblingIndex(0);
  background->Owner()->AddComponent<QVUISceneLoadPersisted>();
}

SceneObject* QVUIDialogs::AddDialogPrefab(const Ref<SceneObject>& prefab) {
  return AddDialogPrefab(prefab, *Root().UIFactory);
}

SceneObject* QVUIDialogs::AddDialogPrefab(const Ref<SceneObject>& prefab, IUIFactory& factory) {
  return AddDialog(QVRootUI::AddPrefabToLayer(prefab, Root().DialogLayer(), factory));
}

SceneObject* QVUIDialogs::AddDialog(const Ref<SceneObject>& object) {
  if (!object) return nullptr;
  // Set before the signal, so a callback that opens another dialog doesn't report a first dialog
  // again.
  if (!std::exchange(hasDialog, true)) {
    ShowBackground();
    FirstDialogOpened.Dispatch();
  }
  object->Transform()->SetParent(Root().DialogLayer(), /*keepWorldPlacement=*/false);
  auto* dialog = object->GetComponent<QVBaseDialog>();
  if (!dialog) dialog = object->AddComponent<QVBaseDialog>();
  // Has to run before currentDialog is replaced, because it moves the old value into the queue.
  QueueCurrentDialog(dialog->QueueBehaviour);
  currentDialog = dialog;
  dialog->DialogShown();
  DialogOpened.Dispatch(dialog);
  return object.get();
}

void QVUIDialogs::QueueCurrentDialog(QVBaseDialog::QueueBehaviours behaviour) {
  using enum QVBaseDialog::QueueBehaviours;
  if (currentDialog) queuedDialogs.push_back(currentDialog);
  // A copy is walked because closing a dialog runs listeners, which may change the queue. Closed
  // dialogs stay in the queue until PromoteQueuedDialog skips them.
  const std::vector<Ref<QVBaseDialog>> latestFirst(queuedDialogs.rbegin(), queuedDialogs.rend());
  for (const Ref<QVBaseDialog>& queued : latestFirst) {
    // Dialogs that are already hidden are left alone, so they survive ForceCloseCurrent and can
    // return later.
    if (!IsOpen(queued) || !queued->Owner()->ActiveSelf()) continue;
    if (behaviour == ForceCloseCurrent) queued->Close();
    else queued->MovedToDialogQueue(/*playTransition=*/behaviour == QueueHideCurrent);
  }
}

void QVUIDialogs::OnLateUpdate() {
  if (!hasDialog || IsOpen(currentDialog)) return;
  currentDialog = nullptr;
  DialogClosed.Dispatch();
  if (currentDialog || PromoteQueuedDialog()) return;  // a callback may have opened the next dialog
  hasDialog = false;
  HideBackground();
  LastDialogClosed.Dispatch();
}

bool QVUIDialogs::PromoteQueuedDialog() {
  while (!queuedDialogs.empty()) {
    const Ref<QVBaseDialog> dialog = queuedDialogs.back();
    queuedDialogs.pop_back();
    if (!IsOpen(dialog)) continue;
    currentDialog = dialog;
    // A dialog that stayed visible in the queue comes to the front without a transition, unless
    // one is still running.
    dialog->MovedDialogToTop(!dialog->Owner()->ActiveSelf() || dialog->IsTransitionActive());
    UpdateBackground();
    return true;
  }
  return false;
}

void QVUIDialogs::CloseAllDialogs() {
  // The queue is taken out first, so listeners that open a dialog can't change the list being
  // walked.
  const std::vector<Ref<QVBaseDialog>> queued = std::exchange(queuedDialogs, {});
  if (IsOpen(currentDialog)) currentDialog->Close();
  for (auto dialog = queued.rbegin(); dialog != queued.rend(); ++dialog)
    if (IsOpen(*dialog)) (*dialog)->Close();
}

bool QVUIDialogs::ContainsDialog(const std::function<bool(QVBaseDialog&)>& predicate) const {
  auto matches = [&](const Ref<QVBaseDialog>& dialog) { return dialog && predicate(*dialog); };
  return matches(currentDialog) || std::ranges::any_of(queuedDialogs, matches);
}

void QVUIDialogs::ShowBackground() {
  if (background) background->Owner()->SetActive(true);
}

void QVUIDialogs::HideBackground() {
  if (background) background->Owner()->SetActive(false);
}

void QVUIDialogs::BackgroundClicked() {
  if (currentDialog) currentDialog->CloseFromBackground();
}

}  // namespace lumaro
