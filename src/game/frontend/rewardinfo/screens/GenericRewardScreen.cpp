#include "game/frontend/rewardinfo/screens/GenericRewardScreen.h"

#include "game/frontend/rewardinfo/texts/TransactionExtensions.h"
#include "game/text/SwayText.h"
#include "logic/rewards/transactions/TransactionStep.h"

namespace lumaro {

void GenericRewardScreen::ShowSteps() {
  std::string text;
  for (const auto& step : transactionSteps)
    text += Concat(text.empty() ? "" : "\n", TransactionExtensions::GetGenericString(step.get()));
  rewardText->SetLocalisedText(text);
}

}  // namespace lumaro
