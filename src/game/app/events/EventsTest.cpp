#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/events/EventBusAutoDetach.h"
#include "game/app/events/EventBusCommand.h"
#include "game/app/pooling/GameObjectPool.h"
#include "game/componentlibrary/app/AutoChainDetach.h"

namespace lumaro {

namespace {

struct Paid {
  int coins = 0;
};
struct Refunded {
  int coins = 0;
};

class Hud final : public Component {
 public:
  void OnCoins(int coins) { sum += coins; }
  void OnPaid(const Paid& paid) { sum += paid.coins; }
  int sum = 0;
};

class Ledger final : public EventBusCommand<Paid, Refunded> {
 public:
  void Execute(const Paid& paid) override { sum += paid.coins; }
  void Execute(const Refunded& refunded) override { sum -= refunded.coins; }
  int sum = 0;
};

}  // namespace

TEST(AutoSignalDetach, EndsWhatAnObjectSubscribedWhenItSleepsOrGoes) {
  Signal<int> coins;
  SceneObject* original = SceneObject::Create("hud");
  original->AddComponent<AutoSignalDetach>();
  auto pool = New<GameObjectPool>();
  Hud& hud = *pool->TryGet(Ref<SceneObject>(original))->AddComponent<Hud>();
  for (int twice = 0; twice < 2; ++twice) AutoSignalDetach::Add(coins, {&hud, &Hud::OnCoins}, hud);
  coins.Add(&hud, &Hud::OnCoins);  // added without AutoDetach, so this listener must remain
  coins.Dispatch(1);
  EXPECT_EQ(hud.sum, 3);
  AutoSignalDetach::Get(hud).Remove(coins, {&hud, &Hud::OnCoins});
  coins.Dispatch(10);
  EXPECT_EQ(hud.sum, 13);

  Chain<int> spending;
  AutoChainDetach::Add(
      spending,
      {&hud,
       [&](int spent) {
         hud.sum -= spent;
         return true;
       }},
      hud);
  AutoSignalDetach::Add(coins, {&hud, &Hud::OnCoins}, hud);
  GameObjectPool::Release(hud.Owner().get());
  coins.Dispatch(100);
  spending.Dispatch(100);
  EXPECT_EQ(hud.sum, 113) << "asleep";

  AutoSignalDetach::Add(coins, {&hud, &Hud::OnCoins}, hud);
  DestroyImmediate(hud.Owner());
  EXPECT_EQ(coins.GetInvocationList().size(), 1u);
}

TEST(EventBusAutoDetach, EndsSubscriptionsWithTheirObject) {
  auto bus = New<EventBus>();
  SceneObject* screen = SceneObject::Create("screen");
  Hud* hud = SceneObject::Create("hud")->AddComponent<Hud>();
  AddListener<Paid>(*bus, {hud, &Hud::OnPaid}, screen);
  AddListener<Paid>(*bus, {hud, &Hud::OnPaid}, nullptr);
  TryFire(bus.get(), Paid{1});
  TryFire(nullptr, Paid{1});
  EXPECT_EQ(hud->sum, 2);
  DestroyImmediate(screen);
  bus->Fire(Paid{10});
  EXPECT_EQ(hud->sum, 12);
}

TEST(EventBusCommand, ListensWhileItsContextLives) {
  auto bus = New<EventBus>();
  auto session = std::make_unique<DiContainer>();
  session->Bind<EventBus>().FromInstance(bus);
  session->Bind<Ledger>();
  session->Initialize();
  Ledger* ledger = session->Resolve<Ledger>();
  bus->Fire(Paid{5});
  bus->Fire(Refunded{2});
  EXPECT_EQ(ledger->sum, 3);
  session = nullptr;
  bus->Fire(Paid{10});
  EXPECT_EQ(ledger->sum, 3) << "its memory stays until the end of the frame";
  std::vector<TypeKey> types;
  bus->GetTypesListenedTo(types);
  EXPECT_TRUE(types.empty());
}

}  // namespace lumaro
