/*
 * Builds the user interface root, fills and empties its layers, and adapts them to the orientation
 * of the device. OnCreated publishes the instance, ties the interaction lock to the event system
 * and creates the layers, then adds the dialog and transition managers, which put their objects
 * into those layers. From then on OnUpdate watches the orientation, and the unloading of a scene
 * clears the layers except for children marked as persisted.
 */
#include "game/componentlibrary/toolkit/QVRootUI.h"

#include "engine/app/EngineLog.h"
#include "engine/assets/SceneManager.h"
#include "engine/ui/CanvasScaler.h"
#include "game/componentlibrary/toolkit/QVUIDialogs.h"
#include "game/componentlibrary/toolkit/QVUITransitions.h"
#include "game/ui/layout/ScreenPlacement.h"

namespace lumaro {

void QVRootUI::OnCreated() {
  *instance = this;
  interactionLocker->StartedLock = {this, [this] { SetInputEnabled(false); }};
  // Input returns on the full release, not when one of several tokens is released, so overlapping
  // holders don't unlock each other.
  interactionLocker->FullyReleased = {this, [this] { SetInputEnabled(true); }};
  // A root below another object shares the lifetime of its parent instead.
  if (!Placement()->Parent()) KeepAcrossSceneLoads(*Owner());
  CreateLayers();
  if (!eventSystem) eventSystem = GetComponentInChildren<EventSystem>();
  if (!eventSystem) EngineLog::Write(EngineLogKind::Error, "QVRootUI has no event system");
  // The managers are added only if the object lacks them, so it can bring its own. Dialogs() and
  // Transitions() dereference the component without a check and rely on this step.
  if (!GetComponent<QVUIDialogs>()) Owner()->AddComponent<QVUIDialogs>();
  if (!GetComponent<QVUITransitions>()) Owner()->AddComponent<QVUITransitions>();
}

void QVRootUI::OnStarted() { SceneManager::SceneUnloaded().Add(this, &QVRootUI::OnSceneUnloaded); }

void QVRootUI::OnDestroyed() { SceneManager::SceneUnloaded().Remove(this, &QVRootUI::OnSceneUnloaded); }

QVUIDialogs& QVRootUI::Dialogs() const { return *GetComponent<QVUIDialogs>(); }

QVUITransitions& QVRootUI::Transitions() const { return *GetComponent<QVUITransitions>(); }

// ---- Layers

void QVRootUI::CreateLayers() {
  // The bottom and transition layers stretch over the whole parent, while huds and dialogs stay
  // inside the safe region.
  bottomLayer = CreateLayer("Bottom", Placement(), SortOrder_BottomLayer, /*constrainedInSafeRegion=*/false);
  hudLayer = CreateLayer("Huds", Placement(), SortOrder_HudLayer, /*constrainedInSafeRegion=*/true);
  dialogLayer = CreateLayer("Dialogs", Placement(), SortOrder_DialogLayer, /*constrainedInSafeRegion=*/true);
  transitionLayer =
      CreateLayer("Transition", Placement(), SortOrder_TransitionLayer, /*constrainedInSafeRegion=*/false);
  QVUIOrdering::ApplyOrdering(*Placement());
}

Ref<RectTransform> QVRootUI::CreateLayer(
    const std::string& name, const Ref<Transform>& parent, int sortOrder, bool constrainedInSafeRegion) {
  SceneObject* object = SceneObject::Create(name, parent);
  auto* layer = object->AddComponent<RectTransform>();
  QVUIExtensions::StretchToParent(*layer);
  if (sortOrder != 0) object->AddComponent<QVUIOrdering>()->SetUISortOrder(sortOrder);
  if (constrainedInSafeRegion) object->AddComponent<QVUISafeRegionConstrain>();
  // ApplyScreenConfig goes through this list, so it also reaches layers that other callers create.
  // RemoveLayerElements clears just the four built-in ones.
  layers.emplace_back(layer);
  return layer;
}

SceneObject* QVRootUI::AddPrefabToLayer(
    const Ref<SceneObject>& prefab, const Ref<RectTransform>& layer, IUIFactory& factory) {
  return prefab ? factory.Instantiate(*prefab, layer) : nullptr;
}

SceneObject* QVRootUI::AddPrefabToLayer(const Ref<SceneObject>& prefab, const Ref<RectTransform>& layer) {
  return AddPrefabToLayer(prefab, layer, *UIFactory);
}

SceneObject* QVRootUI::AddDialogPrefab(const Ref<SceneObject>& prefab) { return Dialogs().AddDialogPrefab(prefab); }

void QVRootUI::RemoveLayerElements(bool keepScenePersisted) {
  for (const Ref<RectTransform>& layer : {bottomLayer, hudLayer, dialogLayer, transitionLayer})
    RemoveChildren(*layer, keepScenePersisted);
}

void QVRootUI::RemoveChildren(RectTransform& layer, bool keepScenePersisted) {
  // The loop walks a copy of the child list, so destroying a child can't disturb it. The persisted
  // mark counts only on the direct child, not on objects further down.
  const std::vector<Transform*> children = layer.Children();
  for (auto child = children.rbegin(); child != children.rend(); ++child)
    if (!keepScenePersisted || !(*child)->GetComponent<QVUISceneLoadPersisted>()) Destroy((*child)->Owner());
}

// ---- Screen configuration

void QVRootUI::SetScreenConfig(std::vector<QVUIScreenConfig> configs) {
  screenConfigs = std::move(configs);
  ApplyScreenConfig();
}

void QVRootUI::OnUpdate() {
  if (lastOrientation != Screen::Orientation()) ApplyScreenConfig();
}

void QVRootUI::ApplyScreenConfig() {
  // Stored before the search, so an orientation without a configuration isn't searched again in
  // each frame.
  lastOrientation = Screen::Orientation();
  auto config = std::ranges::find_if(screenConfigs, [this](const QVUIScreenConfig& each) {
    return std::ranges::count(each.ScreenOrientations, lastOrientation) > 0;
  });
  // Without a match, the previous offsets, scaler value and current configuration stay in force.
  if (config == screenConfigs.end()) return;
  for (const Ref<RectTransform>& layer : layers)
    if (auto* constrain = layer ? layer->GetComponent<QVUISafeRegionConstrain>() : nullptr)
      constrain->ApplyOffset(config->Offset);
  if (auto* scaler = GetComponent<CanvasScaler>()) scaler->match = config->ScalerMatchWidthOrHeight();
  currentScreenConfig = *config;
}

Vec2 QVRootUI::ViewportToAnchorPosition(Vec2 viewport) const {
  // The viewport runs from 0 to 1 and its centre becomes the origin. On a canvas of 1920 x 1080,
  // (0.75, 0.5) gives (0.25 * 1920, 0 * 1080) = (480, 0).
  return (viewport - Vec2{0.5f, 0.5f}) * GetComponent<RectTransform>()->Rect().Size();
}

Vec2 QVRootUI::WorldToScreenAnchor(Vec3 worldPoint, const Ref<Camera>& camera) const {
  // Without a camera the result is the centre of the canvas.
  if (!camera) return {};
  const Vec2 pixels = WorldToScreenPoint(worldPoint, camera);
  // Pixels become shares of the whole screen first, because the canvas can have another size than
  // the screen.
  return ViewportToAnchorPosition({pixels.x / Screen::Whole().width, pixels.y / Screen::Whole().height});
}

Vec2 QVRootUI::WorldToScreenPoint(Vec3 worldPoint, const Ref<Camera>& camera) {
  return lumaro::WorldToScreenPoint(worldPoint, camera);
}

// ---- Input

void QVRootUI::SetInputEnabled(bool enable) {
  // Without an event system the lock still counts its holders, but no input is switched off here.
  if (eventSystem) eventSystem->SetEnabled(enable);
}

bool QVRootUI::HasInputActivity(bool ignorePassthrough) const {
  if (!eventSystem || !eventSystem->Selected()) return false;
  return !ignorePassthrough || !eventSystem->Selected()->GetComponentInParent<QVUITouchPassthrough>();
}

}  // namespace lumaro
