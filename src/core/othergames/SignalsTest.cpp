#include <gtest/gtest.h>

#include <thread>

#include "core/othergames/ChainCommand.h"
#include "core/othergames/MainThreadDispatcher.h"
#include "core/othergames/SignalValidator.h"
#include "core/othergames/SubscriptionTokenRegistrar.h"
#include "core/testing/Frames.h"

namespace core {
namespace {

class Listener : public Object {
 public:
  void OnCount(int count) { sum += count; }
  int sum = 0;
};

TEST(SubscriptionTokenRegistrar, EndsAllSubscriptionsAtOnce) {
  Signal<int> first, second;
  auto listener = New<Listener>();
  SubscriptionTokenRegistrar subscriptions;
  for (Signal<int>* each : {&first, &second})
    subscriptions.Register(each->AddWithToken(listener.get(), &Listener::OnCount));
  first.Dispatch(1);
  second.Dispatch(2);
  subscriptions.Unregister();
  first.Dispatch(4);
  second.Dispatch(8);
  EXPECT_EQ(listener->sum, 3);
}

TEST(SignalValidator, NamesTheForgottenListener) {
  SignalValidator::EnableLeakValidationLogging();
  Signal<int> signal;
  Listener* component = Construct<Listener>();
  component->GetLife().SetLifetime(Lifetime::Owner);
  const std::string line = Concat(__LINE__ + 1);
  signal.Add(component, &Listener::OnCount);
  component->GetLife().End();
  const auto another = New<Listener>();
  signal.Add(another.get(), &Listener::OnCount);
  testing::internal::CaptureStderr();
  signal.Dispatch(1);
  const std::string printed = testing::internal::GetCapturedStderr();
  EXPECT_NE(printed.find("for callback 'SignalsTest.cpp:" + line + "' by '"), std::string::npos) << printed;
  EXPECT_NE(printed.find("Listener'"), std::string::npos) << printed;
}

std::string executed;

class Refund : public ChainCommand<int> {
 public:
  bool Execute(int coins) override {
    executed += Concat(coins, ".", ++runs, " ");
    return coins > 1;
  }

 private:
  int runs = 0;
};
class RefundAfresh final : public Refund, public IChainLifespanCommand {};

TEST(ChainCommand, IsAskedFirst) {
  executed.clear();
  DiContainer container;
  BindChainCommand<Chain<int>, Refund>(container);
  DiContainer other(&container);
  BindChainCommand<Chain<int>, RefundAfresh>(other);
  for (DiContainer* each : {&container, &other}) {
    each->Resolve<Chain<int>>()->Add([](int) {
      executed += "next ";
      return true;
    });
    for (int coins : {1, 2}) each->Resolve<Chain<int>>()->Dispatch(coins);
  }
  EXPECT_EQ(executed, "1.1 next 2.2 1.1 next 2.1 ");
}

TEST(MainThreadDispatcher, RunsAnActionOfAnotherThreadInTheNextFrame) {
  Frames frames;
  auto runner = New<TaskRunner>();
  auto dispatcher = New<MainThreadDispatcher>(runner.get());
  std::thread::id invokedOn;
  std::thread([&] { dispatcher->Invoke([&] { invokedOn = std::this_thread::get_id(); }); }).join();
  EXPECT_EQ(invokedOn, std::thread::id());
  frames.Run();
  EXPECT_EQ(invokedOn, std::this_thread::get_id());
  runner->StopAllCoroutines();
}

}  // namespace
}  // namespace core
