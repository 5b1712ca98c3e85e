#pragma once
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class CasesSystem;
class GachaBoxTransactionStep;
class IRewardSystem;

// Opened boxes that wait for a choice of the player: of cards, of a deluxe song, or of wishes. Meanwhile, the player
// can win the last song that a box could have given.
class UnclaimedBoxes final : public Object {
 public:
  // Gives something else for each box without a choice that is left. Also looks into `current`, which is not complete
  // yet: a bundle can contain cards and the last song.
  void Cmd_ReplaceThoseWithoutUse(const Transaction* current);
  // At the start of a session. If a card for which the player could choose a case has left the game, others have
  // replaced it, and no choice is left. The player gets these at once.
  void Cmd_GiveCardsWithoutChoice();

 private:
  bool IsOfUse(const GachaBoxTransactionStep& step) const;
  bool IsOfUse(const config::CardTemplate& card) const;
  void Replace(TransactionStep& step);

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CasesSystem> cases;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
