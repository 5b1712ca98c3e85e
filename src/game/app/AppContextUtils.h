#pragma once

namespace lumaro {

// Gives tools access to the services of the app.
class AppContextUtils final : public Object {
 public:
  template <class T> T* Resolve() { return container->Resolve<T>(); }  // null when the app context does not bind T
  void RestartApp();
  // Deletes all preferences, returns to the shipped configuration and restarts the game. This also deletes the
  // account's token, so only developer builds call it.
  void WipeProfile();

 private:
  Inject<DiContainer> container;
};

}  // namespace lumaro
