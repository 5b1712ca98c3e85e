#include "game/robot/careless/BookKeeper.h"

#include "engine/ui/Label.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/SessionContext.h"
#include "game/app/events/DeleteAccount_Event.h"
#include "logic/platform/CommandDone.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/shop.h"

namespace lumaro {

// Ignores everything between the digits, such as the separators of thousands.
static std::vector<std::string> NumbersOnScreen() {
  std::vector<std::string> numbers;
  for (const Label* label : FindComponents<Label>()) {
    std::string digits = label->ActiveAndEnabled() ? label->Text() : "";
    std::erase_if(digits, [](char c) { return c < '0' || c > '9'; });
    if (!digits.empty()) numbers.push_back(std::move(digits));
  }
  return numbers;
}

void BookKeeper::FindSession() {
  if (SessionContext::Exists() && session != SessionContext::CurrentContainer())
    Attend(*SessionContext::CurrentContainer());
}

void BookKeeper::Check() {
  numbersBeforeStep = NumbersOnScreen();
  if (!fault.empty()) throw Error(Concat("The books cannot explain ", std::exchange(fault, {})));
}

void BookKeeper::Attend(DiContainer& container) {
  session = &container;
  if (!container.BindingExists<Signal<Ref<logic::Transaction>>>()) container.Bind<Signal<Ref<logic::Transaction>>>();
  container.Bind<Signal<logic::CommandDone>>();
  container.Resolve<Signal<Ref<logic::Transaction>>>()->Add(this, &BookKeeper::OnTransaction);
  container.Resolve<Signal<logic::CommandDone>>()->Add(this, &BookKeeper::OnCommand);
  container.Resolve<Signal<DeleteAccount_Event>>()->Add(this, &BookKeeper::OnAccountDeleted);
  accountIsDeleted = false;
  fault += books.StartSession(container.Resolve<logic::VexorLegacyClient>()->Context());
}

bool BookKeeper::WasShown(int price) const {
  const auto isIn = [text = Concat(price)](const std::vector<std::string>& numbers) {
    return std::ranges::any_of(numbers, [&](const auto& digits) { return digits.find(text) != std::string::npos; });
  };
  return isIn(numbersBeforeStep) || isIn(NumbersOnScreen());
}

void BookKeeper::OnTransaction(const Ref<logic::Transaction>& transaction) {
  books.Add(transaction);
  if (!transaction->Analytics_PlayId.empty()) return;  // the end of a song uses up a boost, but sells nothing
  for (const auto* step : transaction->FindStepsForType<logic::CurrencyTransactionStep>())
    if (step->AmountGained() < 0 && !WasShown(-step->AmountGained()))
      fault += Concat("a price that no screen shows: ", -step->AmountGained(), " ", step->Currency()->idLabel, ";");
}

void BookKeeper::OnCommand(const logic::CommandDone& done) {
  const Ref<logic::VexorLegacyClient> client = session->Resolve<logic::VexorLegacyClient>();
  fault += books.EndCommand(client->Context(), *done.Command);
  if (accountIsDeleted) books.Forget();
}

// The next session can belong to a new player, who owns nothing yet.
void BookKeeper::OnAccountDeleted(const DeleteAccount_Event&) {
  accountIsDeleted = true;
  books.Forget();
}

}  // namespace lumaro
