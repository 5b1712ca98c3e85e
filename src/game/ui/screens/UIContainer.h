#pragma once
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

// Stores the definitions of all screens in the existing contexts, and the screens that are loaded. It does not load
// screens.
//   if (auto* shop = screenManager->Container().GetScreen<ShopScreen>()) ...
class UIContainer {
 public:
  // Returns false and changes nothing if the class already has a definition.
  bool AddScreenConfig(const ScreenDefinition& definition);
  void RemoveScreen(const ComponentType& type) { entries.erase(type.key); }
  const ScreenDefinition* GetScreenDef(const ComponentType& type) const;

  template <class T> T* GetScreen() const { return As<T>(GetScreen(ComponentTypeOf<T>())); }  // null until it is loaded
  UIScreen* GetScreen(const ComponentType& type) const;
  void SetScreen(const ComponentType& type, UIScreen* screen);  // ignores screens with NeverPersist
  void SortScreens(ScreenLayer layer);

 private:
  struct UIContainerScreen {
    ScreenDefinition Definition;
    Ref<UIScreen> Screen;
  };
  OrderedMap<TypeKey, UIContainerScreen> entries;
};

}  // namespace lumaro
