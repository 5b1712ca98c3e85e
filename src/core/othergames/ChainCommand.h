#pragma once
#include "core/callbacks/Chain.h"
#include "core/injection/SignalCommand.h"

namespace core {

// A command that a chain calls before all other handlers. Its services are Inject members.
//   class Refund_Command final : public ChainCommand<Purchase> { bool Execute(const Purchase& purchase) override; };
//   BindChainCommand<Chain<Purchase>, Refund_Command>(container);
template <class... A>
class ChainCommand : public Object {
 public:
  virtual bool Execute(Passed<A>... arguments) = 0;  // return true to stop the chain
};

// If a command class derives from this, a new object is created for each dispatch. Otherwise, one object is created at
// the first dispatch and used again.
class IChainLifespanCommand {
 public:
  virtual ~IChainLifespanCommand() = default;
};

namespace detail {

template <class Command, class... A>
class ChainCommandBinding final : public Object {
 public:
  explicit ChainCommandBinding(DiContainer& container) : maker(container) {}
  bool OnDispatch(Passed<A>... arguments) { return maker.Execute(arguments...); }

 private:
  CommandMaker<Command, IChainLifespanCommand> maker;
};

template <class Command, class... A>
void Subscribe(DiContainer& container, Chain<A...>& chain) {
  auto binding = New<ChainCommandBinding<Command, A...>>(container);
  binding->GetLife().SetContext(container.GetLife());  // the chain may be dispatched after the container's end
  chain.Add({binding, &ChainCommandBinding<Command, A...>::OnDispatch});
}

}  // namespace detail

// Binds a new chain in the container, and adds the command as its first handler.
template <class ChainType, class CommandType>
void BindChainCommand(DiContainer& container) {
  Ref<ChainType> chain = New<ChainType>();
  container.Bind<ChainType>().FromInstance(chain);
  detail::Subscribe<CommandType>(container, *chain);
}

}  // namespace core
