#pragma once
#include "core/injection/DiContainer.h"
#include "game/ui/screens/EngineFactory.h"

// Functions that bind a class to a copy of its template. The container's EngineFactory creates the copy. The game
// defines its screens in ContextScreens.
namespace lumaro::DiUtils {

// The copy is placed below the context's object.
template <class T>
DiBindingChain<T> InstantiateAndBind(DiContainer& container, Ref<T> prefab) {
  return container.Bind<T>().FromMethod(
      {&container, [prefab](DiContainer& resolving) {
         return Ref<T>(resolving.Resolve<EngineFactory>()->InstantiateFromPrefab(prefab));
       }});
}

// The copy lies on a layer of the canvas. It may be anything, such as a counter, and is not set up as a screen.
template <class T>
void InstantiateAndBindUI(DiContainer& container, Ref<T> prefab, ScreenLayer layer) {
  container.Bind<T>().FromMethod({&container, [prefab, layer](DiContainer& resolving) {
                                    Ref<EngineFactory> factory = resolving.Resolve<EngineFactory>();
                                    return Ref<T>(factory->InstantiateFromPrefab(prefab, factory->GetLayer(layer)));
                                  }});
}

template <class T>
void InstantiateAndBindUIHud(DiContainer& container, Ref<T> prefab) {
  InstantiateAndBindUI(container, prefab, ScreenLayer::HUD);
}

template <class T>
void InstantiateAndBindUIBottom(DiContainer& container, Ref<T> prefab) {
  InstantiateAndBindUI(container, prefab, ScreenLayer::Bottom);
}

template <class T>
void InstantiateAndBindUIScreen(DiContainer& container, Ref<T> prefab, ScreenLayer layer) {
  container.Bind<T>().FromMethod({&container, [prefab, layer](DiContainer& resolving) {
                                    Ref<EngineFactory> factory = resolving.Resolve<EngineFactory>();
                                    return Ref<T>(factory->InstantiateUIScreen(prefab, factory->GetLayer(layer)));
                                  }});
}

template <class T>
void InstantiateAndBindUIHudScreen(DiContainer& container, Ref<T> prefab) {
  InstantiateAndBindUIScreen(container, prefab, ScreenLayer::HUD);
}

template <class T>
void InstantiateAndBindUITopScreen(DiContainer& container, Ref<T> prefab) {
  InstantiateAndBindUIScreen(container, prefab, ScreenLayer::Top);
}

template <class T>
void InstantiateAndBindTransitionUIScreen(DiContainer& container, Ref<T> prefab) {
  container.Bind<T>().FromMethod(
      {&container, [prefab](DiContainer& resolving) {
         return Ref<T>(resolving.Resolve<EngineFactory>()->InstantiateUITransitionScreen(prefab));
       }});
}

}  // namespace lumaro::DiUtils
