#pragma once
#include "engine/scene/RectTransform.h"
#include "game/app/events/RecordBoxEvents.h"
#include "game/frontend/rewards/TransactionSteps.h"

namespace lumaro {

class CampaignGachaBoxOpener;
class CurrencyCollector;
class FeaturedSongOpener;
class GachaBoxOpener;
class PlaySongScreenController;
class ScreenManager;
class TransactionStepRewarderHelper;
namespace logic {
class GachaBoxSystem;
class LikeSongsToOpenWishlistTransactionStep;
class SongAddedTransactionStep;
}  // namespace logic

struct GenericRewardProcessSetup {
  enum class LocationForRewardingType { Untracked, RewardWheel };

  Ref<logic::Transaction> Transaction{};  // none: it is over at once
  Callback<> OnComplete{};
  bool HandleCurrencyRewardAsPopup = false;  // else money flies into the bar before all else
  bool HandleHardGateRewardAtStart = false;  // else passes come last
  Ref<RectTransform> CurrencySourceTransform{};
  Ref<RectTransform> OverridingParentTransform{};    // what the songs to wish for lie on; none: their own place
  std::vector<Type> TransactionStepTypesToIgnore{};  // stay unseen for the caller, unless they have a flow of their own
  LocationForRewardingType LocationForRewarding = LocationForRewardingType::Untracked;

  PostOpenRecordBoxDestinationType PostOpenRecordBoxDestination() const;
};

// The common end of everything that gives the player something: shows all that a transaction holds, step by step, each
// in the way of its kind, and tells the rules that it has been seen.
//   co_await rewardProcess->ShowRewardsProcess({.Transaction = granted, .CurrencySourceTransform = button});
class GenericRewardProcess final : public Object {
 public:
  using Setup = GenericRewardProcessSetup;

  Task<> ShowRewardsProcess(Setup setup);
  Task<> ShowRewardProcess(Ref<logic::TransactionStep> step, Setup setup);
  Task<> ShowUnseenCurrencyRewards(Ref<logic::Transaction> transaction);

  // A feature with its own screen for a kind of step says so once. It marks the step seen, and calls back at its end.
  template <class TStep> void AddPresenter(Callback<TStep*, Callback<>> show) {
    presenters.emplace_back(
        TypeOf<TStep>(),
        Presenter{this, [show](logic::TransactionStep* step, Callback<> done) { show(As<TStep>(step), done); }});
  }
  bool CanShow(const logic::TransactionStep& step) const;  // false: it would be logged as an error and marked seen

 private:
  using Presenter = Callback<logic::TransactionStep*, Callback<>>;

  void RemoveInvalidSteps(logic::Transaction& transaction);
  bool GachaBoxValidToShow(const logic::GachaBoxTransactionStep& step) const;
  Task<> HandleAllHardGatePassTransactions(Ref<logic::Transaction> transaction);
  void PrepareVisualsForHardGatePassTransactions(const logic::Transaction& transaction);

  Task<> HandleUnseenReward(Ref<logic::TransactionStep> step, std::vector<Type> stepTypesToIgnore);
  Task<> ShowWithPresenter(Presenter presenter, Ref<logic::TransactionStep> step);
  Task<> ShowPromo(Ref<logic::TransactionStep> step, Setup setup);
  Task<> ShowCardBoxes(std::vector<Ref<logic::GachaBoxTransactionStep>> boxes, Setup setup);
  Task<> ShowBoxCollection(Ref<logic::TransactionStep> step, Setup setup);
  Task<> ShowFeaturedSongs(Ref<logic::TransactionStep> step);
  Task<> ShowSong(Ref<logic::SongAddedTransactionStep> step, Setup setup);
  Task<> ShowWishlistBox(Ref<logic::LikeSongsToOpenWishlistTransactionStep> step, Setup setup);
  // False when the player could not be asked; the box then stays unopened and unseen.
  Task<bool> EnsureEnoughSongsLikedForWishlistBox(Ref<logic::LikeSongsToOpenWishlistTransactionStep> step, Setup setup);

  Inject<EventBus> eventBus;
  Inject<ScreenManager> screenManager;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<TransactionStepRewarderHelper> rewarderHelper;
  Inject<CurrencyCollector> currencyCollector;
  Inject<CampaignGachaBoxOpener> campaignGachaBoxOpener;
  Inject<GachaBoxOpener> gachaBoxOpener;
  Inject<FeaturedSongOpener> featuredSongOpener;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::GachaBoxSystem> gachaBoxSystem;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::VexorLegacyClient> vexorClient;
  std::vector<std::pair<Type, Presenter>> presenters;
};

}  // namespace lumaro
