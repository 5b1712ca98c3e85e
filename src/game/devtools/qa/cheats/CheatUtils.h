#pragma once
#include "game/services/cheats/ICheatUtils.h"
#include "logic/Systems.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro {

class AppStateMonitor;
class CommsBootstrap;
class ContextHolder;
class TransactionStepRewarderHelper;
class VantorAppTime;
struct GotoMainMenu_Event;
struct RestartEvent;

namespace logic {
class UserDebugData;
class UserStarMilestones;
}  // namespace logic

// The cheats in a developer's session. Each one executes commands, which the server repeats. Rewards of a cheat are
// marked as seen at once.
class CheatUtils final : public Object, public ICheatUtils {
 public:
  Task<> SkipTutorialCoroutine(bool unlockSongs, int targetStars, int minSongs) override;
  Task<> SkipTutorialThenMainMenuCoroutine(bool unlockSongs, int targetStars, int minSongs) override;
  Task<> NearEndOfCampaignCoroutine(int songsLeftFromEnd) override;
  Task<> FlushAuditsAndRpcs() override;  // stops waiting if the server is silent

  void GiveCurrencyForCampaignBox(int amount) override;
  void UnlockAllSongs(bool exclusions) override;
  void UnlockAllSongsOfGenre(std::int64_t songGenreTemplateId, bool availableOnly) override;
  void UnlockCampaignSet(int amount) override;
  void SkipTime(int minutes) override;
  void CollectJourneyRewards() override;
  void CompleteTransactionAndMarkAsSeen(const Ref<logic::Transaction>& transaction) override;
  void SetCardCaseForceAmount(int amountOfCards) override;
  void ForceGachaBoxes(int gachaBoxId, int amount) override;
  void DeluxeUnlockFeature() override;
  void DeluxeGetGradesForSongs(int numSongsForDeluxeBox) override;
  void DeluxeGetNormalVersionsOfDeluxeSongs(int numNormalSongs) override;
  void SetNextSpinAsGrandPrize() override;

 private:
  using CheatType = vantor::commands::CheatType;
  void Send(CheatType cheat, int value1 = 0, std::int64_t longValue1 = 0, int value2 = 0);
  void TellOfSkippedTime(TimeSpan span);

  Inject<AppStateMonitor> appStateMonitor;
  Inject<CommsBootstrap> comms;
  Inject<config::GameConfig> gameConfig;
  Inject<ContextHolder> contexts;
  Inject<EventBus> eventBus;
  Inject<Signal<GotoMainMenu_Event>> gotoMainMenu;
  Inject<Signal<RestartEvent>> restart;
  Inject<TransactionStepRewarderHelper> rewarderHelper;
  Inject<VantorAppTime> appTime;
  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserCurrencies> userCurrencies;
  Inject<logic::UserDebugData> userDebugData;
  Inject<logic::UserStarMilestones> starMilestones;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
