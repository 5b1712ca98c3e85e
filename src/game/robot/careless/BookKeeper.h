#pragma once
#include "logic/testing/Books.h"

namespace lumaro::logic {
struct CommandDone;
}

namespace lumaro {

struct DeleteAccount_Event;

// Shows the player's books every command of a running game, and checks that a screen shows each price that the player
// pays. The books are kept when the game ends and starts again.
class BookKeeper final : public Object {
 public:
  explicit BookKeeper(logic::Books& books) : books(books) {}
  void FindSession();  // call this after every frame, because a new session begins with commands
  // Call this before every step. It throws an Error for what the books could not explain since the last call.
  void Check();

 private:
  void Attend(DiContainer& container);
  bool WasShown(int price) const;
  void OnTransaction(const Ref<logic::Transaction>& transaction);
  void OnCommand(const logic::CommandDone& done);
  void OnAccountDeleted(const DeleteAccount_Event&);

  Weak<DiContainer> session;
  logic::Books& books;
  std::vector<std::string> numbersBeforeStep;  // a dialog can close before its price is paid
  bool accountIsDeleted = false;               // in this session
  std::string fault;
};

}  // namespace lumaro
