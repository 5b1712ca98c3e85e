#include "game/frontend/rewardinfo/texts/IAPRewardTextGenerator.h"

#include "game/frontend/rewardinfo/elements/RewardLook.h"
#include "game/frontend/rewardinfo/texts/TransactionExtensions.h"
#include "game/text/SwayLang.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/campaign/gates/PassSteps.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/seasons/SeasonCmds.h"
#include "model/config/boxes.h"
#include "model/config/shop.h"
#include "model/config/songs.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/purchases.h"

namespace lumaro {

using namespace logic;

static constexpr int kMostLines = 9;

template <class... TKinds>
static bool IsOneOf(const auto* thing) {
  return (As<const TKinds>(thing) || ...);
}

std::string IAPRewardTextGenerator::LineOfMoney(int amount, const config::CurrencyDefinition* currency) {
  SwayLangTranslator& text = SwayLang::GetTranslator("iap-claimpopup-currency-description").Bind("amount", amount);
  return text.Bind("currencyName", currency ? currency->NameLoc() : nullptr).ToString();
}

std::string IAPRewardTextGenerator::LineOfCards(int amount, const config::CardTemplate* card) {
  const config::SongGenreTemplate* genre = card ? GetGenreTemplate(card->songTag()) : nullptr;
  std::string name = Lang::Tran(card && !card->CaseChoices_id.empty() ? "reward-wild-cards" : "new-cards");
  if (genre) name = SwayLang::GetTranslator("reward-cards").Bind("genre", genre->displayStringLoc()).ToString();
  SwayLangTranslator& text = SwayLang::GetTranslator("iap-claimpopup-currency-description").Bind("amount", amount);
  return text.Bind("currencyName", name).ToString();
}

// The other boxes contain songs, which have steps of their own.
static std::optional<std::string> LineOfCardBox(const GachaBoxTransactionStep& step) {
  if (!step.HasCardRewards()) return {};
  const auto& options = step.GachaBox()->cardSelection->cardOptions;
  int count = 0;
  for (const model::CardAndCountTO& cards : options) count += cards.count;
  const bool isChoice = BoxTests::PopulatedRewardHasOptions(step.GachaBox());  // the box gives one of them
  if (isChoice) count = options[0].count;
  return IAPRewardTextGenerator::LineOfCards(count, options.size() == 1 ? options[0].card() : nullptr);
}

static std::optional<std::string> LineOfStep(const TransactionStep* step) {
  if (IsOneOf<SongAddedTransactionStep>(step)) return Lang::Tran("iap-claimpopup-beatmap-reward");
  if (auto* money = As<const CurrencyTransactionStep>(step))
    return IAPRewardTextGenerator::LineOfMoney(money->AmountGained(), money->Currency());
  if (auto* pass = As<const SeasonPremiumPassUnlockTransactionStep>(step)) {
    if (pass->IsRefunded()) return {};
    return Lang::Tran("iap-claimpopup-seasonpremiumpass-reward");
  }
  if (TransactionExtensions::IsHardGatePassStep(step)) return Lang::Tran("iap-claimpopup-hardgatepass-reward");
  if (auto* box = As<const GachaBoxTransactionStep>(step)) return LineOfCardBox(*box);
  // The things in a collection of boxes have steps of their own. A name change has a currency step, too.
  if (IsOneOf<BasicRewardTransactionStep, GenericBoxTransactionStep, GachaBoxCollectionTransactionStep,
              SongRemovedTransactionStep, SongsDisabledTransactionStep, SongsReenabledTransactionStep,
              CosmeticRemovedTransactionStep, PlayerNameChangeTransactionStep>(step))
    return {};
  return Lang::Tran("iap-claimpopup-other-reward");
}

std::string IAPRewardTextGenerator::GetRewardText(const std::vector<Ptr<model::IAPPurchaseData>>& productsClaimed) {
  const std::string bullet =
      Lang::HasTran("iap-claimpopup-item-designator") ? Lang::Tran("iap-claimpopup-item-designator") : "";
  std::string text;
  for (const Ptr<model::IAPPurchaseData>& product : productsClaimed) {
    if (!product || !product->rewards) continue;
    for (const config::BaseRewardTemplate& reward : product->rewards->Rewards)
      text += Concat(bullet, RewardLook::Of(reward).purchaseText(reward), "\n");
  }
  return text;
}

std::string IAPRewardTextGenerator::GetRewardText(const std::vector<Ref<Transaction>>& transactions) {
  std::string text;
  int lines = 0;
  for (const Ref<Transaction>& transaction : transactions) {
    if (!transaction) continue;
    for (const Ref<TransactionStep>& step : transaction->RawSteps()) {
      const std::optional<std::string> line = LineOfStep(step.get());
      if (!line) continue;
      if (++lines == kMostLines) return Concat(text, *line, " ...");
      text += *line + "\n";
    }
  }
  return text;
}

}  // namespace lumaro
