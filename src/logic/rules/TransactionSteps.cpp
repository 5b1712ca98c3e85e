#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/gates/PassSteps.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rules/RuleLists.h"
#include "logic/seasons/SeasonCmds.h"

namespace lumaro::logic {

template <class TStep> static Ref<TransactionStep> Create() { return New<TStep>(); }

Ref<TransactionStepKinds> ListTransactionSteps() {
  static constexpr TransactionStepKind kKinds[] = {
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
  auto kinds = New<TransactionStepKinds>();
  kinds->All = kKinds;
  return kinds;
}

}  // namespace lumaro::logic
