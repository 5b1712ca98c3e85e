#pragma once

namespace lumaro {

// Access to the app context for tools that drive the game.
class AppContextUtils final : public Object {
 public:
  template <class T> T* Resolve() { return container->Resolve<T>(); }  // none: the app context does not bind T
  void RestartApp();
  // Deletes all preferences, returns to the shipped configuration and restarts. The account's token is one of the
  // preferences, so only a developer build does this.
  void WipeProfile();

 private:
  Inject<DiContainer> container;
};

}  // namespace lumaro
