#include "game/frontend/rewardinfo/texts/TransactionExtensions.h"

#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/rewardinfo/elements/RewardLook.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/gates/PassSteps.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/seasons/SeasonCmds.h"
#include "model/config/songs.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro {

using namespace logic;

static std::string TextOfGift(const RewardGiftedTransactionStep& step) {
  const auto& reward = step.StepTO->reward;
  return reward && !reward->message.empty() ? reward->message : Lang::Tran("dialog-gift-received");
}

static std::string TextOfSong(const config::BeatmapTemplate* beatmap) {
  if (!beatmap || !beatmap->Song()) return {};
  return SwayLang::GetTranslator("dialog-gift-received-song").Bind("song", beatmap->Song()->SongTitleLoc()).ToString();
}

std::string TransactionExtensions::GetGenericString(const TransactionStep* step) {
  if (As<const SongRemovedTransactionStep>(step)) return Lang::Tran("dialog-song-removed");
  if (As<const SongsDisabledTransactionStep>(step)) return Lang::Tran("dialog-song-disabled");
  if (As<const SongsReenabledTransactionStep>(step)) return Lang::Tran("dialog-song-reenabled");
  if (As<const CosmeticRemovedTransactionStep>(step)) return Lang::Tran("dialog-cosmetic-removed");
  if (auto* gift = As<const RewardGiftedTransactionStep>(step)) return TextOfGift(*gift);
  if (auto* song = As<const SongAddedTransactionStep>(step)) return TextOfSong(song->Beatmap());
  if (auto* basic = As<const BasicRewardTransactionStep>(step); basic && basic->RewardTemplate())
    return RewardLook::Of(*basic->RewardTemplate()).wonText(*basic->RewardTemplate());
  if (auto* box = As<const GachaBoxTransactionStep>(step); box && box->Box())
    return GachaBoxExtensions::GetBoxName(*box->Box());
  if (As<const SeasonPremiumPassUnlockTransactionStep>(step))
    return Lang::Tran("dialog-gift-received-season-premium-pass");
  return {};
}

config::HardGatePassRewardTemplate* TransactionExtensions::TryGetHardGatePass(const TransactionStep* step) {
  auto* basic = As<const BasicRewardTransactionStep>(step);
  return basic ? As<config::HardGatePassRewardTemplate>(basic->RewardTemplate()) : nullptr;
}

TransactionSteps TransactionExtensions::GetUnseenHardGatePasses(const Transaction& transaction) {
  TransactionSteps passes = Held(transaction.FindSteps(YesNoAny::No));
  std::erase_if(passes, [](const Ref<TransactionStep>& step) { return !IsHardGatePassStep(step.get()); });
  return passes;
}

TimeSpan TransactionExtensions::GetHardGateRewardDuration(const TransactionSteps& steps) {
  TimeSpan total;
  for (const Ref<TransactionStep>& step : steps)
    if (auto* pass = TryGetHardGatePass(step.get())) total = total + pass->duration();
  return total;
}

bool TransactionExtensions::IsInGenericBox(const TransactionStep* step) {
  return step && (As<const GenericBoxTransactionStep>(step) || StepHasParentOfType<GenericBoxTransactionStep>(*step));
}

}  // namespace lumaro
