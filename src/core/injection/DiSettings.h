#pragma once
#include "core/injection/DiContainer.h"

namespace core {

// How containers inject. A container has its parent's settings unless it was given its own.
class DiSettings final : public Object {
 public:
  using DiContainerPreInjectHook = Func<bool, DiContainer&, Object&>;  // true: the object is left alone

  static Ref<DiSettings> Default();

  bool ThrowOnResolveFailure = true;  // false: what nobody has bound leaves its member missing
  void AddPreInjectHook(const DiContainerPreInjectHook& hook) { preInjectHooks.push_back(hook); }
  bool OnPreInject(DiContainer& container, Object& target) const;

 private:
  std::vector<DiContainerPreInjectHook> preInjectHooks;
};

// An object that several containers inject in turn, such as the installer of every session.
class IMultipleInjectable {
 public:
  virtual ~IMultipleInjectable() = default;
};

// An object that takes its services itself. Nothing else is done for it, so it is not told of the context's end either.
class ISelfInjectable {
 public:
  virtual ~ISelfInjectable() = default;
  virtual void SelfInjectUsing(DiContainer& container) = 0;
};

// Finds objects that are injected a second time by mistake, while developing.
class MultipleInjectValidator {
 public:
  static void RegisterTo(DiSettings& settings);

 private:
  static bool Check(DiContainer& container, Object& target);
};

}  // namespace core
