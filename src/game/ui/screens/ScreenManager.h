#pragma once
#include "game/ui/screens/UIContainer.h"

namespace lumaro {

class UIBlurrer;

// Opens every screen and dialog of the game by its class:
//   auto* shop = co_await screens->GetScreen<ShopScreen>();
// A screen is loaded once, however many ask for it; input is locked meanwhile.
class ScreenManager final : public Object {
 public:
  // At once when the screen is there; with none when it cannot be had.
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
  const UIContainer& Container() const { return container; }  // those that are loaded already
  Task<> EnsureAllScreensLoaded();
  bool HasScreensCurrentlyLoading() const { return !screensCurrentlyLoading.empty(); }

  void AddScreen(const ScreenDefinition& definition);  // the first definition of a class stays
  void RemoveScreenConfig(const ComponentType& screenType);
  void DestroyScreen(const ComponentType& screenType);  // whoever waits for it still gets it, for a moment
  void InitialiseScreens(const std::vector<ScreenDefinition>& definitions);
  Task<> CloseAndDisableScreens(std::vector<ScreenDefinition> definitions);

 private:
  struct ScreenToLoad {
    Signal<UIScreen*> OnLoaded;
    bool discard = false;  // nobody wants it any more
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
