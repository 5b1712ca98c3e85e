#pragma once
#include "core/injection/DiContainer.h"

namespace lumaro::logic {

// Many systems run code at the start of a session and at the end of a song. Tables list these steps in their order:
//   static constexpr Step<const SongCompletedData&> kSongEndSteps[] = {
//       Run<&UserVideoAds::Cmd_SongEnded>,
//   };
// Each line names a function of a system of the rules. It may take the table's arguments or none.
template <class... About> using Step = void (*)(DiContainer& rules, About... about);

template <class> struct OwnerOfOperation;
template <class R, class Owner, class... P> struct OwnerOfOperation<R (Owner::*)(P...)> {
  using Type = Owner;
};
template <class R, class Owner, class... P> struct OwnerOfOperation<R (Owner::*)(P...) const> {
  using Type = Owner;
};

template <auto Operation, class... About>
void Run(DiContainer& rules, About... about) {
  using Owner = typename OwnerOfOperation<decltype(Operation)>::Type;
  Owner* system = rules.Resolve<Owner>();
  if (!system)
    throw InvalidOperationError(Concat("A step belongs to a system that is not bound: ", FullName(KeyOf<Owner>())));
  if constexpr (std::is_invocable_v<decltype(Operation), Owner&, About...>) std::invoke(Operation, *system, about...);
  else std::invoke(Operation, *system);
}

}  // namespace lumaro::logic
