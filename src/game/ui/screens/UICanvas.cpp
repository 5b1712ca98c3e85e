#include "game/ui/screens/UICanvas.h"

#include <cmath>

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasScaler.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/layout/SafeRegions.h"

namespace lumaro {

void UICanvas::OnCreated() {
  canvas = GetComponent<lumaro::Canvas>();
  canvasScaler = GetComponent<CanvasScaler>();
  if (canvasScaler) canvasReferenceResolution = canvasScaler->referenceResolution;
  if (!layerParent) layerParent = SceneObject::Create("Layers")->AddComponent<RectTransform>();
  if (!safeRegionObj)
    safeRegionObj = SceneObject::Create("SafeRegion", Placement())->AddComponent<RectTransform>()->Owner();
  layerParent->SetParent(Placement(), /*keepWorldPlacement=*/false);
  QVUIExtensions::StretchToParent(*layerParent);
  Constrain(*safeRegionObj);
  CreateLayers();
}

void UICanvas::Constrain(SceneObject& object) {
  safeRegionConstrains.push_back(object.AddComponent<QVUISafeRegionConstrain>());
}

Ref<RectTransform> UICanvas::CreateLayer(const std::string& name, int sortOrder, bool constrainedInSafeRegion) {
  SceneObject* object = SceneObject::Create(name, layerParent);
  auto* layer = object->AddComponent<RectTransform>();
  QVUIExtensions::StretchToParent(*layer);
  layer->SetPivot({0, 0});
  object->AddComponent<CanvasGroup>();
  if (sortOrder) object->AddComponent<QVUIOrdering>()->SetUISortOrder(sortOrder);
  if (constrainedInSafeRegion) Constrain(*object);
  return layer;
}

void UICanvas::CreateLayers() {
  bottomLayer = CreateLayer("Bottom", SortOrder_BottomLayer, /*constrainedInSafeRegion=*/true);
  hudLayer = CreateLayer("Huds", SortOrder_HudLayer, /*constrainedInSafeRegion=*/true);
  dialogLayer = CreateLayer("Dialogs", SortOrder_DialogLayer, /*constrainedInSafeRegion=*/true);
  topLayer = CreateLayer("Top", SortOrder_TopLayer, /*constrainedInSafeRegion=*/true);
  transitionLayer = CreateLayer("Transition", SortOrder_TransitionLayer, /*constrainedInSafeRegion=*/false);
  debugLayer = CreateLayer("Debug", SortOrder_DebugLayer, /*constrainedInSafeRegion=*/false);
  QVUIOrdering::ApplyOrdering(*layerParent);
}

const Ref<RectTransform>& UICanvas::Layer(ScreenLayer layer) const {
  switch (layer) {
    case ScreenLayer::Dialog: return dialogLayer;
    case ScreenLayer::Top: return topLayer;
    case ScreenLayer::HUD: return hudLayer;
    case ScreenLayer::Bottom: return bottomLayer;
    case ScreenLayer::Debug: return debugLayer;
  }
  return topLayer;
}

void UICanvas::AddScreen(UIScreen* screen) {
  if (!screen) return;
  screens.push_back(screen);
  screen->OnScreenTransitionBegin.Add(this, &UICanvas::BeginTransitionLock);
  screen->OnScreenTransitionEnd.Add(this, &UICanvas::EndTransitionLock);
  screen->OnScreenDestroy.Add(this, &UICanvas::RemoveScreen);
}

void UICanvas::BeginTransitionLock(UIScreen* screen) {
  if (!screen->ShouldLockInteractionDuringTransition()) return;
  // When a screen starts to close in the callback that ends its opening transition, it has two locks for a moment.
  InteractionLock lock(*eventBus, screen->Name());
  transitionLocks.emplace(screen, std::move(lock));
}

void UICanvas::EndTransitionLock(UIScreen* screen) {
  if (auto held = transitionLocks.extract(screen)) held.mapped().End();
}

void UICanvas::RemoveScreen(UIScreen* screen) {
  while (transitionLocks.contains(screen)) EndTransitionLock(screen);
  std::erase(screens, Ref<UIScreen>(screen));
}

void UICanvas::AddDialog(UIDialog* dialog) {
  if (!dialog) return;
  AddScreen(dialog);
  dialog->OnDialogEnter.Add({this, [this](UIDialog* entering) {
                               entering->Placement()->SetAsLastSibling();
                               dialogs->AddDialog(*entering);
                             }});
}

bool UICanvas::HasActiveDialogLayerChildren() const {
  return std::ranges::any_of(
      dialogLayer->Children(), [](const Transform* child) { return child->Owner()->ActiveSelf(); });
}

bool UICanvas::IsCovered() const {
  return ShowingDialogs() || std::ranges::any_of(screens, [this](const Ref<UIScreen>& screen) {
           return screen && screen->IsOpen() && screen->Placement()->Parent() == dialogLayer.get();
         });
}

Task<> UICanvas::CloseAllHudAndDialog() {
  for (const Ref<UIScreen>& screen : std::vector(screens)) {
    const Transform* layer = screen ? screen->Placement()->Parent() : nullptr;
    if (layer && (layer == topLayer.get() || layer == bottomLayer.get() || layer == hudLayer.get() ||
                  layer == dialogLayer.get()))
      co_await CloseAndWait(screen);
  }
}

QVUIScreenConfig UICanvas::BuildScreenConfig() {
  if (canvasScaler) {
    SafeRegions::Insets taken = SafeRegions::ViewportSafeRegionInsets();
    Vec2 size = canvasReferenceResolution;
    canvasScaler->referenceResolution = {
        size.x + std::nearbyint(size.x * (taken.left + taken.right)),
        size.y + std::nearbyint(size.y * (taken.bottom + taken.top))};
  }
  SafeRegions::Insets insets = SafeRegions::GetCanvasSafeRegionInsets(*canvas);
  QVUIScreenConfig config;
  config.Offset = {static_cast<int>(insets.left), static_cast<int>(insets.right), static_cast<int>(insets.top),
                   static_cast<int>(insets.bottom)};
  config.ScreenOrientations = {
      ScreenOrientation::LandscapeLeft, ScreenOrientation::LandscapeLeft, ScreenOrientation::LandscapeRight,
      Screen::Orientation()};
  // On a phone the design is scaled to fit the screen. In a wide window the height decides, and there is free space at
  // the sides.
  const bool isWide = static_cast<float>(Screen::Width()) * canvasReferenceResolution.y >
                      static_cast<float>(Screen::Height()) * canvasReferenceResolution.x;
  config.SetScalerMatchWidthOrHeight(isWide ? 1 : 0.5f);
  return config;
}

void UICanvas::ApplyScreenConfig(const QVUIScreenConfig& config) {
  safeRegionObj->SetActive(true);
  for (const Ref<QVUISafeRegionConstrain>& constrain : safeRegionConstrains)
    if (constrain) constrain->ApplyOffset(config.Offset);
  if (canvasScaler) canvasScaler->match = config.ScalerMatchWidthOrHeight();
  currentScreenConfig = config;
  for (auto* component : Owner()->GetComponentsInChildren<IUIScreenConfigComponent>())
    component->ApplyScreenConfig(config);
}

void UICanvas::RefreshScreenConfig() { ApplyScreenConfig(BuildScreenConfig()); }

// When a device is turned, it reports several sizes one after another. So this waits for the frame after the last
// change.
void UICanvas::OnUpdate() {
  const bool hasChanged = lastOrientation != Screen::Orientation() || lastSafeArea != Screen::SafeArea();
  if (!hasChanged && framesWaitedAfterChange == 0) return;
  lastOrientation = Screen::Orientation();
  lastSafeArea = Screen::SafeArea();
  if (++framesWaitedAfterChange < 2) return;
  framesWaitedAfterChange = 0;
  RefreshScreenConfig();
}

void UICanvas::ToggleSafeRegionDisplay() {
  for (Transform* marker : safeRegionObj->Transform()->Children())
    marker->Owner()->SetActive(!marker->Owner()->ActiveSelf());
}

}  // namespace lumaro
