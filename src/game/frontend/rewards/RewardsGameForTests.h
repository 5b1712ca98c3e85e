#pragma once
#include "engine/assets/Resources.h"
#include "engine/ui/EventSystem.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/robot/GameForTests.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/boxes.h"
#include "model/config/rewards.h"

namespace lumaro {

// Starts the complete game. The tests can give the player any reward.
class RewardsTest : public GameTest {
 protected:
  using Reward = Ptr<config::BaseRewardTemplate>;

  config::GameConfig& Content() { return Ask<config::GameConfig>(); }
  template <class TTable> static auto* Row(TTable& table, std::string_view label) {
    for (auto& row : table)
      if (row.idLabel == label) return &row;
    throw Error(Concat("There is no row '", label, "'"));
  }
  Object& Owner() { return Ask<GenericRewardProcess>(); }  // the owner of the tests' callbacks
  template <class T> Ptr<T> Make() { return New<T>(Content().Root()); }

  Reward Money(std::string_view currency, int amount) {
    auto reward = Make<config::CurrencyRewardTemplate>();
    reward->set_Currency(Row(Content().Currencies, currency));
    reward->Amount = amount;
    return reward;
  }
  Reward Box(std::string_view label) {
    auto reward = Make<config::GachaBoxRewardTemplate>();
    reward->set_GachaBox(Row(Content().GachaBoxTemplates, label));
    return reward;
  }
  Reward Cards(std::string_view label, int amount) {
    auto reward = Make<config::CardRewardTemplate>();
    reward->set_card(Row(Content().Cards, label));
    reward->amount = amount;
    return reward;
  }
  Reward Song(std::string_view label) {
    auto reward = Make<config::BeatmapRewardTemplate>();
    reward->set_Beatmap(Beatmap(label));
    return reward;
  }

  void LetCardsFillACase(int cards) {
    for (config::CaseTemplate& each : Content().CardBoxes) each.countRequiredToOpenCase = {cards};
    Ask<vantor::model::MyProfileTO>().cases->countRequiredToOpenCase.Clear();
    Ask<logic::UserCases>().OnSessionStarted();
  }

  Ref<logic::Transaction> Give(
      const std::vector<Reward>& rewards, logic::RewardSource source = logic::RewardSource::ShopItemList,
      const Ref<logic::TransactionStep>& box = {}) {
    auto& system = Ask<logic::IRewardSystem>();
    const Ref<logic::Transaction> transaction = system.CreateTransaction(source);
    if (box) transaction->AddStep(box);
    for (const Reward& reward : rewards) system.AddRewardFromTemplate(reward.get(), transaction.get(), box.get());
    transaction->Complete();
    return transaction;
  }
  Ref<logic::Transaction> GiveInBundle(const std::vector<Reward>& rewards) {
    return Give(
        rewards, logic::RewardSource::ShopItemList, New<logic::GenericBoxTransactionStep>(Content().Root(), nullptr));
  }
  void Present(GenericRewardProcessSetup setup, float thenWait = 1) {
    presenting =
        Ask<ICoroutineRunner>().StartCoroutine(Ask<GenericRewardProcess>().ShowRewardsProcess(std::move(setup)));
    Wait(thenWait);
  }
  SceneObject& Build(std::string_view resource) {  // adds the template in front of the menus
    EngineFactory& factory = Ask<EngineFactory>();
    return *factory.InstantiateFromPrefab(Resources::Load<SceneObject>(resource), factory.GetLayer(ScreenLayer::Top));
  }
  // Waits until the button can be tapped, and taps it.
  void TapWhenItComes(std::string_view pathEnd, float thenWait = 1) {
    Until([&] { return CanTap(pathEnd); });
    Tap(pathEnd, thenWait);
  }
  // Also requires that input is not locked.
  bool Takes(std::string_view pathEnd) { return CanTap(pathEnd) && EventSystem::Current()->ActiveAndEnabled(); }
  std::string Unseen() {  // the types of all unseen transaction steps
    std::string kinds;
    for (const logic::TransactionStep* step : Ask<logic::UserTransactions>().GetUnseenSteps<logic::TransactionStep>())
      kinds += Concat(kinds.empty() ? "" : ", ", ShortName(step->GetLife().Type()->key));
    return kinds;
  }
  void TakeWhatIsShown() {  // until the home screen is free
    const auto isTaken = [this] {
      for (const char* button : {"Buttons/A", "Buttons/Claim", "Buttons/Continue", "Buttons/Close", "Options/Option",
                                 "Cases/Case", "Page/Continue", "Top/Back"})
        if (CanTap(button)) Tap(button);
      return Unseen().empty() && Takes("Page/Play");
    };
    EXPECT_TRUE(Until(isTaken)) << Unseen();
  }
  int Gems() { return Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(); }
  int SongsOwned() { return static_cast<int>(Ask<logic::UserBeatmaps>().Songs().size()); }

  TaskHandle presenting;
};

}  // namespace lumaro
