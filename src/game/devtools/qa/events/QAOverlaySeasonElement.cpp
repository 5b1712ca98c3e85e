/*
 * Raises the season level by granting the missing season points, and claims the rewards that are
 * waiting. The dropdown and Levels are filled together by SetupLevels, so a position in the list
 * leads to a level index. Claiming uses the game's own commands and needs the frontend context,
 * because the check for whether a reward can be claimed lives there.
 */
#include "game/devtools/qa/events/QAOverlaySeasonElement.h"

#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/services/cheats/ICheatUtils.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/startup/scenes/ContextHolder.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/shop.h"
#include "model/vantor.commands/seasons.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro {

using logic::UserSeasons;

void QAOverlaySeasonElement::Build(PanelRows rows) {
  rows.Heading("Season level");
  levelDropdown = rows.Choice();
  rows.Buttons({{"Go to the level", {this, &QAOverlaySeasonElement::HandleSetLevelSelected}},
                {"Claim all rewards", {this, &QAOverlaySeasonElement::HandleClaimAllSelected}}});
  rows.Button("Mark new levels as seen", {this, &QAOverlaySeasonElement::HandleMarkLevelUpSeen});
}

void QAOverlaySeasonElement::SetupLevels() {
  Levels.clear();
  std::vector<std::string> numbers;
  // Offers just the levels above the current one, since points are added and not taken away. At
  // index 3 of 10 levels the indexes are 4 to 9, shown as 5 to 10.
  for (int index = seasons->LevelIndex() + 1; index < seasons->NumLevels(); ++index) {
    Levels.push_back(index);
    numbers.push_back(Concat(index + 1));
  }
  ShowOptions(*levelDropdown, std::move(numbers));
}

void QAOverlaySeasonElement::HandleSetLevelSelected() {
  // The cast turns a negative value into a huge one, so the size check below covers it as well as
  // an empty list.
  const auto chosen = static_cast<std::size_t>(levelDropdown->Value());
  const config::CurrencyDefinition* points = seasons->SeasonPointsCurrency();
  // The level may have risen since the list was filled, so the choice is compared with the current
  // one again.
  if (chosen >= Levels.size() || !points || seasons->LevelIndex() >= Levels[chosen]) return;
  // Grants the difference: a level at 500 points with 320 already earned needs 180.
  const int needed = seasons->GetPointsRequiredForIndex(Levels[chosen]) - seasons->SeasonPoints();
  if (needed <= 0) return;
  Cheat(CheatType::Currency, needed, 0, {}, points->id);
  SetupLevels();
}

void QAOverlaySeasonElement::HandleMarkLevelUpSeen() {
  userRoostersClient->SetSeen(UserSeasons::GetAnyNewSeasonLevelRoosterWildcardQuery());
}

// Checks each reward again before claiming it, because a refused command would end the session.
void QAOverlaySeasonElement::HandleClaimAllSelected() {
  const Ref<DiSceneContext>& frontend = contexts->FrontendContext();
  const auto* seasonsFrontEnd = frontend ? frontend->Container()->Resolve<SeasonsFrontEnd>() : nullptr;
  // Returns before Close, so the overlay stays open when nothing can be claimed from here.
  if (!seasonsFrontEnd) return;
  Close();
  // The rewards are asked for once, before the first claim, while the status is read again right
  // before each command.
  for (const UserSeasons::LevelRewardPointer& pointer : seasons->GetAllClaimableRewards()) {
    config::BaseRewardTemplate* reward = pointer.GetReward();
    const bool isWaiting = seasons->GetPassLevelStatus(pointer) == UserSeasons::LevelStatus::CanClaim;
    if (!isWaiting || !reward || !seasonsFrontEnd->CanClaimReward(*reward)) continue;
    const auto audit = New<vantor::commands::Season_ClaimLevel_VexorAudit>(gameConfig->Root());
    audit->levelIndex = pointer.LevelIndex;
    audit->premiumReward = pointer.RewardType == UserSeasons::RewardType::Premium;
    cheatUtils->CompleteTransactionAndMarkAsSeen(vexorClient->ExecuteAndCaptureEvent<logic::Transaction>(audit));
  }
  ShowCurrencies();
}

}  // namespace lumaro
