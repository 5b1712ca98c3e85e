#pragma once
// The steps of a transaction for cosmetics.
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/cosmetics/LiveOpsConfigExtensions.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/cosmetics.h"
#include "model/config/rewards.fwd.h"
#include "model/liveopsemojiconfig.h"
#include "model/liveopsprofileiconconfig.h"
#include "model/liveopstrackskinconfig.h"
#include "model/vantor.model/cosmetics.fwd.h"
#include "model/vantor.model/transactions.h"

namespace lumaro::logic {

using model::CosmeticType;

// A cosmetic that was won without a box.
template <class TStepTO, class TRow, std::uint32_t TStepTO::* Id, auto Row>
class CosmeticUnlockedTransactionStep final
    : public AnnouncedTransactionStep<CosmeticUnlockedTransactionStep<TStepTO, TRow, Id, Row>, TStepTO> {
 public:
  CosmeticUnlockedTransactionStep() = default;
  CosmeticUnlockedTransactionStep(DrovikRoot& root, std::uint32_t id) {
    this->StepTO = New<TStepTO>(root);
    (*this->StepTO).*Id = id;
  }
  std::uint32_t CosmeticId() const { return (*this->StepTO).*Id; }
  TRow* Cosmetic() const { return std::invoke(Row, *this->StepTO); }  // may be null after a change of the content
  void SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) override {
    if (!Cosmetic()) return;
    auto event = this->CreateCollectAnalyticEvent(parent);
    event->Add(AnalyticsNames::Item, Cosmetic()->idLabel).Add(AnalyticsNames::ItemQuantity, 1);
    analytics.Track(event);
  }
};
// A removed emoji is replaced by the first one of the database.
liveopsemojiconfig::LiveOpsEmojiTemplate* ResolveStoredEmoji(const model::EmojiUnlockedTransactionStepTO& step);

using CallingCardUnlockedTransactionStep =
    CosmeticUnlockedTransactionStep<model::CallingCardUnlockedTransactionStepTO, config::CallingCardTemplate,
                                    &model::CallingCardUnlockedTransactionStepTO::callingCard_id,
                                    &model::CallingCardUnlockedTransactionStepTO::callingCard>;
using EmojiUnlockedTransactionStep =
    CosmeticUnlockedTransactionStep<model::EmojiUnlockedTransactionStepTO, liveopsemojiconfig::LiveOpsEmojiTemplate,
                                    &model::EmojiUnlockedTransactionStepTO::emoji_id, &ResolveStoredEmoji>;
using ProfileIconUnlockedTransactionStep = CosmeticUnlockedTransactionStep<
    model::ProfileIconUnlockedTransactionStepTO, liveopsprofileiconconfig::LiveOpsProfileIconTemplate,
    &model::ProfileIconUnlockedTransactionStepTO::profileIcon_id,
    &model::ProfileIconUnlockedTransactionStepTO::profileIcon>;
using TrackSkinUnlockedTransactionStep = CosmeticUnlockedTransactionStep<
    model::TrackSkinUnlockedTransactionStepTO, liveopstrackskinconfig::LiveOpsTrackSkinTemplate,
    &model::TrackSkinUnlockedTransactionStepTO::trackSkin_id, &model::TrackSkinUnlockedTransactionStepTO::trackSkin>;

// A cosmetic from a box.
class CosmeticRewardTransactionStep final : public TransactionStepWithTO<model::CosmeticRewardTransactionStepTO> {
 public:
  CosmeticRewardTransactionStep() = default;
  CosmeticRewardTransactionStep(CosmeticType type, std::uint32_t id, const config::CosmeticGachaBoxRewardTemplate& box);
  std::string Label() const;
  void SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) override;
};

// A removed cosmetic. The player can claim another one for it.
class CosmeticRemovedTransactionStep final
    : public AnnouncedTransactionStep<CosmeticRemovedTransactionStep, model::CosmeticRemovedTransactionStepTO> {
 public:
  CosmeticRemovedTransactionStep() = default;
  CosmeticRemovedTransactionStep(DrovikRoot& root, std::uint32_t cosmeticId, CosmeticType cosmeticType);
  std::uint32_t CosmeticId() const { return StepTO->cosmeticId; }
  logic::CosmeticType CosmeticType() const { return StepTO->cosmeticType; }
};

}  // namespace lumaro::logic
