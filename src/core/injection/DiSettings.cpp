#include "core/injection/DiSettings.h"

namespace core {

Ref<DiSettings> DiSettings::Default() {
  static Static<Ref<DiSettings>> shared;
  if (!*shared) *shared = New<DiSettings>();
  return *shared;
}

bool DiSettings::OnPreInject(DiContainer& container, Object& target) const {
  return std::ranges::any_of(preInjectHooks, [&](auto& hook) { return hook(container, target); });
}

void MultipleInjectValidator::RegisterTo(DiSettings& settings) { settings.AddPreInjectHook(&Check); }

bool MultipleInjectValidator::Check(DiContainer& container, Object& target) {
  if (As<IMultipleInjectable>(&target)) return false;
  Type type = target.GetLife().Type();
  if (!type) return false;
  const char* begin = static_cast<const char*>(dynamic_cast<void*>(&target));
  for (const InjectSlot& slot : type->injectSlots) {
    if (reinterpret_cast<const InjectBase*>(begin + slot.offset)->Exists())
      throw InjectFailureException(Concat(
          "Detected injecting into an object that has been already injected, target: ", FullName(type->key), " using ",
          container.Name));
    if (!slot.optional) return false;  // not injected yet
  }
  return false;
}

}  // namespace core
