#pragma once
#include "game/ui/screens/UIContainer.h"

namespace lumaro {

class UIBlurrer;

// Creates and returns the game's screens and dialogs by their class:
//   auto* shop = co_await screens->GetScreen<ShopScreen>();
// Several requests for the same screen load it only once. Input is locked meanwhile.
class ScreenManager final : public Object {
 public:
  // Calls onLoaded at once if the screen exists. Passes null if it cannot be created.
  template <class T> void RequestScreen(Callback<T*> onLoaded, bool lockInput = true) {
    Request(ComponentTypeOf<T>(),
            {this,
             [onLoaded](UIScreen* screen) {
               if (onLoaded) onLoaded(As<T>(screen));
             }},
            lockInput);
  }
  template <class T> Task<Ref<T>> GetScreen() {
    Completion<Ref<T>> loaded;
    RequestScreen<T>({this, [loaded](T* screen) mutable { loaded.Set(screen); }});
    co_return co_await loaded;
  }
  template <class T> void RequestDialog() {
    RequestScreen<T>({this, [](T* dialog) {
                        if (dialog) dialog->Enter();
                      }});
  }
  const UIContainer& Container() const { return container; }  // the screens that are already loaded
  Task<> EnsureAllScreensLoaded();
  bool HasScreensCurrentlyLoading() const { return !screensCurrentlyLoading.empty(); }

  void AddScreen(const ScreenDefinition& definition);  // keeps the first definition of a class
  void RemoveScreenConfig(const ComponentType& screenType);
  // Waiting requests still get the screen, which is then destroyed.
  void DestroyScreen(const ComponentType& screenType);
  void InitialiseScreens(const std::vector<ScreenDefinition>& definitions);
  Task<> CloseAndDisableScreens(std::vector<ScreenDefinition> definitions);

 private:
  struct ScreenToLoad {
    Signal<UIScreen*> OnLoaded;
    bool discard = false;  // the screen was removed while it was loading
  };
  using Load = std::shared_ptr<ScreenToLoad>;

  void Request(const ComponentType& type, Callback<UIScreen*> onLoaded, bool lockInput);
  void LoadScreen(const ScreenDefinition& definition, const Load& load);
  void HandleScreenLoaded(const ScreenDefinition& definition, const Load& load, UIScreen* screen);

  Inject<EventBus> eventBus;
  Inject<UIBlurrer> blurrer{optional};
  UIContainer container;
  OrderedMap<TypeKey, Load> screensCurrentlyLoading;
};

}  // namespace lumaro
