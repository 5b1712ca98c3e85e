#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/boxes.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/rewards.fwd.h"

namespace lumaro::logic {

class CardsClaimedTransactionStep;
class CasesSystem;
class GachaBoxSystem;
class IRewardSystem;
class IVexorEventDispatcher;
class ProgressSteps;
class UserRandoms;
class UserTransactions;

struct CardsReceivedEvent {
  Ptr<config::CardTemplate> Template;
  int Amount = 0;
  bool AdReward = false;
  model::RewardSource Source = model::RewardSource::Unknown;
};
struct CardsConsumedEvent {
  Ptr<config::CaseTemplate> CaseTemplate;
  Ptr<config::CardTemplate> CardTemplate;
  int Amount = 0;
};
struct CardsExchangedEvent {
  Ptr<config::CaseTemplate> Case;  // null for cards that fit into any case
  int Amount = 0;
};

// The number of cards that the player has for each case. When there are enough, the case opens and gives a song. The
// next opening needs more cards.
class UserCases final : public Object {
 public:
  using Case = config::CaseTemplate;

  void OnInjected() override { data = EnsureRecord(profileTO->cases, profileTO->Root()); }
  void OnSessionStarted();

  int GetCardCountForCase(const Case* which) const;
  int GetCardCountRequiredToOpenCase(const Case* which) const;  // -1 if it never opens
  // Returns the count after a number of further openings.
  static int GetCardCountRequiredToOpenCase(const Case* which, int existingRequireAmount, int fromCurrentDelta);
  int NumCasesOpened() const { return data->numCasesOpened; }
  // The count without the cards that the player has not been shown yet.
  int GetLastSeenCardCountForCase(const Case* which);
  int GetLastSeenCardCountRequiredToOpenCase(const Case* which);

  void LogDebugInformation();

  void Cmd_ClaimCard(const model::CardAndCountTO& cardToAdd, CardsClaimedTransactionStep& claimTransactionStep);
  // Cards of a case that has given its last song become what new cards of this kind would become. The home screen
  // presents it.
  void Cmd_ExchangeCardsOfFinishedCases();
  void Cmd_CaseDropped() { ++data->numCasesOpened; }

 private:
  using Count = model::CaseAndCountTO;
  static Count* Find(const List<Count>& list, const Case* which);
  Count& FindOrAdd(List<Count>& list, const Case& which, int count);
  void SanitiseRequiredCount(const Case& which);
  void UpdateRequiredCountInProfile(const Case& which, int existingRequireAmount);
  Ptr<model::GachaBoxRewardTO> ChooseSong(config::GachaBoxTemplate& box);
  bool CanOpen(const Case& which);
  void GiveCardsAgain();

  Inject<CasesSystem> casesSystem;
  Inject<DiContainer> container;
  Inject<ProgressSteps> progress;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<MyProfileTO> profileTO;
  Inject<UserRandoms> randoms;
  Inject<UserTransactions> transactions;
  Ptr<model::CasesTO> data;
};

}  // namespace lumaro::logic
