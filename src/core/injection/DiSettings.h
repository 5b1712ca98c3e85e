#pragma once
#include "core/injection/DiContainer.h"

namespace core {

// Settings for how containers inject. A container uses its parent's settings unless it was given its own.
class DiSettings final : public Object {
 public:
  using DiContainerPreInjectHook = Func<bool, DiContainer&, Object&>;  // return true to skip the object

  static Ref<DiSettings> Default();

  bool ThrowOnResolveFailure = true;  // false: a member without a binding stays empty
  void AddPreInjectHook(const DiContainerPreInjectHook& hook) { preInjectHooks.push_back(hook); }
  bool OnPreInject(DiContainer& container, Object& target) const;

 private:
  std::vector<DiContainerPreInjectHook> preInjectHooks;
};

// An object that several containers inject one after the other, such as the installer of every session.
class IMultipleInjectable {
 public:
  virtual ~IMultipleInjectable() = default;
};

// An object that fetches its services itself. The container sets no members and does not tell it of the context's end.
class ISelfInjectable {
 public:
  virtual ~ISelfInjectable() = default;
  virtual void SelfInjectUsing(DiContainer& container) = 0;
};

// Finds objects that are injected a second time by mistake, during development.
class MultipleInjectValidator {
 public:
  static void RegisterTo(DiSettings& settings);

 private:
  static bool Check(DiContainer& container, Object& target);
};

}  // namespace core
