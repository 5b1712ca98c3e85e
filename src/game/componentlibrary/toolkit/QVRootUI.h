#pragma once
#include "core/callbacks/QVLocker.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "game/componentlibrary/toolkit/IUIFactory.h"
#include "game/ui/layout/LayerLayout.h"

namespace lumaro {

class QVUIDialogs;
class QVUITransitions;

// Marks a child of a layer that is kept when a scene is unloaded.
class QVUISceneLoadPersisted final : public Component {
 public:
  using Authored = Fields<Component>;
};

// HasInputActivity can ignore selected objects on or below this one.
class QVUITouchPassthrough final : public Component {
 public:
  using Authored = Fields<Component>;
};

// The root of a user interface with four layers, dialogs, transitions and an input lock.
class QVRootUI : public Component {
 public:
  using Needs = lumaro::Canvas;
  static constexpr int SortOrder_BottomLayer = -2000, SortOrder_HudLayer = -1000, SortOrder_DialogLayer = 1000,
                       SortOrder_TransitionLayer = 2000;
  static QVRootUI* Instance() { return instance->get(); }

  const Ref<RectTransform>& BottomLayer() const { return bottomLayer; }
  const Ref<RectTransform>& HudLayer() const { return hudLayer; }
  const Ref<RectTransform>& DialogLayer() const { return dialogLayer; }
  const Ref<RectTransform>& TransitionLayer() const { return transitionLayer; }
  QVUIDialogs& Dialogs() const;
  QVUITransitions& Transitions() const;
  Ref<IUIFactory> UIFactory = New<DefaultUIFactory>();

  // These functions return the copy, or null without a template. If the template is a component, they return that
  // component of the copy.
  static SceneObject* AddPrefabToLayer(const Ref<SceneObject>& prefab, const Ref<RectTransform>& layer,
                                       IUIFactory& factory);
  virtual SceneObject* AddPrefabToLayer(const Ref<SceneObject>& prefab, const Ref<RectTransform>& layer);
  template <std::derived_from<Component> T> T* AddPrefabToLayer(const Ref<T>& prefab, const Ref<RectTransform>& layer) {
    return prefab ? AddPrefabToLayer(prefab->Owner(), layer)->template GetComponent<T>() : nullptr;
  }
  template <class T> T* AddPrefabToUnderlay(const Ref<T>& prefab) { return AddPrefabToLayer(prefab, bottomLayer); }
  template <class T> T* AddPrefabToHud(const Ref<T>& prefab) { return AddPrefabToLayer(prefab, hudLayer); }
  virtual SceneObject* AddDialogPrefab(const Ref<SceneObject>& prefab);
  template <std::derived_from<Component> T> T* AddDialogPrefab(const Ref<T>& prefab) {
    return prefab ? AddDialogPrefab(prefab->Owner())->template GetComponent<T>() : nullptr;
  }

  Ref<RectTransform> CreateLayer(const std::string& name, const Ref<Transform>& parent, int sortOrder,
                                 bool constrainedInSafeRegion);
  virtual void RemoveLayerElements(bool keepScenePersisted);
  virtual void SetDebugVisible(bool visible) { GetComponent<Canvas>()->SetEnabled(visible); }

  // Applies the first configuration for the current orientation of the device. This is repeated when the device is
  // turned.
  void SetScreenConfig(std::vector<QVUIScreenConfig> configs);
  const QVUIScreenConfig& CurrentScreenConfig() const { return currentScreenConfig; }

  Ref<LockToken> LockInteraction() { return interactionLocker->Retain(); }
  bool InteractionLocked() const { return !interactionLocker->Unlocked(); }
  virtual bool HasInputActivity(bool ignorePassthrough) const;  // true if something is selected

  // Anchor positions are relative to the centre of the canvas.
  Vec2 ViewportToAnchorPosition(Vec2 viewport) const;
  Vec2 WorldToScreenAnchor(Vec3 worldPoint, const Ref<Camera>& camera) const;
  static Vec2 WorldToScreenPoint(Vec3 worldPoint, const Ref<Camera>& camera);
  // For a canvas without a camera.
  static Vec3 ScreenToUIWorldPosition(Vec2 screenPosition) { return {screenPosition, 0}; }

  void OnCreated() override;
  void OnStarted() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 protected:
  virtual void CreateLayers();
  virtual void OnSceneUnloaded(Scene*) { RemoveLayerElements(/*keepScenePersisted=*/true); }
  virtual void RemoveChildren(RectTransform& layer, bool keepScenePersisted);

 private:
  void ApplyScreenConfig();
  void SetInputEnabled(bool enabled);

  static inline Static<Weak<QVRootUI>> instance;
  Ref<EventSystem> eventSystem;  // null: uses the one among its children
  Ref<RectTransform> bottomLayer, hudLayer, dialogLayer, transitionLayer;
  std::vector<Ref<RectTransform>> layers;
  std::vector<QVUIScreenConfig> screenConfigs;
  QVUIScreenConfig currentScreenConfig;
  ScreenOrientation lastOrientation = ScreenOrientation::Unknown;
  Ref<QVLocker> interactionLocker = New<QVLocker>();

 public:
  using Authored = Fields<Component, &QVRootUI::eventSystem>;
};

}  // namespace lumaro
