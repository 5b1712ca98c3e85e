#pragma once
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

// Every screen that the living contexts define, by its class, and those of them that are loaded. It loads nothing
// itself:
//   if (auto* shop = screenManager->Container().GetScreen<ShopScreen>()) ...
class UIContainer {
 public:
  bool AddScreenConfig(const ScreenDefinition& definition);  // false: the class has one, and that stays
  void RemoveScreen(const ComponentType& type) { entries.erase(type.key); }
  const ScreenDefinition* GetScreenDef(const ComponentType& type) const;

  template <class T> T* GetScreen() const { return As<T>(GetScreen(ComponentTypeOf<T>())); }  // none until it is loaded
  UIScreen* GetScreen(const ComponentType& type) const;
  void SetScreen(const ComponentType& type, UIScreen* screen);  // one that never persists is not kept
  void SortScreens(ScreenLayer layer);

 private:
  struct UIContainerScreen {
    ScreenDefinition Definition;
    Ref<UIScreen> Screen;
  };
  OrderedMap<TypeKey, UIContainerScreen> entries;
};

}  // namespace lumaro
