#pragma once
#include <map>
#include <set>

#include "logic/platform/VexorContext.h"
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

// Keeps the books of one player. After each command, they compare what the player owns and can still collect with what
// it was before:
//   - Money and songs change only as the command's transactions tell the player.
//   - Everything else becomes less only through a command that uses it.
class Books {
 public:
  // "money gems" -> 25, "song 7" -> 1, "box in slot 2" -> 1. The first word is the kind.
  using Page = std::map<std::string, int>;

  // Call one of these after each start of a session and after each command. They return what it cannot explain, or an
  // empty text.
  std::string StartSession(const VexorContext& rules);
  std::string EndCommand(const VexorContext& rules, const DrovikItem& command);
  void Add(const Transaction& transaction);  // call this for each transaction of the running command
  // Call this if it is not known what happens next. The next page is then compared with nothing.
  void Forget() { last.clear(); }

 private:
  static Page Read(const VexorContext& rules);
  std::string Compare(const VexorContext& rules, std::string_view command);
  std::string FindLosses(const Page& now, std::string_view command) const;

  Page last;
  Page told;          // what the running command's transactions give and take
  int mostGains = 0;  // the number of things in the largest of them
};

}  // namespace lumaro::logic
