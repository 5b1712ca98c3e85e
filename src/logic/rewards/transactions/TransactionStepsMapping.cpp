#include "logic/rewards/transactions/TransactionStepsMapping.h"

#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/gates/PassSteps.h"
#include "logic/campaign/milestones/VenueUnlockedTransactionStep.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/utilities/Queries.h"

namespace lumaro::logic {

template <class TStep> static Ref<TransactionStep> Create() { return New<TStep>(); }

static constexpr struct {
  const TypeInfo* stored;
  Ref<TransactionStep> (*create)();
} kSteps[] = {
    {&model::CurrencyTransactionStepTO::info, &Create<CurrencyTransactionStep>},
    {&model::GradeAchievedTransactionStepTO::info, &Create<GradeAchievedTransactionStep>},
    {&model::TotalMedalScoreMilestoneTransactionStepTO::info, &Create<TotalMedalScoreMilestoneTransactionStep>},
    {&model::SongAddedTransactionStepTO::info, &Create<SongAddedTransactionStep>},
    {&model::GachaBoxTransactionStepTO::info, &Create<GachaBoxTransactionStep>},
    {&model::FeaturedSongTransactionStepTO::info, &Create<FeaturedSongTransactionStep>},
    {&model::RewardGiftedTransactionStepTO::info, &Create<RewardGiftedTransactionStep>},
    {&model::SongRemovedTransactionStepTO::info, &Create<SongRemovedTransactionStep>},
    {&model::SongsDisabledTransactionStepTO::info, &Create<SongsDisabledTransactionStep>},
    {&model::SongsReenabledTransactionStepTO::info, &Create<SongsReenabledTransactionStep>},
    {&model::CosmeticRemovedTransactionStepTO::info, &Create<CosmeticRemovedTransactionStep>},
    {&model::CampaignGachaBoxSlotTransactionStepTO::info, &Create<CampaignGachaBoxSlotTransactionStep>},
    {&model::VenueUnlockedTransactionStepTO::info, &Create<VenueUnlockedTransactionStep>},
    {&model::CardsClaimedTransactionStepTO::info, &Create<CardsClaimedTransactionStep>},
    {&model::EmojiUnlockedTransactionStepTO::info, &Create<EmojiUnlockedTransactionStep>},
    {&model::CallingCardUnlockedTransactionStepTO::info, &Create<CallingCardUnlockedTransactionStep>},
    {&model::BasicRewardTransactionStepTO::info, &Create<BasicRewardTransactionStep>},
    {&model::SeasonPremiumPassUnlockTransansactionStepTO::info, &Create<SeasonPremiumPassUnlockTransactionStep>},
    {&model::DeepLinkRewardCollectionTransactionStepTO::info, &Create<DeepLinkRewardCollectionTransactionStep>},
    {&model::LikeSongsToOpenWishlistTransactionStepTO::info, &Create<LikeSongsToOpenWishlistTransactionStep>},
    {&model::GenericBoxTransactionStepTO::info, &Create<GenericBoxTransactionStep>},
    {&model::GachaBoxCollectionTransactionStepTO::info, &Create<GachaBoxCollectionTransactionStep>},
    {&model::TrackSkinUnlockedTransactionStepTO::info, &Create<TrackSkinUnlockedTransactionStep>},
    {&model::ProfileIconUnlockedTransactionStepTO::info, &Create<ProfileIconUnlockedTransactionStep>},
    {&model::CosmeticRewardTransactionStepTO::info, &Create<CosmeticRewardTransactionStep>},
    {&model::UnlimitedPlayTransactionStepTO::info, &Create<UnlimitedPlayTransactionStep>},
    {&model::PlayerNameChangeTransactionStepTO::info, &Create<PlayerNameChangeTransactionStep>},
    {&model::SeasonLevelIncreaseTransactionStepTO::info, &Create<SeasonLevelIncreaseTransactionStep>},
};

Ref<TransactionStep> TransactionStepsMapping::CreateStepFromTO(model::BaseTransactionStepTO& stored) const {
  for (auto& kind : kSteps) {
    if (kind.stored != &stored.Type()) continue;
    Ref<TransactionStep> step = kind.create();
    step->SetFromTransactionStepTo(stored);
    return step;
  }
  return {};
}

Ref<Transaction> TransactionStepsMapping::CreateTransactionFromTO(Ptr<model::TransactionTO> stored) {
  Ref<Transaction> transaction = container->Create<Transaction>();
  transaction->PopulateFromTransactionTO(stored);
  List<model::BaseTransactionStepTO> records = std::exchange(stored->steps, {});
  std::unordered_map<int, Ref<TransactionStep>> stepsByUid;
  for (model::BaseTransactionStepTO& record : records) {
    Ref<TransactionStep> step = CreateStepFromTO(record);
    if (!step) continue;
    transaction->AddStep(step);
    if (!stepsByUid.emplace(record.uid, step).second)
      throw InvalidOperationError(Concat("Two transaction steps have the UID:", record.uid));
  }
  for (auto& step : transaction->RawSteps()) {
    int parentUid = step->BaseStepTO()->parentUid;
    if (parentUid == 0) continue;
    auto parent = stepsByUid.find(parentUid);
    if (parent == stepsByUid.end())
      throw InvalidOperationError(
          Concat("Transaction Step references parent UID:", parentUid, " that does not exist in mapping"));
    step->ParentStep = parent->second.get();
  }
  return transaction;
}

bool TransactionStepsMapping::HasStepMapping(const TransactionStep& step) {
  return AnyOf(kSteps, [&](auto& kind) { return kind.create()->GetLife().Type() == step.GetLife().Type(); });
}

}  // namespace lumaro::logic
