#pragma once
#include "core/injection/DiContainer.h"
#include "data/TypeInfo.h"
#include "logic/platform/ErrorCodes.h"

namespace lumaro::logic {

// The systems of one kind, such as the parts of the shop, in the order in which they were bound.
template <class T>
class SystemsInstaller final : public Object {
 public:
  template <class TSystem> void BindAsSystem(DiContainer* bindings) {  // pass no container if it is bound already
    if (bindings) bindings->Bind<TSystem>();
    resolvers.push_back([](DiContainer& container) -> T* { return container.Resolve<TSystem>(); });
    systems.reset();
  }
  const std::vector<T*>& GetSystems(DiContainer& container) {
    if (!systems) {
      systems.emplace();
      for (auto resolve : resolvers) systems->push_back(resolve(container));
    }
    return *systems;
  }

 private:
  std::vector<T* (*)(DiContainer&)> resolvers;
  std::optional<std::vector<T*>> systems;
};

// Finds the system for each kind of record. A system may handle several kinds.
template <class TBaseMapping, class TBaseSystem>
class MappedSystemsInstaller final : public Object {
 public:
  template <class TMapping, class TSystem> void BindSystem(DiContainer* bindings) {
    if (bindings) bindings->Bind<TSystem>();
    bool isKnown = std::find(systemTypes.begin(), systemTypes.end(), KeyOf<TSystem>()) != systemTypes.end();
    if (isKnown)
      Logger::ErrorCh("Debug", ErrorCodes::TryingToRegisterSubSystemTwice,
                      "Trying to register a subSystem twice, type:", FullName(KeyOf<TSystem>()));
    else systemTypes.push_back(KeyOf<TSystem>());
    if (!resolvers.contains(&TMapping::info))  // the first system for a kind is kept
      resolvers[&TMapping::info] = [](DiContainer& container) -> TBaseSystem* { return container.Resolve<TSystem>(); };
  }
  TBaseSystem* GetSystem(const TBaseMapping& record, DiContainer& container) const {  // null for an unknown kind
    auto found = resolvers.find(&record.Type());
    return found == resolvers.end() ? nullptr : found->second(container);
  }
  std::vector<TBaseSystem*> GetSystems(DiContainer& container) const {
    std::vector<TBaseSystem*> systems;
    for (auto& [kind, resolve] : resolvers)
      if (TBaseSystem* system = resolve(container); std::find(systems.begin(), systems.end(), system) == systems.end())
        systems.push_back(system);
    return systems;
  }

 private:
  std::vector<TypeKey> systemTypes;
  OrderedMap<const TypeInfo*, TBaseSystem* (*)(DiContainer&)> resolvers;
};

}  // namespace lumaro::logic
