#pragma once
#include <unordered_map>

#include "engine/ui/Canvas.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/layout/LayerLayout.h"
#include "game/ui/screens/ScreenLayer.h"
#include "game/ui/screens/UIDialogs.h"

namespace lumaro {

// The canvas for all screens. It has several layers, one above the other. It knows which screens are open, locks the
// player's input during their transitions, and keeps them away from notches and round corners.
class UICanvas : public Component {
 public:
  using Needs = lumaro::Canvas;
  static constexpr int SortOrder_BottomLayer = -2000, SortOrder_HudLayer = -1000, SortOrder_TopLayer = 2000,
                       SortOrder_DialogLayer = 2200, SortOrder_DebugLayer = 2500, SortOrder_TransitionLayer = 3000;

  const Ref<RectTransform>& BottomLayer() const { return bottomLayer; }
  const Ref<RectTransform>& HudLayer() const { return hudLayer; }
  const Ref<RectTransform>& TopLayer() const { return topLayer; }
  const Ref<RectTransform>& DialogLayer() const { return dialogLayer; }
  const Ref<RectTransform>& DebugLayer() const { return debugLayer; }
  const Ref<RectTransform>& TransitionLayer() const { return transitionLayer; }
  const Ref<RectTransform>& Layer(ScreenLayer layer) const;
  lumaro::Canvas& Canvas() const { return *canvas; }
  const QVUIScreenConfig& CurrentScreenConfig() const { return currentScreenConfig; }

  virtual void AddScreen(UIScreen* screen);  // ignores null
  virtual void AddDialog(UIDialog* dialog);
  template <class T> bool IsScreenShowing() const {
    return std::ranges::any_of(
        screens, [](const Ref<UIScreen>& screen) { return As<T>(screen) && screen->State() != ScreenState::Inactive; });
  }
  Task<> CloseAllHudAndDialog();

  bool ShowingDialogs() const { return dialogs->DialogCount() > 0; }
  // Whether a dialog or another screen of the dialog layer is open, such as the settings.
  bool IsCovered() const;
  bool HasActiveDialogLayerChildren() const;
  bool HasOtherDialogsApartFrom(const UIDialog* dialog) const { return dialogs->HasOtherDialogsApartFrom(dialog); }
  bool ShouldUse3dSceneForBgBlur() const { return dialogs->ShouldUse3dSceneForBgBlur(); }
  Task<> CloseAllDialogs() { return dialogs->CloseAllDialogs(); }
  void ClearAllDialogEntries() { dialogs->ClearAll(); }

  void RefreshScreenConfig();
  void ToggleSafeRegionDisplay();  // for developers

  void OnCreated() override;
  void OnStarted() override { RefreshScreenConfig(); }
  void OnUpdate() override;

 protected:
  virtual void CreateLayers();
  Ref<RectTransform> CreateLayer(const std::string& name, int sortOrder, bool constrainedInSafeRegion);

  std::vector<Ref<UIScreen>> screens;  // screens and dialogs in the order in which they were added

 private:
  void BeginTransitionLock(UIScreen* screen);
  void EndTransitionLock(UIScreen* screen);
  void RemoveScreen(UIScreen* screen);
  QVUIScreenConfig BuildScreenConfig();
  void ApplyScreenConfig(const QVUIScreenConfig& config);
  void Constrain(SceneObject& object);

  std::unordered_multimap<const UIScreen*, InteractionLock> transitionLocks;

  Inject<EventBus> eventBus;
  Ref<RectTransform> layerParent;
  Ref<SceneObject> safeRegionObj;  // shows developers the safe region
  Ref<lumaro::Canvas> canvas;
  Ref<CanvasScaler> canvasScaler;
  Vec2 canvasReferenceResolution;  // as in the template
  Ref<RectTransform> bottomLayer, hudLayer, dialogLayer, topLayer, transitionLayer, debugLayer;
  std::vector<Ref<QVUISafeRegionConstrain>> safeRegionConstrains;
  Ref<UIDialogs> dialogs = New<UIDialogs>();
  QVUIScreenConfig currentScreenConfig;
  ScreenOrientation lastOrientation = ScreenOrientation::Unknown;
  Rect lastSafeArea;
  int framesWaitedAfterChange = 0;

 public:
  using Authored = Fields<Component, &UICanvas::layerParent, &UICanvas::safeRegionObj>;
};

}  // namespace lumaro
