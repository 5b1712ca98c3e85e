#pragma once
#include <map>
#include <set>

#include "logic/platform/VexorContext.h"
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

// Keeps the books of one player. After each command, they compare what the player owns and can still collect with what
// it was before:
//   - Money, songs and the coins in boxes change only as the command's transactions tell the player.
//   - Everything else becomes less only through a command that uses it, and usually gives something for it.
//   - A price buys something, and a payment brings what was promised.
class Books {
 public:
  // "money gems" -> 25, "song 7" -> 1, "box in slot 2" -> 1. The first word is the kind.
  using Page = std::map<std::string, int>;

  // Call one of these after each start of a session and after each command. They return what it cannot explain, or an
  // empty text.
  std::string StartSession(const VexorContext& rules);
  std::string EndCommand(const VexorContext& rules, const DrovikItem& command);
  // Call this for each transaction of the running command.
  void Add(Ref<Transaction> transaction) { transactions.push_back(std::move(transaction)); }
  // Call this if it is not known what happens next. The next page is then compared with nothing.
  void Forget() { last.clear(); }
  // Call this if the next session uses other content. The player then loses nothing without getting something for it,
  // but single things may be replaced by others of their kind.
  void ContentChanges() { contentChanges = true; }

 private:
  static Page Read(const VexorContext& rules);
  void AddStoredTransactions(const VexorContext& rules);
  void SumUp();
  std::string Compare(const VexorContext& rules, std::string_view command);
  std::string FindLosses(const Page& now, std::string_view command) const;
  std::string FindLossesOfKinds(const Page& now) const;
  std::string FindOtherClaims(const Page& now) const;
  std::string FindBrokenPromise(const Page& now, std::string_view command) const;

  Page last;
  bool contentChanges = false;
  int lastTransaction = 0;  // its id
  std::vector<Ref<Transaction>> transactions;
  Page told;          // what the transactions give and take
  int mostGains = 0;  // the number of things in the largest one
  int allGains = 0;   // the number of things in all of them
};

}  // namespace lumaro::logic
